#pragma once

#include <string>

namespace quarrytide {

std::string assetsFolder(); // where the packaged resources lie, as the build knows it

}
