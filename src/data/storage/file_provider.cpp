/*
 * Stores each value in a file of its own, followed by a CRC-32 that reading checks. A missing file
 * and a damaged one both read as empty, and only the damaged one is logged.
 */
#include "data/storage/file_provider.h"

#include "engine/core/log.h"
#include "engine/files/files.h"

#include <fmt/format.h>
#include <zlib.h>

namespace quarrytide {

namespace {
std::string withChecksum(const std::string& value)
{
    // "abc" is stored as "abc", a line break, "352441c2" and a line break. The tail is 10
    // characters long for every value.
    return fmt::format("{}\n{:08x}\n", value, crc32_z(0, reinterpret_cast<const Bytef*>(value.data()), value.size()));
}
}

FileProvider::FileProvider(std::string folder)
    : folder(std::move(folder))
{
}

std::string FileProvider::pathOf(const std::string& key) const
{
    return fmt::format("{}/{}.{}", folder, FallbackProvider::PREFIX, key);
}

std::string FileProvider::getValue(const std::string& key)
{
    const auto content = Files::read(pathOf(key));
    if (!content) return "";
    // Cuts the tail by length, so a value may contain line breaks itself. For content shorter than
    // the tail the subtraction wraps around and substr() takes everything; the comparison then
    // fails, because the rebuilt text is longer than the file.
    const std::string value = content->substr(0, content->size() - withChecksum("").size());
    if (withChecksum(value) == *content) return value;
    logWarning(pathOf(key) + " is damaged and counts as empty");
    return "";
}

bool FileProvider::setValue(const std::string& key, const std::string& value)
{
    return Files::write(pathOf(key), withChecksum(value));
}

}
