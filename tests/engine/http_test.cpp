/*
 * Sends real requests to a server that runs on a thread of this process and checks when their
 * tasks end and with what outcome. A request goes out at once, but its answer reaches the task
 * only when the main thread takes in results, in a frame step or through answerOf(). The "/slow"
 * handler and the test keep in step by two promises: "asked" tells that the request has arrived,
 * "answerNow" lets the handler go on.
 */
#include "engine/core/main_thread.h"
#include "engine/net/http.h"
#include "engine/scene/frame_loop.h"

#include <future>
#include <gmock/gmock.h>
#include <httplib.h>

namespace quarrytide {
namespace {

struct HttpRequests : testing::Test {
    httplib::Server server;
    std::thread serving;
    std::string address;
    // A promise can be set only once, so each test may ask for "/slow" once.
    std::promise<void> asked, answerNow;

    void SetUp() override
    {
        server.Post("/echo", [](const auto& request, auto& answer) {
            answer.set_content(request.get_header_value("RequestId") + request.body, "text/json");
        });
        server.Post("/slow", [this](const auto&, auto& answer) {
            asked.set_value();
            // A test that asks for "/slow" has to set answerNow, or the handler never ends and the
            // server can't finish.
            answerNow.get_future().wait();
            answer.set_content("late", "text/json");
        });
        server.Post("/moved", [](const auto&, auto& answer) { answer.set_redirect("/echo"); });
        server.Get("/moved", [](const auto&, auto& answer) { answer.set_redirect("/picture"); });
        server.Get("/picture",
            [](const auto&, auto& answer) { answer.set_content(std::string("\x89PNG\0\xff", 6), "image/png"); });
        server.Post("/broken", [](const auto&, auto& answer) {
            // Announces 1000 bytes, sends 14 and then gives up, so the connection breaks inside
            // the body.
            answer.set_content_provider(1000, "text/json", [](size_t offset, size_t, httplib::DataSink& sink) {
                return offset == 0 && sink.write("the first half", 14);
            });
        });
        // Binding comes before the thread starts, so the port is known to the tests.
        address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        serving = std::thread([this] { server.listen_after_bind(); });
    }
    void TearDown() override
    {
        FrameLoop::endRun();
        server.stop();
        // listen_after_bind() returns only after stop(), so joining earlier would wait forever.
        serving.join();
    }
    static HttpAnswer answerOf(const Task<HttpAnswer>& request)
    {
        // Waits for all network work and not just this request, so "/slow" must have been released
        // before.
        MainThread::settle(WorkKind::Network, 60'000);
        return request.result();
    }
};

TEST_F(HttpRequests, RunAtOnceAndAnswerInTheTaskStep)
{
    const auto slow = Http::post(address + "/slow", "", {});
    const auto quick = Http::post(
        address + "/echo", std::string(1'100'000, 'x'), {{"Content-Type", "text/json"}, {"RequestId", "one:"}});
    MainThread::waitForResults(60'000);
    // The answer is there, but a task ends only within a step.
    EXPECT_FALSE(quick.done());
    FrameLoop::step(0.01);
    EXPECT_TRUE(quick.result().body == "one:" + std::string(1'100'000, 'x'));
    EXPECT_FALSE(slow.done());
    answerNow.set_value();
    EXPECT_EQ(answerOf(slow).body, "late");
}

TEST_F(HttpRequests, TellWhatWentWrong)
{
    const struct {
        std::string url;
        HttpOutcome outcome;
    } cases[] = {
        {address + "/nowhere", HttpOutcome::HttpError},
        {address + "/moved", HttpOutcome::HttpError}, // what a player sends goes to no other address
        {address + "/broken", HttpOutcome::ConnectionError},
        {"http://127.0.0.1:1/", HttpOutcome::ConnectionError},
        {"file:///etc/hostname", HttpOutcome::DataError},
    };
    for (const auto& [url, outcome] : cases) {
        const auto answer = answerOf(Http::post(url, "{}", {}));
        EXPECT_EQ(answer.outcome, outcome) << url;
        EXPECT_EQ(answer.body, "") << url;
        EXPECT_NE(answer.error, "") << url;
    }
}

TEST_F(HttpRequests, FetchPicturesWhereverTheyLie)
{
    // Unlike a post, a get follows the redirect. The length of 6 keeps the zero byte inside the
    // picture.
    EXPECT_EQ(answerOf(Http::get(address + "/moved")).body, std::string("\x89PNG\0\xff", 6));
}

TEST_F(HttpRequests, EndInsideTheCancellingCall)
{
    const CancellationSource source;
    const auto request = Http::post(address + "/slow", "", {}, source.token());
    // Makes sure that the cancellation meets a request already at the server.
    asked.get_future().wait();
    source.cancel();
    EXPECT_EQ(request.result().outcome, HttpOutcome::Cancelled);
    // With a token cancelled beforehand the task is finished on return.
    EXPECT_EQ(Http::post(address + "/echo", "", {}, source.token()).result().outcome, HttpOutcome::Cancelled);
    EXPECT_TRUE(MainThread::settle(WorkKind::Network, 60'000)); // though the server hasn't answered
    answerNow.set_value();
}

// The counter is shared because the coroutine may end after the test's own scope or be dropped
// before it.
Task<> noteAnswer(std::string url, std::shared_ptr<int> answers)
{
    co_await Http::post(url, "", {});
    ++*answers;
}

TEST_F(HttpRequests, AreForgottenAtTheEndOfTheRun)
{
    const auto answers = std::make_shared<int>(0);
    forget(noteAnswer(address + "/slow", answers));
    asked.get_future().wait(); // it has gone out though no frame has run
    FrameLoop::endRun();
    answerNow.set_value();
    // A request of the next run works, while the late answer to the old one must not resume its
    // task.
    EXPECT_EQ(answerOf(Http::post(address + "/echo", "next run", {})).body, "next run");
    EXPECT_EQ(MainThread::underWay(WorkKind::Network), 0);
    EXPECT_EQ(*answers, 0);
}

}
}
