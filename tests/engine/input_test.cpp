/*
 * Feeds mouse, finger, wheel and text input to the engine and checks which object hears of it and
 * in what order. Each Hearer writes its name and the event into the fixture's list, which
 * takeHeard() returns and empties, so every check covers what happened since the last one. Objects
 * are areas with a collider; a Hearer makes them listen, and a Layer gives them a depth or clips
 * them. The last tests look below the objects, at the phases of touches and at rays through
 * colliders.
 */
#include "engine/core/enum_name.h"
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/input/pointer_listener.h"
#include "engine/scene/draw_depth.h"
#include "kit/game_test.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Hearer : Component, PointerListener {
    // Refers to the fixture's list, which therefore has to outlive the component.
    std::vector<std::string>& heard;
    std::string name;
    Hearer(std::vector<std::string>& heard, std::string name)
        : heard(heard)
        , name(std::move(name))
    {
    }
    void pressed(bool down) override { hear(down ? "press" : "release"); }
    // The cast drops the fraction, so the expected texts hold whole pixels.
    void dragged(Vector2 delta) override { hear("drag " + std::to_string(static_cast<int>(delta.x))); }
    void clicked() override { hear("click"); }
    void scrolled(float steps) override { hear("scroll " + std::to_string(static_cast<int>(steps))); }
    void typed(const std::string& text) override { hear("text " + text); }
    void hear(const std::string& what) { heard.push_back(name + " " + what); }
};

struct Layer : Component, Drawn {
    DrawDepth depth;
    bool clipped;
    Layer(int panel, int widget, bool clipped = false)
        : depth{panel, widget}
        , clipped(clipped)
    {
    }
    DrawDepth drawDepth() const override { return depth; }
    // Clipped at every point, which is enough to take the object out of reach.
    bool shows(Vector2) const override { return !clipped; }
};

// A camera under which a world unit is a pixel and the origin the middle of the screen.
struct Hands : GameTest {
    std::vector<std::string> heard;
    Ref<Camera> camera = SceneObject::create("Camera")->addComponent<Camera>();

    static constexpr Vector2 middle{960, 540};

    // Can be hit but doesn't listen; listener() adds the component that does.
    Ref<SceneObject> area(const std::string& name, Vector2 position = {}, Vector2 size = {100, 100})
    {
        const auto object = SceneObject::create(name);
        object->move(position);
        object->addComponent<BoxCollider>()->size = size;
        return object;
    }
    Ref<SceneObject> listener(const std::string& name, Vector2 position = {}, Vector2 size = {100, 100})
    {
        const auto object = area(name, position, size);
        object->addComponent<Hearer>(heard, name);
        return object;
    }
    std::vector<std::string> takeHeard() { return std::exchange(heard, {}); }
};

