#pragma once

#include "shell/scenes/pop_up.h"
#include <optional>

namespace quarrytide {

// A pop-up that asks the player something. Its buttons call answer(), and its createPopUp() returns what ask() does:
//
//     const auto provider = co_await SocialLogInPopUp::createPopUp(scene);
//     if (provider == LogInProvider::Facebook) …
template <class Answer>
class AnsweringPopUp : public PopUp {
public:
    // The flow goes on inside answer(), before the pop-up begins to hide. It gets none when the pop-up ends without an
    // answer, whichever way; that is never a yes.
    template <class T>
    static Task<std::optional<Answer>> ask(Ref<GameScene> parent, Fill<T> fill = {}, std::string name = T::SCENE)
    {
        const Reply reply;
        const Fill<T> listenAndFill = [reply, fill = std::move(fill)](Ref<T> popUp) {
            popUp->AnsweringPopUp::reply = reply;
            if (fill) fill(popUp);
        };
        forget(noAnswerAfter(show<T>(parent, listenAndFill, std::move(name)), reply));
        return reply.task();
    }

protected:
    // Gives the answer and closes the pop-up. Only the first answer counts.
    void answer(Answer value)
    {
        if (hideStarted()) return;
        reply.set(std::move(value));
        if (exists()) hide();
    }

private:
    using Reply = Completion<std::optional<Answer>>;
    static Task<> noAnswerAfter(Task<bool> end, Reply reply)
    {
        co_await end;
        reply.set(std::nullopt);
    }

    Reply reply;
};

}
