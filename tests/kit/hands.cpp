/*
 * Turns the gestures of a test into input events, and runs frames so that the game takes them in.
 * A Spot fixes its screen point when it is made; only press() works it out again for an object,
 * after waiting for a price. The gestures share the mouse position kept by Input: moveTo() starts
 * from it, and letGo() releases there.
 */
#include "engine/input/collider.h"
#include "engine/input/pointer.h"
#include "engine/input/pointer_listener.h"
#include "kit/game_test.h"
#include "shell/widgets/candy_button.h"

namespace quarrytide {

namespace {
using Kind = InputEvent::Kind;

Ref<SceneObject> named(const std::string& name)
{
    const auto object = GameTest::find(name);
    if (!object) throw std::runtime_error("There is no active object \"" + name + "\" to aim at");
    return object;
}

Vector2 screenMiddle(const Ref<SceneObject>& object)
{
    const auto camera = Camera::drawing(object->layer());
    if (!camera) throw std::runtime_error("No camera shows " + object->text());
    const auto collider = object->componentInChildren<Collider>();
    // A collider's middle is given in its own object's space, so it is brought into the world
    // before the camera places it.
    return camera->worldToScreen(collider ? collider->object()->toWorld(collider->middle()) : object->worldPosition());
}

bool hasListener(const SceneObject& object)
{
    return object.component<Collider>() && object.component<PointerListener>();
}
}

Spot::Spot(Ref<SceneObject> aim)
    : point(screenMiddle(aim))
    , object(aim)
{
}
Spot::Spot(const std::string& name)
    : Spot(named(name))
{
}

void GameTest::readPrice(const Ref<SceneObject>& button)
{
    const auto shown = button ? button->component<CandyButton>() : Ref<CandyButton>();
    // Without a CandyButton, or without any object, this is true at once and no frame passes.
    // Otherwise the button has 3 seconds, or 180 frames.
    EXPECT_TRUE(waitUntil([&] { return !shown || shown->isSeen(); }, 3)) << button->text() << " takes no click";
}

void GameTest::press(const Spot& aim)
{
    readPrice(aim.object);
    const Spot spot = aim.object ? Spot(aim.object) : aim; // It may have moved meanwhile.
    // Only an object that has both a collider and a listener must be on top. Aiming at a mere
    // label is allowed.
    if (spot.object && hasListener(*spot.object)) {
        const auto top = Pointer::under(spot.point);
        EXPECT_EQ(top, spot.object) << "A press on " << spot.object->text() << " reaches "
                                    << (top ? top->text() : "nobody");
    }
    Input::happened({Kind::MouseMoved, spot.point});
    Input::happened({Kind::MouseDown, spot.point});
    step();
}

void GameTest::moveTo(const Spot& spot, int frames)
{
    const Vector2 from = Input::mousePosition();
    for (int i = 1; i <= frames; ++i) {
        // The start is read once, so the steps are even: from 0 to 100 in 4 frames the mouse is at
        // 25, 50, 75 and 100.
        const float share = static_cast<float>(i) / static_cast<float>(frames);
        Input::happened({Kind::MouseMoved, from + (spot.point - from) * share});
        step();
    }
}

void GameTest::letGo()
{
    Input::happened({Kind::MouseUp, Input::mousePosition()});
    step();
}

void GameTest::tap(const Spot& spot)
{
    press(spot);
    letGo();
}

void GameTest::doubleTap(const Spot& spot)
{
    tap(spot);
    // A bare point this time: no price is read and nothing is checked, so the first tap may have
    // changed what lies there.
    tap(spot.point);
}

void GameTest::drag(const Spot& from, const Spot& to, int frames)
{
    press(from);
    // The target was worked out before the press, so it doesn't follow an object that moves since.
    moveTo(to, frames);
    letGo();
}

void GameTest::scroll(const Spot& spot, float steps)
{
    Input::happened({Kind::MouseMoved, spot.point});
    Input::happened({.kind = Kind::Wheel, .position = spot.point, .steps = steps});
    step();
}

void GameTest::dragWithSecondButton(Vector2 from, Vector2 to, int frames)
{
    Input::happened({Kind::SecondButtonDown, from});
    step(2); // The first one may still belong to another gesture.
    moveTo(to, frames);
    Input::happened({Kind::SecondButtonUp, to});
    step();
}

void GameTest::touch(int finger, Vector2 position)
{
    // A finger whose touch has ended counts as up, so its next touch puts it down anew.
    const bool isDown = std::ranges::any_of(Input::touches(),
        [finger](const Touch& touch) { return touch.fingerId == finger && touch.phase < TouchPhase::Ended; });
    Input::happened({isDown ? Kind::FingerMoved : Kind::FingerDown, position, finger});
    step();
}

void GameTest::lift(int finger)
{
    // For a finger that isn't there no event is sent, but the frame still passes.
    for (const Touch& touch : Input::touches())
        if (touch.fingerId == finger) Input::happened({Kind::FingerUp, touch.position, finger});
    step();
}

void GameTest::type(const std::string& text)
{
    Input::happened({.kind = Kind::Text, .text = text});
    step();
}

void GameTest::pressKey(const std::string& key)
{
    Input::happened({.kind = Kind::KeyDown, .text = key});
    step();
}

}
