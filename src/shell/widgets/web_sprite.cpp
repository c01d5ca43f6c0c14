/*
 * Downloads pictures by address and shares them between widgets through one Pointer per address,
 * found in _cache. A widget retains the Pointer, shows the texture when it is called back, and
 * releases its hold straight away. The last release starts a wait, after which an unpinned picture
 * without holds is dropped.
 */
#include "shell/widgets/web_sprite.h"

#include "backend/client/network_request.h"
#include "engine/core/per_run.h"
#include "engine/ui/button.h"
#include "runtime/app/each_second.h"

#include <map>

namespace quarrytide {

namespace {
PerRun<std::map<std::string, Own<WebSprite::Pointer>>> _cache;
}

// ---- The shared pictures ------------------------------------------------------------------------------------------

WebSprite::Pointer::Pointer(std::string url)
    : _url(std::move(url))
{
}

void WebSprite::Pointer::retain(std::function<void()> callback)
{
    ++_refs;
    if (_texture) return callback();
    _cancel_download = false;
    _waiting_list.push_back(std::move(callback));
    // Only the first waiter starts a download; later ones just join the list. A failure lowers the
    // flag again, so the next retain makes a new attempt.
    if (!std::exchange(_is_loading, true)) forget(download());
}

Task<> WebSprite::Pointer::download()
{
    const Own<Picture> picture = co_await NetworkRequest::downloadTexture(_url);
    _is_loading = false;
    // The loop below walks a local list, so a callback that changes _waiting_list can't upset it.
    const auto waiting = std::exchange(_waiting_list, {});
    if (!picture || _cancel_download) co_return;
    _texture = picture;
    for (const auto& callback : waiting) callback();
}

void WebSprite::Pointer::release()
{
    if (_refs > 0) --_refs;
    if (_allowNoRefs || _refs > 0) return;
    EachSecond::waitSeconds(KEPT_SECONDS, [self = Ref(this)] {
        // The picture may have been retained or pinned during the wait, so both are checked again.
        if (self && self->_refs == 0 && !self->_allowNoRefs) self->cleanUp();
    });
}

void WebSprite::Pointer::cleanUp()
{
    _waiting_list.clear();
    _texture = nullptr;
    if (_is_loading) _cancel_download = true;
}

Own<WebSprite::Pointer> WebSprite::getUrlPointer(const std::string& url)
{
    Own<Pointer>& pointer = (*_cache)[url];
    if (!pointer) pointer = make<Pointer>(url);
    return pointer;
}

void WebSprite::preloadImage(const std::string& url)
{
    const Ref<Pointer> pointer = getUrlPointer(url);
    // Pinning comes first, so that the release in the callback starts no clean-up.
    pointer->putToCache();
    pointer->retain([pointer] { pointer->release(); });
}

// ---- The widget ---------------------------------------------------------------------------------------------------

void WebSprite::setSpriteUrl(const std::string& url)
{
    if (url.empty() || url == _url) return;
    _url = url;
    const Ref<Pointer> pointer = getUrlPointer(url);
    if (putInCache) pointer->putToCache();
    pointer->retain([self = Ref(this), pointer, url] {
        if (self && self->_url == url) self->show(pointer->texture());
        pointer->release();
    });
}

void WebSprite::setSprite(const Own<Picture>& sprite)
{
    // A download that is still under way then finds a different address, and its picture isn't
    // shown.
    _url.clear();
    show(sprite);
}

void WebSprite::show(const Own<Picture>& sprite)
{
    if (showSpriteAt) showSpriteAt->picture = sprite;
    if (button) button->setPicture(sprite);
}

void WebSprite::setSpriteDepth(int depth)
{
    showSpriteAt->depth = depth;
}

}
