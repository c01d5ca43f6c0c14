#pragma once

#include "runtime/app/signal.h"
#include "runtime/util/scope_exit.h"
#include "shell/scenes/pop_up.h"

#include <utility>
#include <variant>

namespace quarrytide {

// Base of the flows behind a pop-up that stays open while they do what the player asks for in it, such as taking a
// payment. The caller gets one answer, on every way out.
//
//     Task<bool> ChestRoute::startRoute(Ref<GameScene> scene, ChestPopUp::Params chest)
//     {
//         return make<ChestRoute>()->openPopUp(scene, chest);
//     }
//
//     void ChestRoute::initButtons()
//     {
//         onTap(popUp->onCrystalClick, &ChestRoute::buy);
//     }
//
//     Task<> ChestRoute::buy()
//     {
//         if (co_await CrystalsPayment::pay(price, stillOffered())) finish(true);
//     }
template <std::derived_from<PopUp> Window, class Answer = std::monostate>
class PopUpRoute : public Object {
protected:
    explicit PopUpRoute(Answer refusal = {})
        : refusal(std::move(refusal))
    {
    }

    // Opens the pop-up by its createPopUp(), which gets the arguments. The task ends with the flow's answer, or with
    // the refusal when the pop-up closes or is lost before. When it closes during a step, that may still answer: the
    // player may have paid already.
    template <class... Args>
    Task<Answer> openPopUp(Ref<GameScene> scene, Args... args)
    {
        const PopUp::Fill<Window> onOpened = [this](Ref<Window> opened) {
            popUp = opened;
            popUp->signalOnClose.AddListener(this, [this] { refuse(); });
            initButtons();
        };
        forget(refuseAfter(Window::createPopUp(scene, std::move(args)..., onOpened)));
        return answered.task();
    }
    virtual void initButtons() { }

    // Has a signal of the pop-up begin a step. Steps run one at a time, and none begins when the offer has ended. A
    // step must not wait for the scene's queue, which may itself wait for this flow.
    template <class Route, class... Args>
    void onTap(const Signal<Args...>& signal, Task<> (Route::*step)(Args...))
    {
        signal.AddListener(this, [this, step](Args... args) { forget(runAlone(step, std::move(args)...)); });
    }

    bool isOpen() const { return popUp && !popUp->hideStarted(); }
    virtual bool isOffered() const { return isOpen(); } // What the pop-up offers can still be had.
    std::function<bool()> stillOffered() const
    {
        return [this] { return isOffered(); };
    }

    void answer(Answer value) { answered.set(std::move(value)); } // Only the first answer counts.
    void finish(Answer value = {}) // Answers, and then closes the pop-up.
    {
        answer(std::move(value));
        if (popUp) popUp->hide();
    }

    Ref<Window> popUp;

private:
    Task<> refuseAfter(Task<bool> end)
    {
        if (co_await end)
            refuse();
        else
            answer(refusal); // The caller must not go on in a scene that is gone.
    }

    template <class Route, class... Args>
    Task<> runAlone(Task<> (Route::*step)(Args...), Args... args)
    {
        if (!isOffered() || std::exchange(isBusy, true)) co_return;
        const ScopeExit done([this] {
            isBusy = false;
            if (isRefused) refuse();
        });
        co_await (static_cast<Route*>(this)->*step)(std::move(args)...);
    }

    void refuse()
    {
        isRefused = true;
        if (!isBusy) answer(refusal);
    }

    Completion<Answer> answered;
    const Answer refusal;
    bool isRefused = false;
    bool isBusy = false;
};

}