TEST_F(Hands, ReachWhatIsDrawnOnTopAndListens)
{
    const auto board = listener("board", {}, {1920, 1080});
    const auto low = listener("low");
    // The panel counts before the widget: 30 with -22'000 lies above 1 with 99'999. The widget
    // decides only within a panel, where 5 beats -22'000.
    low->addComponent<Layer>(1, 99'999);
    const auto high = listener("high");
    high->addComponent<Layer>(30, -22'000);
    const auto higher = listener("higher"); // its picture is a child
    SceneObject::create("picture", higher)->addComponent<Layer>(30, 5);
    const auto clipped = listener("clipped");
    clipped->addComponent<Layer>(50, 0, true);
    // Drawn on top of everything, yet it must not block the objects below because nothing on it
    // listens.
    area("no listener")->addComponent<Layer>(60, 0);

    const auto top = [] { return Pointer::under(middle); };
    EXPECT_EQ(top(), higher);
    higher->component<Collider>()->setEnabled(false);
    EXPECT_EQ(top(), high);
    // Without its listener the object is passed over just as it is without its collider.
    high->component<Hearer>()->setEnabled(false);
    EXPECT_EQ(top(), low);
    low->setActive(false);
    // The board has no Layer and lies below all that have one.
    EXPECT_EQ(top(), board);
    board->move({2000, 0});
    EXPECT_EQ(top(), nullptr);
    clipped->component<Layer>()->clipped = false;
    EXPECT_EQ(top(), clipped);
}

TEST_F(Hands, TellOfTheReleaseBeforeTheClick)
{
    listener("button");
    tap("button");
    EXPECT_THAT(takeHeard(), ElementsAre("button press", "button release", "button click"));
}

TEST_F(Hands, KeepDragAndReleaseWithTheObjectThatTookThePress)
{
    const auto board = listener("board");
    listener("other", {500, 0});
    press("board");
    // From here on the board can't be hit, so what it hears comes from having taken the press.
    board->component<Collider>()->setEnabled(false);
    moveTo(middle + Vector2{4, 0});
    EXPECT_THAT(takeHeard(), ElementsAre("board press")); // a finger is never quite still
    moveTo(middle + Vector2{24, 0});
    moveTo("other");
    EXPECT_EQ(Pointer::position(), (Vector2{1460, 540}));
    step(5); // It comes to rest.
    letGo();
    // The first drag counts from the press and includes the 4 pixels held back before, hence 24
    // and not 20. The next is 500 - 24 = 476, and the rest gives a drag of 0. "other" hears
    // nothing though the finger is lifted over it.
    EXPECT_THAT(takeHeard(), ElementsAre("board drag 24", "board drag 476", "board drag 0", "board release"));

    // A press that hit nothing stays with nobody, even when the pointer then moves onto a
    // listener.
    press(middle); // nobody there any more
    moveTo("other");
    letGo();
    EXPECT_THAT(takeHeard(), IsEmpty());
}

TEST_F(Hands, ClickOnlyWhereTheyPressed)
{
    // Reaches 6 pixels to each side of the middle, so a pointer 8 pixels away is off it.
    const auto button = listener("button", {}, {12, 12});
    press("button");
    moveTo(middle + Vector2{8, 0}); // too near for a drag, but beside the button
    letGo();
    EXPECT_THAT(takeHeard(), ElementsAre("button press", "button release"));

    press("button");
    // The pointer hasn't moved, so the click still comes although the collider is off by the
    // release.
    button->component<Collider>()->setEnabled(false);
    letGo();
    EXPECT_THAT(takeHeard(), ElementsAre("button press", "button release", "button click"));

    button->component<Collider>()->setEnabled(true);
    press("button");
    // A sleeping object still hears the release that belongs to its press, but no click.
    button->setActive(false);
    letGo();
    EXPECT_THAT(takeHeard(), ElementsAre("button press", "button release"));
}

struct Closer : Component, PointerListener {
    void pressed(bool down) override
    {
        if (!down) object()->destroy();
    }
    // The release has destroyed the object, so a click must not follow; throwing makes one show.
    void clicked() override { throw std::logic_error("clicked after its end"); }
};

TEST_F(Hands, LetObjectsGoInTheirOwnEvents)
{
    area("closer")->addComponent<Closer>();
    tap("closer");
    EXPECT_FALSE(find("closer"));
}

TEST_F(Hands, PressAnObjectWithOneFingerAtATime)
{
    listener("item", {}, {400, 400});
    touch(1, middle);
    // Also on the item, which reaches 200 pixels from the middle, but the first finger holds it.
    // Neither this press nor its release is told.
    touch(2, middle + Vector2{100, 0});
    lift(2);
    EXPECT_THAT(takeHeard(), ElementsAre("item press"));
    lift(1);
    EXPECT_THAT(takeHeard(), ElementsAre("item release", "item click"));
}

TEST_F(Hands, LoseAPressWhoseReleaseNobodyReports)
{
    listener("mouse");
    press("mouse");
    // A second press with no release between them ends the first: the object hears a release
    // without a click, then the new press.
    press("mouse");
    letGo();
    EXPECT_THAT(
        takeHeard(), ElementsAre("mouse press", "mouse release", "mouse press", "mouse release", "mouse click"));

    listener("finger", {500, 0});
    for (int press = 0; press < 2; ++press) {
        // The same finger goes down twice, reported directly so that no lift comes between.
        Input::happened({InputEvent::Kind::FingerDown, Spot("finger").point, 1});
        step();
    }
    lift(1);
    EXPECT_THAT(
        takeHeard(), ElementsAre("finger press", "finger release", "finger press", "finger release", "finger click"));
}

TEST_F(Hands, WriteAndScroll)
{
    listener("field");
    listener("list", {500, 0});
    // Nobody has been tapped yet, so there is no one to receive the text.
    type("lost");
    tap("field");
    // Drops the notes of the tap, which only served to direct the text to the field.
    takeHeard();
    type("Ann");
    scroll("list", -1);
    // An empty reference takes the text away from the field, so the next word is lost as well.
    Pointer::sendTextTo({});
    type("lost");
    EXPECT_THAT(takeHeard(), ElementsAre("field text Ann", "list scroll -1"));
    Pointer::ignoreAll(true);
    tap("field");
    scroll("list", -1);
    EXPECT_THAT(takeHeard(), IsEmpty());
}

std::string phases()
{
    std::string text;
    for (const Touch& touch : Input::touches()) text += std::to_string(touch.fingerId) + enumName(touch.phase) + " ";
    return text;
}

TEST_F(Hands, AreSeenInEveryPhaseHoweverFastTheyAre)
{
    using Kind = InputEvent::Kind;
    // All four events arrive before a single frame has run. They are spread over frames so that
    // none of the phases is skipped: the finger begins, ends a frame later, and begins again only
    // in the third.
    Input::happened({Kind::FingerDown, {10, 10}, 3});
    Input::happened({Kind::FingerMoved, {30, 10}, 3});
    Input::happened({Kind::FingerUp, {30, 10}, 3});
    Input::happened({Kind::FingerDown, {50, 10}, 3});
    const auto next = [this] {
        step();
        return phases();
    };
    EXPECT_EQ(next(), "3Began ");
    EXPECT_EQ(next(), "3Ended ");
    EXPECT_EQ(next(), "3Began ");
    EXPECT_EQ(next(), "3Stationary ");
    Input::happened({Kind::FingerMoved, {55, 10}, 3});
    EXPECT_EQ(next(), "3Moved ");
    EXPECT_EQ(Input::touches().front().movement, (Vector2{5, 0}));
    // Two frames of a sixtieth: the time since the touch last changed, including the frame in
    // which it stood still.
    EXPECT_NEAR(Input::touches().front().timeStep, 2.0 / 60, 1e-5);

    // Down and up in the same frame are told apart too: the first step shows the button down and
    // held, the second shows it released.
    Input::happened({Kind::MouseDown, {10, 10}});
    Input::happened({Kind::MouseUp, {10, 10}});
    step();
    EXPECT_TRUE(Input::mouseWentDown() && Input::mouseHeld() && !Input::mouseWentUp());
    // The one touch is the finger that is still down; the mouse adds none.
    EXPECT_EQ(Input::touches().size(), 1u);
    step();
    EXPECT_TRUE(!Input::mouseWentDown() && !Input::mouseHeld() && Input::mouseWentUp());
}

TEST_F(Hands, ShootRaysThroughEverythingNearestFirst)
{
    const auto outlines = layerNamed("FullSizeColliders");
    const auto outline = SceneObject::create("outline");
    outline->setLocalPosition({0, 0, 1132});
    outline->setLayer(outlines);
    // A diamond that holds the points with |x| + |y| up to 50: (20, 20) makes 40 and is inside,
    // (30, 30) makes 60 and is not.
    outline->addComponent<PolygonCollider>()->setPath({{-50, 0}, {0, 50}, {50, 0}, {0, -50}});
    const auto tile = area("tile");
    tile->setLocalPosition({0, 0, -8});
    const auto far = area("far tile");
    // The scale shrinks the collider from 100 to 10 pixels, so it reaches 5 from the middle and a
    // ray at (20, 20) misses it.
    far->setLocalScale({0.1f, 0.1f, 1});

    const auto hits = [this](Vector2 at, LayerMask layers = allLayers) {
        std::vector<std::string> names;
        for (const RayHit& hit : rayThrough(*camera, middle + at, layers)) names.push_back(hit.object->name());
        return names;
    };
    // Sorted by depth along the ray: -8, 0, 1132.
    EXPECT_THAT(hits({}), ElementsAre("tile", "far tile", "outline"));
    EXPECT_THAT(hits({20, 20}), ElementsAre("tile", "outline"));
    EXPECT_THAT(hits({30, 30}), ElementsAre("tile"));
    EXPECT_THAT(hits({}, ~outlines), ElementsAre("tile", "far tile"));
    tile->component<Collider>()->setEnabled(false);
    // The diamond now spans 50 to 150 and leaves the middle free.
    outline->move({100, 0});
    EXPECT_THAT(hits({}), ElementsAre("far tile"));
}

}
}
