/*
 * Builds a small graph of walking paths and checks the routes, nearest points and traversals found
 * in it. It also covers how such a graph is stored, how it is read from markers placed on a map,
 * and how the points between two vertices are kept. A route runs between two points on edges, and
 * its track holds just the vertices passed on the way. Vertices can be closed by day, by kind of
 * walker or because another walk has taken them.
 */
#include "engine/ui/sprite.h"
#include "kit/game_test.h"
#include "world/iso/iso_transform.h"
#include "world/spare/graph_accessibility.h"
#include "world/spare/graph_builder.h"
#include "world/spare/track_point.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A direct way and a detour between two ends:
//
//     1 -- 2 -- 3 -- 4 -- 5
//           \       /
//            -- 6 --
class WalkingGraph : public GameTest {
public:
    static constexpr auto walker = TrackHeroType::Other;

    WalkingGraph()
    {
        // Vertices are numbered from 1 in the order of their creation, so the one added after this
        // loop is 6.
        for (const float x : {0.f, 10.f, 20.f, 30.f, 40.f}) graph.createVertex({x, 0, 0});
        graph.createVertex({20, 0, 10});
        for (const auto [a, b] : {std::pair{1, 2}, {2, 3}, {3, 4}, {4, 5}, {2, 6}, {6, 4}})
            Graph::connectVertex(graph.getVertex(a), graph.getVertex(b));
    }

    static std::vector<int> idsOf(const Graph::Vertices& vertices)
    {
        std::vector<int> ids;
        for (const auto& vertex : vertices) ids.push_back(vertex->ID);
        return ids;
    }
    // This fits only the edges of the straight way, because y and z are 0.
    GraphPoint onEdge(int a, int b, float x) const { return {graph.getVertex(a), graph.getVertex(b), {x, 0, 0}}; }
    // The route from one end to the other, listed from its end. It is {0} when there is none.
    std::vector<int> routeOnDay(int day)
    {
        const auto trace = graph.buildTrace(onEdge(1, 2, 8), onEdge(4, 5, 32), day, walker);
        return trace ? idsOf(trace->track) : std::vector{0};
    }

    Graph graph;
};

TEST_F(WalkingGraph, ARouteTakesTheShortestWayThatIsOpenOnItsDay)
{
    // Both days are included. The direct way from 2 to 4 is 20 long and the detour 28.3, so the
    // detour is taken only while 3 is closed.
    graph.getVertex(3)->minDay = 3;
    graph.getVertex(3)->maxDay = 5;
    EXPECT_THAT(routeOnDay(2), ElementsAre(4, 6, 2));
    EXPECT_THAT(routeOnDay(3), ElementsAre(4, 3, 2));
    EXPECT_THAT(routeOnDay(5), ElementsAre(4, 3, 2));
    EXPECT_THAT(routeOnDay(6), ElementsAre(4, 6, 2));
}

TEST_F(WalkingGraph, PathsOfOtherWalkersAndTakenOnesAreClosed)
{
    graph.getVertex(3)->heroId = TrackHeroType::Animals;
    graph.getVertex(6)->isOnActiveWalkingPath = true;
    EXPECT_THAT(routeOnDay(1), ElementsAre(0));
    // Both points lie on the same edge, named from opposite ends. The walk passes no vertex, so it
    // is possible although 3 is closed. An empty track thus differs from a missing trace.
    EXPECT_THAT(graph.buildTrace(onEdge(3, 4, 22), onEdge(4, 3, 28), 1, walker)->track, IsEmpty());
    // A start that names one vertex twice stands on that vertex, and still shares the edge with
    // the end.
    EXPECT_THAT(graph.buildTrace(onEdge(3, 3, 20), onEdge(4, 3, 28), 1, walker)->track, IsEmpty());
    EXPECT_FALSE(graph.buildTrace({}, onEdge(4, 3, 28), 1, walker));

    // This frees vertex 6, but 3 goes on belonging to another kind of walker.
    graph.releaseTrack();
    EXPECT_THAT(routeOnDay(1), ElementsAre(4, 6, 2));
}

TEST_F(WalkingGraph, TheNearestPointLiesOnAnEdgeOfANearVertex)
{
    // The range is measured to the vertices: 1 is 5 away, though the edge itself is only 3 away.
    const auto between = graph.getNearestPoint({4, 0, -3}, walker, 6);
    EXPECT_EQ(between->point, Vector3(4, 0, 0));
    EXPECT_THAT(idsOf({between->a, between->b}), ElementsAre(1, 2));
    // Beyond the last vertex the point is held at the end of the edge.
    EXPECT_EQ(graph.getNearestPoint({43, 0, 1}, walker, 6)->point, Vector3(40, 0, 0));
    EXPECT_FALSE(graph.getNearestPoint({4, 0, -3}, walker, 5)); // The nearest vertex is exactly that far.
}

