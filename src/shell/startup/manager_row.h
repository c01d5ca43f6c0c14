#pragma once

#include "data/loading/loading_task_v2.h"

namespace quarrytide {

// What a new log-in does to a manager. Every row of the table of managers has to say it.
class AtRelogin {
public:
    static constexpr AtRelogin survives() { return AtRelogin(0); }
    // Managers are dropped in the order of these places, the lowest first.
    static constexpr AtRelogin dropped(int place) { return AtRelogin(place); }

    bool isDropped() const { return place > 0; }
    int place;

private:
    constexpr explicit AtRelogin(int place)
        : place(place)
    {
    }
};

// One row of the table of managers: when the manager is set up, and whether a new log-in drops it.
class ManagerRow {
public:
    enum class SetUp { AtFirstLogIn, AtEachLogIn, Elsewhere };

    // The manager is made when the loading list is built; its init() is the step with this id.
    template <class T>
    static ManagerRow atEachLogIn(std::string id, AtRelogin atRelogin)
    {
        return {SetUp::AtEachLogIn, stepOf<T>(std::move(id)), atRelogin, &relogin<T>};
    }
    template <class T>
    static ManagerRow atFirstLogIn(std::string id, AtRelogin atRelogin)
    {
        return {SetUp::AtFirstLogIn, stepOf<T>(std::move(id)), atRelogin, &relogin<T>};
    }
    // A manager that another step sets up, or that needs no setting up.
    template <class T>
    static ManagerRow elsewhere(AtRelogin atRelogin)
    {
        return {SetUp::Elsewhere, {}, atRelogin, &relogin<T>};
    }
    // A loading step that has its place between the managers and holds nothing of the player.
    using MakeStep = std::function<Own<ILoadingTaskV2>()>;
    static ManagerRow step(SetUp setUp, MakeStep makeStep)
    {
        return {setUp, std::move(makeStep), AtRelogin::survives(), nullptr};
    }

    SetUp setUp;
    MakeStep makeStep;
    AtRelogin atRelogin;
    void (*drop)();

private:
    ManagerRow(SetUp setUp, MakeStep makeStep, AtRelogin atRelogin, void (*drop)())
        : setUp(setUp)
        , makeStep(std::move(makeStep))
        , atRelogin(atRelogin)
        , drop(drop)
    {
    }

    template <class T>
    static MakeStep stepOf(std::string id)
    {
        return [id = std::move(id)] {
            T::Instance();
            return LoadingTaskV2::create(id, [] { return T::Instance().init(); });
        };
    }
    template <class T>
    static void relogin()
    {
        if constexpr (requires { T::relogin(); })
            T::relogin();
        else
            T::removeInstance();
    }
};

}
