#pragma once

#include "board/model/merge_size.h"
#include "data/translations/translation_key.h"
#include "shell/scenes/pop_up.h"

namespace quarrytide {

class CandyLabel;
class GGButton;
class TileItemViewer;
struct SpritesParameters;

// Describes an item, and shows it on the cells that it covers.
class ItemInfoPopUp : public PopUp {
public:
    static constexpr auto SCENE = "ItemInfoPopUp";
    static void layOut(Ref<SceneObject> root);

    struct Params {
        MergeSize itemSize;
        const SpritesParameters* itemSprite = nullptr;
        TranslationKey text;
    };
    // While one is open, nothing happens and the callback isn't called.
    static void createPopUp(
        Ref<GameScene> parent, const Params& itemInfoPopUpParams, Fill<ItemInfoPopUp> callback = {});

    // Set by the layout.
    Ref<CandyLabel> text;
    Ref<GGButton> closeButton;
    Ref<TileItemViewer> tileItemViewer;

    void init(const Params& params);
};

}
