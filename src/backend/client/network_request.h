#pragma once

#include "engine/core/task.h"
#include "engine/draw/picture.h"
#include "engine/net/http.h"

#include <map>

namespace quarrytide {

// The game's requests over HTTP.
struct NetworkRequest {
    static Task<HttpAnswer> postRequestAsync(std::string url, std::string postData,
        std::map<std::string, std::string> headers, CancellationToken cancellation);

    static Task<Own<Picture>> downloadTexture(std::string url); // none when it can't be had, which the log tells
};

}
