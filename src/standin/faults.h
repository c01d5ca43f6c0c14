#pragma once

#include <list>
#include <mutex>
#include <string>

namespace quarrytide {

enum class FaultKind {
    None,
    Delay,
    Silence, // no answer, ever
    Refuse,
    Drop, // the connection closes
    ErrorStatus, // HTTP 500
    EmptyBody,
    NoBase64,
    CutBody,
    OtherPassword,
    NoJson,
    NoTime, // "backendTime" is 0
    WrongType, // a text where a time belongs
    NoPlayer,
    NoToken,
    Replay, // the request arrives twice
    ShortMatch, // an opponent is missing
};

// What goes wrong with the next requests of a route, for tests.
struct Fault {
    std::string route;
    FaultKind kind = FaultKind::None;
    int count = 1; // 0: until another fault is set for the route
    bool after = false; // strikes when the request has been carried out already
    double seconds = 0; // of a delay
};

class Faults {
public:
    void set(const Fault& fault); // follows those with a count; kind None clears the route
    Fault take(const std::string& route); // what strikes this request; kind None when nothing does

private:
    std::mutex lock;
    std::list<Fault> waiting;
};

}
