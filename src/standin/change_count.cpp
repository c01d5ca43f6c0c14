#include "standin/change_count.h"

#include "engine/files/files.h"

#include <fcntl.h>
#include <filesystem>
#include <fmt/format.h>
#include <unistd.h>
#include <zlib.h>

namespace quarrytide {

// The number and its checksum, always of the same length, so that one write replaces them.
static std::string lineOf(int64_t count)
{
    const std::string number = fmt::format("{:020} ", count);
    const auto sum = crc32_z(0, reinterpret_cast<const Bytef*>(number.data()), number.size());
    return number + fmt::format("{:08x}\n", sum);
}

std::optional<int64_t> ChangeCount::read() const
{
    std::error_code missing;
    if (std::filesystem::file_size(path, missing) == 0 || missing) return 0;
    const std::string line = Files::read(path).value_or("");
    const int64_t count = std::strtoll(line.c_str(), nullptr, 10);
    return line == lineOf(count) ? std::optional(count) : std::nullopt;
}

void ChangeCount::write(int64_t count) const
{
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) return;
    const std::string line = lineOf(count);
    const auto length = static_cast<ssize_t>(line.size());
    // The cut takes away what a damaged disk has left behind the line. Before the write it would fill a new file with
    // zeros, and a kill in between would count as damage.
    if (::pwrite(file, line.data(), line.size(), 0) != length || ::ftruncate(file, length) != 0) ::unlink(path.c_str());
    ::close(file);
}

}
