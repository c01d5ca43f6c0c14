#pragma once

#include "engine/draw/pixels.h"
#include "engine/files/files.h"
#include "engine/net/http.h"
#include "kit/test_folder.h"

namespace quarrytide {

// Stands in for the servers of pictures while it lives. Downloads wait until the test answers them; the backend's
// requests go their usual way.
class WebPictures {
public:
    WebPictures()
    {
        Http::useInstead([this](HttpRequest request) {
            if (request.body) return Http::send(std::move(request));
            asked.push_back(request.url);
            return (waiting[request.url] = {}).task();
        });
    }
    ~WebPictures() { Http::useInstead({}); }

    std::vector<std::string> asked; // The addresses of all downloads so far.

    void answer(const std::string& url, std::string body) { waiting.at(url).set(HttpAnswer{.body = std::move(body)}); }
    void deliver(const std::string& url, int width = 64, int height = 64)
    {
        const std::string file = folder.path + "/picture.png";
        Pixels(width, height, 0xffd0507a).savePng(file);
        answer(url, *Files::read(file));
    }

private:
    const TestFolder folder;
    std::map<std::string, Completion<HttpAnswer>> waiting;
};

}
