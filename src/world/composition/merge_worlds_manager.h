#pragma once

#include "board/game/i_merge_world_controller.h"
#include "runtime/app/manager.h"

namespace quarrytide {

// Owns both worlds, and through them leads to every controller of a table:
//
//     MergeWorldsManager::Instance().mainWorld->getController<IEnergyController>()
class MergeWorldsManager : public Manager<MergeWorldsManager> {
public:
    Own<IMergeWorldController> mainWorld;
    Own<IMergeWorldController> secondWorld;

    void init() override;

    // Travelling is a new log-in that ends in the other world's scene, so both worlds are built anew.
    void mainWorldLoad();
    void secondWorldLoad();
};

}
