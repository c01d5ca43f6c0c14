#pragma once

#include <httplib.h>

namespace quarrytide {

// The library's client, but on a busy machine it doesn't give up: there each side may stand still for seconds.
struct PatientClient : httplib::Client {
    template <class... Address>
    explicit PatientClient(const Address&... address) // "http://127.0.0.1:30002", or a host and a port
        : Client(address...)
    {
        set_read_timeout(60);
        set_write_timeout(60);
    }
};

}
