/*
 * Notes each request for an advertisement and answers from the public fields; load() doesn't
 * change what isAvailable() says.
 */
#include "engine/device/ads.h"

#include "engine/core/enum_name.h"

namespace quarrytide {

Task<> Ads::setUp(std::string)
{
    note("set up"); // the configuration holds keys
    co_await nextFrame();
}

void Ads::load(AdKind kind)
{
    note("load " + std::string(enumName(kind)));
}

bool Ads::isAvailable(AdKind)
{
    return available;
}

Task<bool> Ads::show(AdKind kind, std::function<void()> clicked)
{
    note("show " + std::string(enumName(kind)));
    co_await nextFrame();
    // The fields are read after the frame. Without an advertisement no click is reported either.
    if (!available) co_return false;
    if (clicks && clicked) clicked();
    co_return watched;
}

void Ads::showDebugScreen()
{
    note("show debug screen");
}

}
