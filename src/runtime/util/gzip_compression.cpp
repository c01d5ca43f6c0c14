/*
 * Packs text into gzip bytes with zlib and unpacks it again. Zip and Unzip run their steps through
 * attempt(), which turns a standard exception into a log entry and an empty result. Each step
 * starts a stream, leaves its release to a unique_ptr so that a throw frees it too, and hands over
 * the input with feed(). Packing is done in one call, unpacking in a loop with a growing buffer.
 */
#include "runtime/util/gzip_compression.h"

#include "engine/core/log.h"
#include "engine/core/text.h"

#include <limits>
#include <memory>
#include <stdexcept>

#include <zlib.h>

namespace quarrytide {

namespace {
constexpr int gzipWindow = 15 + 16; // the largest window, and the gzip wrapper alone

// zlib only reads from here, but counts in unsigned int.
void feed(z_stream& stream, std::string_view input)
{
    if (input.size() > std::numeric_limits<uInt>::max()) throw std::length_error("Too long for gzip");
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(input.data()));
    stream.avail_in = static_cast<uInt>(input.size());
}

std::string zip(std::string_view text)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("Can't start to compress");
    const std::unique_ptr<z_stream, decltype(&deflateEnd)> end(&stream, deflateEnd);
    feed(stream, text);
    // deflateBound() gives the most that this input can need, so one call with Z_FINISH has room
    // to reach the end.
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw std::runtime_error("Can't compress");
    packed.resize(stream.total_out);
    return packed;
}

std::string unzip(std::string_view bytes)
{
    z_stream stream{};
    if (inflateInit2(&stream, gzipWindow) != Z_OK) throw std::runtime_error("Can't start to unpack");
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);
    feed(stream, bytes);
    std::string text;
    for (int state = Z_OK; state != Z_STREAM_END;) {
        const size_t known = text.size();
        // For 100 packed bytes the buffer first has 464 bytes, then 992. The limit has one byte on
        // top, so that a text that is too long can be told from one that just fits.
        text.resize(std::min(std::max(bytes.size() * 4, known * 2) + 64, GzipCompression::largestText + 1));
        stream.next_out = reinterpret_cast<Bytef*>(text.data() + known);
        stream.avail_out = static_cast<uInt>(text.size() - known);
        state = inflate(&stream, Z_NO_FLUSH);
        // Drops the unused room, so that the next round continues right behind the last byte
        // written.
        text.resize(stream.total_out);
        // Input that stops early ends here too: inflate reports Z_BUF_ERROR once it can't get any
        // further.
        if (state != Z_OK && state != Z_STREAM_END) throw std::runtime_error("Not a whole gzip file");
        if (text.size() > GzipCompression::largestText) throw std::runtime_error("The packed data are too large");
    }
    return repairedUtf8(std::move(text));
}

template <class Step>
std::optional<std::string> attempt(const Step& step, std::string_view input)
{
    try {
        return step(input);
    } catch (const std::exception& error) {
        logException(error);
        return std::nullopt;
    }
}
}

std::optional<std::string> GzipCompression::Zip(std::string_view str)
{
    return attempt(zip, str);
}
std::optional<std::string> GzipCompression::Unzip(std::string_view bytes)
{
    return attempt(unzip, bytes);
}

}
