/*
 * The page base class holds this interface as its parent and draws, stores values and starts
 * routines through it, so it depends on no concrete console class.
 */
#pragma once

#include "engine/core/object.h"
#include "engine/scene/routine.h"

#include <string>

namespace quarrytide {

class IAppManager;
class IGUICreator;
class UGameTestCore;

// The console as its pages see it.
class IUGUIParent : public virtual Object {
public:
    virtual void startRoutine(Routine routine) = 0;
    virtual UGameTestCore& core() = 0;
    virtual void Repaint() = 0;
    virtual std::string activeScene() = 0;
    virtual bool isPlaying() = 0;
    virtual IGUICreator& gui() = 0;
    virtual IAppManager& manager() = 0;
    virtual void closeGameTest() = 0;
};

}
