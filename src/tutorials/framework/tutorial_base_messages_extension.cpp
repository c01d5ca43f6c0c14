/*
 * Passes a message's name on to the tutorial's message storage, which shows it and gets the
 * tutorial along so that the message can lead to the next step.
 */
#include "tutorials/framework/tutorial_base_messages_extension.h"

#include "tutorials/framework/tutorial_base.h"
#include "tutorials/framework/tutorial_common.h"
#include "tutorials/messages/tutorial_messages_storage.h"

namespace quarrytide {

void TutorialBaseMessagesExtension::showNextMessage(TutorialBase& tutorial, const std::string& stepAlias,
    bool moveToNext, const std::optional<SignalVoid>& signalToMoveNextStep)
{
    if (const auto storage = tutorial.common().messagesStorage())
        storage->moveToStep(stepAlias, &tutorial, moveToNext, signalToMoveNextStep);
}

}
