#pragma once

#include <string>

namespace httplib {
class Server;
}

namespace quarrytide {

// The pages to which the game's links lead when it brings its own backend: /terms/LANGUAGE, and the same with privacy,
// help and store. They tell what the game keeps in its folder. Only a browser on this machine may read them.
void addWebPages(httplib::Server& server, const std::string& gameFolder);

}
