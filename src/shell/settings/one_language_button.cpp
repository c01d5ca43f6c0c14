/*
 * A tap moves the check mark to this button, saves the language's code and opens the current scene
 * again behind a loading task that waits for the translations. The buttons share one static
 * reference to the marked button. The button of the language in use fills it in at its start.
 */
#include "shell/settings/one_language_button.h"

#include "data/translations/translation.h"
#include "engine/core/enum_name.h"
#include "engine/core/waits.h"
#include "shell/startup/loading_scene.h"
#include "shell/widgets/gg_button.h"
#include "world/composition/merge_world_scene_base.h"

namespace quarrytide {

namespace {
Task<> untilTranslated()
{
    while (!Translation::Instance().isInitDone()) co_await nextFrame();
}

// The translations load beside everything else, but a scene translates its texts when it is built. So it has to wait.
Own<ILoadingTaskV2> languageLoading()
{
    // The second task polls once a frame and ends when isInitDone() is true.
    return LoadingTaskV2::create("ChangeLanguage",
        {Translation::getLoadingTaskV2(), LoadingTaskV2::create("waitForLanguage", [] { return untilTranslated(); })});
}
}

void OneLanguageButton::start()
{
    object()->component<GGButton>()->signalOnClick.AddListener(this, &OneLanguageButton::onChooseLanguage);
    // The enum member's name is compared and later saved, so zh_CN matches only the string
    // "zh_CN". Renaming a member changes the stored code.
    if (Translation::Instance().language() != enumName(languageToSet)) return;
    showChechMark();
    setCurrentThis();
}

void OneLanguageButton::onChooseLanguage()
{
    if (LoadingScene::IsInteractiveLoadingActive()) return; // An earlier tap has chosen already.
    // The reference is still empty if no button matched the language in use.
    if (const auto previous = *currentLanguage) previous->hideChechMark();
    showChechMark();
    setCurrentThis();

    Translation::saveLanguage(enumName(languageToSet));
    Translation::Instance().resetLanguage();
    MergeWorldSceneBase::openCurrentScene(languageLoading());
}

void OneLanguageButton::showChechMark() const
{
    checkMark->object()->setActive(true);
}

void OneLanguageButton::hideChechMark() const
{
    checkMark->object()->setActive(false);
}

void OneLanguageButton::setCurrentThis()
{
    *currentLanguage = this;
}

}
