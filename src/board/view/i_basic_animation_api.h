#pragma once

#include "board/game/board_fwd.h"

namespace quarrytide {

class CloudWidget;

// The root of the board's view, as the game runner starts it. The same object is the board's IRenderingApi.
class IBasicAnimationApi : public virtual Object {
public:
    virtual void init(Ref<MergeGameRunner> runner) = 0;
    virtual Ref<TableContentRenderer> contentRenderer() const = 0; // None before init().
    virtual const std::vector<Ref<CloudWidget>>& clouds() const = 0;
};

}
