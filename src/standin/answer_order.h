#pragma once

#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <set>
#include <string>
#include <utility>

namespace quarrytide {

// Lets the answers to a player leave in the order in which his requests were carried out, so that no older record
// arrives after a newer one.
class AnswerOrder {
public:
    class Turn {
    public:
        Turn() = default;
        Turn(Turn&& other) noexcept
            : order(std::exchange(other.order, nullptr))
            , place(std::move(other.place))
        {
        }
        Turn& operator=(Turn&& other) noexcept
        {
            std::swap(order, other.order);
            std::swap(place, other.place);
            return *this;
        }
        ~Turn() { end(); }
        void await(); // until all earlier answers to the player are out
        void end(); // this one is out, or never will be

    private:
        friend class AnswerOrder;
        AnswerOrder* order = nullptr;
        std::pair<std::string, int64_t> place;
    };

    Turn take(const std::string& player);

private:
    std::mutex lock;
    std::condition_variable changed;
    std::set<std::pair<std::string, int64_t>> underWay;
    int64_t last = 0;
};

}
