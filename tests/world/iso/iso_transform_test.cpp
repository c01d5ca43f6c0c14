/*
 * Checks the isometric projection and the component that places an object by its position on the
 * map. Setting a position moves the object on the screen, announces the move and sorts the widget
 * by how far back it lies. Tweens are expected to go the same way.
 */
#include "world/iso/iso_transform.h"

#include "engine/input/collider.h"
#include "kit/game_test.h"
#include "runtime/subjects/scene_context.h"
#include "world/iso/isometric.h"

namespace quarrytide {
namespace {

MATCHER_P(IsNearPoint, expected, "")
{
    *result_listener << arg.x << ", " << arg.y << ", " << arg.z;
    return (arg - expected).length() < 1e-4f;
}

TEST(Isometric, ProjectsAndFindsItsWayBack)
{
    EXPECT_THAT(Isometric::IsoToScreen({1, 0, 0}), IsNearPoint(Vector3(0.707107f, 0.408248f, 0.57735f)));
    EXPECT_THAT(Isometric::IsoToScreen({0, 1, 0}), IsNearPoint(Vector3(0, 0.816497f, -0.57735f)));
    // The way back needs the projected z as well, since many points of the map share one x and y
    // on the screen.
    EXPECT_THAT(Isometric::ScreenToIso(Isometric::IsoToScreen({3, -2, 7})), IsNearPoint(Vector3(3, -2, 7)));
    EXPECT_THAT(Isometric::IsoWorldForward, IsNearPoint(Vector3(-1.414214f, 2.44949f, 1.732051f)));
    EXPECT_NEAR(Isometric::IsoWorldYCorrection, 1.284457f, 1e-5f);
}

class IsoTransforms : public GameTest {
protected:
    // The order matters: members are initialised as declared, and both components are added to
    // this object.
    Ref<SceneObject> object = SceneObject::create("Thing");
    Ref<Widget> widget = object->addComponent<Widget>();
    Ref<IsoTransform> place = object->addComponent<IsoTransform>();
};

TEST_F(IsoTransforms, PutWhatIsFurtherBackBehind)
{
    const struct {
        Vector3 position, shown;
        int depth;
    } cases[] = {
        {{0, 0, 0}, {0, 0, -0.788675f}, 8},
        {{2, 0, 0}, {1.414214f, 0.816497f, 0.366025f}, -4},
        {{0, 0, 2}, {-1.414214f, 0.816497f, 0.366025f}, -4},
        {{2, 1, 4}, {-1.414214f, 3.265986f, 1.098076f}, -11},
    };
    // The depth is the shown z times -10, rounded: 0.366025 gives -4 and 1.098076 gives -11. What
    // lies further back thus gets a lower depth.
    for (const auto& [position, shown, depth] : cases) {
        place->setPosition(position);
        EXPECT_THAT(object->localPosition(), IsNearPoint(shown));
        EXPECT_EQ(widget->depth, depth);
    }
    EXPECT_FLOAT_EQ(object->localScale().x, 0.01415f);

    place->disableAutoDepth = true;
    place->setPosition({});
    // The depth is still that of the last case, while the object itself has moved.
    EXPECT_EQ(widget->depth, -11);
    EXPECT_NEAR(object->localPosition().y, 0, 1e-5f);
}

TEST_F(IsoTransforms, TellOfAMoveBeforeTheyMakeIt)
{
    std::vector<std::pair<float, float>> heard; // the new x, and what Position() says meanwhile
    const auto context = object->addComponent<RootSubjectContext>();
    place->isoPositionSubject.subscribe(
        context, [&](Vector3 next) { heard.emplace_back(next.x, place->Position().x); });
    // Whatever arrived while subscribing doesn't count.
    heard.clear();
    place->setInitialPositionAndSize({1, 0, 0}, {1, 1, 1});
    place->setPosition({2, 0, 0});
    place->setPosition({2, 0, 0});
    // Neither the initial position nor the repeated one is announced. During the one announcement
    // the old x of 1 can still be read.
    EXPECT_THAT(heard, testing::ElementsAre(std::pair(2.0f, 1.0f)));
}

TEST_F(IsoTransforms, SortAnewInEachStepOfATween)
{
    object->addComponent<UTweenManager>()->runAction(
        place->tweenNode(), IsoTransform::MoveTo.createAction(1, {4, 0, 8}));
    // Five tenths of a second are half of the way. At {2, 0, 4} the shown z is 6 * 0.57735 -
    // 0.788675 = 2.675, hence the depth of -27.
    step(1, 0.1), step(4, 0.1);
    EXPECT_THAT(place->Position(), IsNearPoint(Vector3(2, 0, 4)));
    EXPECT_EQ(widget->depth, -27);
}

}
}
