// What the backend costs the main thread. Run it and read the ratios: taking in a player record of 1 MB beside
// unzipping and deciphering its reply, and queuing a whole board beside copying and printing that board.
#include "backend/client/api_v2.h"
#include "backend/config/game_config.h"
#include "backend/player/api.h"
#include "backend/player/api_pending_actions.h"
#include "backend/protocol/message_codec.h"
#include "backend/protocol/protocol_settings.h"
#include "board/model/items_list.h"
#include "board/records/board_actions.h"
#include "data/storage/secured_key_value.h"
#include "data/time/backend_time_manager.h"
#include "engine/core/random.h"
#include "engine/files/files.h"
#include "engine/net/http.h"
#include "engine/scene/frame_loop.h"

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <filesystem>

using namespace quarrytide;

namespace {
// An odd count, so one reading stands exactly in the middle: index 41 / 2 = 20 has 20 readings on
// each side.
constexpr int rounds = 41;

// Counts the processor time of the calling thread alone. Time spent asleep or waiting, and work on
// other threads, does not show up in it.
double threadMilliseconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// Work may return nothing, or a number of milliseconds that it spent on something else. That
// number is taken off its round: 12 ms measured with 5 ms returned counts as 7 ms.
template <class Work>
double median(const Work& work)
{
    std::vector<double> times;
    for (int i = 0; i < rounds; ++i) {
        const double start = threadMilliseconds();
        double without = 0;
        if constexpr (std::is_void_v<decltype(work())>)
            work();
        else
            without = work();
        times.push_back(threadMilliseconds() - start - without);
    }
    // Only the middle element has to be in its place, so a partial sort is enough.
    std::ranges::nth_element(times, times.begin() + rounds / 2);
    return times[rounds / 2];
}

// Cells lie two apart on both axes, so a side of 14 gives 196 cells from (0, 0) to (26, 26). The
// item levels go round through 0, 1 and 2 along each row.
Own<PlayerMergeTable> board(int side)
{
    const auto record = make<PlayerMergeTable>();
    record->tableId = "main";
    record->revisionId = newGuid();
    for (int x = 0; x < side; ++x) {
        for (int y = 0; y < side; ++y) {
            record->table->addCell({2 * x, 2 * y});
            const auto content = make<MergeCellContent>(ItemListBuilder::getItem("wood-chest", (x + y) % 3));
            record->table->getCell(2 * x, 2 * y)->setContent(content);
        }
    }
    return record;
}

std::string playerReply()
{
    // Whole boards of 900 cells are added until the printed progress reaches a million characters,
    // so the reply ends up somewhat above that.
    MergePlayer progress;
    while (progress.toJSON().ToString().size() < 1'000'000) progress.mergeTables.push_back(board(30));
    JSONObject player, data, reply;
    player.set("id", "0123456789");
    player.set("mergeData", progress.toJSON());
    data.set("player", player);
    reply.set("success", true);
    reply.set("backendTime", int64_t{1'700'000'000'000});
    reply.set("data", data);
    return reply.ToString();
}

void start()
{
    Files::usePersistentFolder(std::filesystem::temp_directory_path() / "quarrytide-bench");
    KeyValue::setPrefix(GameConfig::GameId);
    SecuredKeyValue::init("bench");
    BackendTimeManager::start();
    GameConfig::useBackend("http://backend");
    ApiV2::Instance().init();
    for (const auto ready = ApiPendingActions::init(); !ready.done();) FrameLoop::step(0.001);
}
}

int main()
{
    logToTerminal(false);
    start();

    const std::string text = playerReply(), key = ProtocolSettings::read().encryptionKey;
    std::string body, password;
    double answering = 0; // the other side's work
    // The password depends on the request's id, so each reply is enciphered anew on this same
    // thread. The time for that is summed up in answering, and body and password keep the last
    // pair for the decoding below.
    Http::useInstead([&](HttpRequest request) {
        const double start = threadMilliseconds();
        password = MessageCodec::getEncodeKey(request.headers["RequestId"], key);
        body = *MessageCodec::encode(text, password);
        answering += threadMilliseconds() - start;
        return finishedTask(HttpAnswer{.body = body});
    });
    const double taking = median([&] {
        // Reset in each round, because median subtracts what this work returns from that round
        // only.
        answering = 0;
        const auto done = ApiV2::Instance().updatePlayerFromBackend(8);
        while (!done.done()) {
            // Waiting for work is cheap here, as the clock stands still while the thread sleeps.
            MainThread::waitForWork(1000);
            FrameLoop::step(0.001);
        }
        return answering;
    });
    // Needs the reply and password left by the last round above, so it has to come after the
    // measurement of taking.
    const double opening = median([&] { MessageCodec::decode(body, password); });
    std::printf("A reply of %zu kB: %.2f ms, opening it alone %.2f ms, ratio %.2f\n", text.size() / 1024, taking,
        opening, taking / opening);

    const auto table = board(14);
    const double copying = median([&] { table->table->clone()->toJSON().ToString(); });
    const double queuing = median([&] { ApiPendingActions::addAction(make<MergeTableSaveTableAction>(table)); });
    std::printf(
        "Queuing a board: %.3f ms, copying and printing it %.3f ms, ratio %.2f\n", queuing, copying, queuing / copying);
    FrameLoop::endRun();
}
