/*
 * Builds the parts of the four small pieces and stores them in the fields of their components.
 * Each layOut adds its component to the root and then places pictures, labels and buttons on it.
 * Where a piece has several looks, a StateLayout lists the parts that belong to each OrderStatus,
 * and the piece's own code later picks one with setState. A status that isn't added here has no
 * look on that piece.
 */
#include "popups/pieces/hero_item.h"
#include "popups/pieces/ingredient_item.h"
#include "popups/pieces/required_item.h"
#include "popups/pieces/reward_item.h"
#include "shell/widgets/state_layout.h"
#include "world/art/hud/hud_art.h"
#include "world/art/hud/icons.h"
#include "world/art/hud/orders_art.h"
#include "world/board_view/item_viewers.h"
#include "world/hud/hud_pieces.h"

namespace quarrytide {

namespace {
// An empty centre means the middle of the piece, and y grows upwards.
Place onPiece(const Ref<SceneObject>& piece, Vector2 centre, Vector2 size)
{
    return HudPieces::at(piece, centre, size);
}

Ref<CandyLabel> addFigure(const Place& place, const std::string& name, TextAlign align = TextAlign::Center)
{
    const auto label = place.label("", {.size = 36, .color = CandyLabel::LabelColor::SceneLabelColor, .align = align});
    label->object()->setName(name);
    return label;
}

// An item's card has its picture above and its figures below.
constexpr Vector2 cardPictureAt{0, 24}, cardPictureSize{120, 120};
// The picture reaches from 84 down to -36, and figures 48 high around -60 take up -84 to -36, so
// the two meet without overlapping.
constexpr float cardFiguresY = -60;
}

void RequiredItem::layOut(Ref<SceneObject> root)
{
    const auto item = root->addComponent<RequiredItem>();
    item->background = onPiece(root, {}, SIZE).picture(StockArt::plate());
    item->spriteViewer = ItemViewers::addTo(onPiece(root, cardPictureAt, cardPictureSize));
    // The total ends at x = -6 and is aligned right, while the need starts at -4 and is aligned
    // left. The two labels therefore read as one figure, such as 3/5, however many digits they
    // have.
    item->totalLabel = addFigure(onPiece(root, {-42, cardFiguresY}, {72, 48}), "Total", TextAlign::Right);
    item->needLabel = addFigure(onPiece(root, {36, cardFiguresY}, {80, 48}), "Need", TextAlign::Left);
    item->itemQuantityLabel = addFigure(onPiece(root, {0, cardFiguresY}, {140, 48}), "Quantity");
    item->infoButton = onPiece(root, {54, 68}, {60, 60}).roundButton(StockArt::info());
    item->infoButton->object()->setName("HowToGet");
    item->infoButton->object()->setActive(false);
    // The icon is the info button's own sprite, so activating the icon's object, as
    // RequiredItem::initLayout does, brings up the button.
    item->notEnoughItemIcon = item->infoButton->object()->component<Sprite>();

    // The states with something below the picture name its usual place, which puts it back after
    // Clear has moved it.
    const StateLayoutNode picture = StateLayoutNode(item->spriteViewer).at(cardPictureAt);
    item->layout = root->addComponent<StateLayout>();
    // Without figures the picture moves down from 24 to 4, nearer to the middle of the card.
    item->layout->add(OrderStatus::Clear, {picture.at({0, 4})});
    item->layout->add(OrderStatus::ItemQuantity, {picture, item->itemQuantityLabel});
    item->layout->add(OrderStatus::WithQuantity, {picture, item->totalLabel, item->needLabel});
    // A started order has taken its ingredients, and red figures would make them look missing.
    const auto handedIn = onPiece(root, {0, cardFiguresY + 2}, {54, 54}).picture(OrdersArt::done());
    item->layout->add(OrderStatus::InBlur, {picture, handedIn});
}

void IngredientItem::layOut(Ref<SceneObject> root)
{
    const auto item = root->addComponent<IngredientItem>();
    // The button is made from the card, and the picture and the amount hang under the card's
    // object, not under the root as in RequiredItem.
    const auto card = onPiece(root, {}, SIZE).picture(StockArt::plate());
    item->button = HudPieces::makeButton(card);
    item->spriteViewer = ItemViewers::addTo(onPiece(card->object(), cardPictureAt, cardPictureSize));
    item->label = addFigure(onPiece(card->object(), {0, cardFiguresY}, {140, 48}), "Amount");
    item->layout = root->addComponent<StateLayout>();
    // Clear lists no parts, so the amount is left out. The picture belongs to no state and stays
    // the same in both.
    item->layout->add(OrderStatus::Clear, {});
    item->layout->add(OrderStatus::WithQuantity, {item->label});
}

void RewardItem::layOut(Ref<SceneObject> root)
{
    const auto item = root->addComponent<RewardItem>();
    onPiece(root, {}, SIZE).widget<Widget>("Room");
    const Place picture = onPiece(root, {0, 12}, {112, 112});
    // The item's viewer and the currency's sprite share one place, since a reward is shown as one
    // or the other.
    item->spriteViewer = ItemViewers::addTo(picture);
    item->sprite = picture.widget<Sprite>("Currency");
    item->sprite->fixedAspect = true;
    item->quantityLabel = addFigure(onPiece(root, {0, -48}, {SIZE.x, 48}), "Quantity");
    // The label starts inactive, so whoever writes a quantity has to activate its object too.
    item->quantityLabel->object()->setActive(false);
}

void HeroItem::layOut(Ref<SceneObject> root)
{
    const auto item = root->addComponent<HeroItem>();
    // The room and the empty slot lie on the root, outside the window, so a hidden hero still
    // takes up its space in the strip.
    onPiece(root, {}, SIZE).widget<Widget>("Room");
    onPiece(root, {}, {128, 128}).picture(OrdersArt::emptySlot());
    const auto window = onPiece(root, {}, {128, 128}).picture(HudArt::medallion(Palette::blue));
    item->button = HudPieces::makeButton(window);
    item->characterWindow = window->object();
    item->sprite = onPiece(window->object(), {0, 8}, {100, 100}).widget<Sprite>("Hero");
    item->heroSprite = item->sprite->object();

    // The marks share one corner of the window, and no state lists more than one of them. Under
    // Clear the corner is empty.
    const Place corner = onPiece(window->object(), {42, -40}, {56, 56});
    const auto done = corner.picture(OrdersArt::done());
    const auto possible = corner.picture(HudArt::attention());
    const auto running = corner.picture(Icons::of(Icon::Timer));
    const auto resting = corner.picture(Icons::of(Icon::Timer));
    // Running and resting use the same timer picture, and the grey alone tells them apart.
    resting->grey = true;

    item->layout = root->addComponent<StateLayout>();
    item->layout->add(OrderStatus::Clear, {});
    item->layout->add(OrderStatus::Sufficiently, {done});
    item->layout->add(OrderStatus::UnSufficiently, {possible});
    item->layout->add(OrderStatus::InProgress, {running});
    item->layout->add(OrderStatus::Reloading, {resting});
}

}