TEST_F(WalkingGraph, ATraversalGoesDepthFirstAndObeysItsFilter)
{
    using enum Graph::TraverseMode;
    // The connection made last is followed first, so 2 leads to 6 before 3, and 4 leads to 5
    // before 3.
    EXPECT_THAT(idsOf(graph.traverseGraph({graph.getVertex(1)}, walker)), ElementsAre(1, 2, 6, 4, 5, 3));

    // Vertices 4 and 5 have no mode, and at() would throw for them. The test therefore also shows
    // that the walk doesn't go on past 3 or 6.
    const std::map<int, Graph::TraverseMode> modes{
        {1, InvestigateNeighboors}, {2, PutToResultAndInvestigateNeighboors}, {3, PutToResult}, {6, None}};
    const auto found = graph.traverseGraph({graph.getVertex(1)}, walker, [&](const auto& v) { return modes.at(v.ID); });
    EXPECT_THAT(idsOf(found), ElementsAre(2, 3));

    const auto points = Graph::convertGraphVerticesIntoConnectedPoints(found);
    ASSERT_EQ(points.size(), 1u);
    EXPECT_EQ(points[0].point, Vector3(20, 0, 0));
}

TEST_F(WalkingGraph, KeepsItsStoredForm)
{
    const std::string vertices = R"("a": [
        {"i": 4, "p": {"x": 1.5, "y": 0.5, "z": 2.5}, "vsp": true, "md": 2, "mxd": 9, "h": 5, "c": [[7, 1.5]]},
        {"i": 7, "p": {"x": 0.5, "y": 0.5, "z": 0.5}, "c": [[4, 1.5]]}])";
    Graph loaded;
    // Track names that point to an unknown vertex, or to none, are dropped on loading.
    loaded.fromJSON(JSONObject("{" + vertices + R"(, "ti": [["barn", 4], ["gone", 5], ["short"]]})"));
    EXPECT_EQ(loaded.toJSON().ToString(), JSONObject("{" + vertices + R"(, "ti": [["barn", 4]]})").ToString());
    EXPECT_THAT(loaded.getTrackIdsForType(TrackHeroType::Animals), ElementsAre("barn"));
    // New numbers follow the highest one loaded, not the count of vertices, so they can't clash.
    EXPECT_EQ(loaded.createVertex({})->ID, 8);
}

TEST_F(WalkingGraph, PointsBetweenTwoVerticesAreFoundFromBothSides)
{
    GraphAccessibility accessibility;
    // A key is the smaller number times 100000 plus the larger, so 2 and 3 give 200003 in either
    // order. Entries with an empty or absent list aren't written back.
    accessibility.fromJSON(JSONObject(R"({"points": [[200003, [1, 2]], [300004, []], [400005]]})"));
    EXPECT_THAT(*accessibility.getPointsBetweenVertecies(*graph.getVertex(3), *graph.getVertex(2)), ElementsAre(1, 2));

    accessibility.setPointsBetweenVertecies(*graph.getVertex(6), *graph.getVertex(4), {9});
    EXPECT_EQ(
        accessibility.toJSON().ToString(), JSONObject(R"({"points": [[200003, [1, 2]], [400006, [9]]]})").ToString());
}

TEST_F(WalkingGraph, IsReadFromTheMarkersOfAMap)
{
    const auto map = SceneObject::create("Map");
    const auto addMarker = [&](float x, const char* trackId) {
        const auto object = SceneObject::create("Marker", map);
        object->addComponent<Sprite>();
        object->addComponent<IsoTransform>()->setPosition({x, 0, 0});
        const auto marker = object->addComponent<TrackPoint>();
        marker->trackId = trackId;
        return marker;
    };
    const auto gate = addMarker(0, "gate"), well = addMarker(4, "well"), oneWay = addMarker(9, "well");
    addMarker(20, "alone");
    TrackPoint::connect(gate, well);
    // The gate doesn't know this neighbour in return, and such a link makes no connection.
    oneWay->neighboors.push_back(gate);
    step();
    EXPECT_FALSE(gate->object()->component<Sprite>()->isEnabled());

    expectError("Track ID duplicated: well");
    const Graph read = GraphBuilder::readGraph(map);
    // A marker without neighbours isn't read, so "alone" is absent.
    EXPECT_THAT(read.getTrackIdsForType(TrackHeroType::MainHero), ElementsAre("gate", "well"));
    EXPECT_THAT(read.getVertexByTrackId("gate")->connections, ElementsAre(std::pair(2, 4.f)));
    // Of two markers with the same name the later one keeps it, here the one at 9.
    EXPECT_EQ(read.getVertexByTrackId("well")->position.x, 9);
    EXPECT_THAT(read.getVertexByTrackId("well")->connections, IsEmpty());
}

}
}
