#include "kit/shared_pictures.h"

#include <fmt/ranges.h>
#include <openssl/sha.h>

#include <array>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <tuple>
#include <unistd.h>

namespace quarrytide {

namespace {
std::string hashOf(const std::string& recipe)
{
    std::array<unsigned char, SHA256_DIGEST_LENGTH> hash;
    SHA256(reinterpret_cast<const unsigned char*>(recipe.data()), recipe.size(), hash.data());
    return fmt::format("{:02x}", fmt::join(hash, ""));
}

// A file holds the width, the height and the pixels. They are added to an empty picture, since under the sanitizers it
// takes long to fill one first.
std::optional<Pixels> readPicture(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    const auto read = [&](auto& numbers) {
        file.read(reinterpret_cast<char*>(numbers.data()), sizeof numbers);
        return static_cast<size_t>(file.gcount()) / sizeof numbers[0];
    };
    std::array<int, 2> size;
    if (read(size) != size.size()) return {};
    Pixels pixels;
    std::tie(pixels.width, pixels.height) = std::tie(size[0], size[1]);
    const size_t count = pixels.reserve();
    std::array<uint32_t, 16384> part;
    while (const size_t found = read(part)) pixels.data.insert(pixels.data.end(), part.begin(), part.begin() + found);
    return pixels.data.size() == count ? std::optional(std::move(pixels)) : std::nullopt;
}

// The picture gets its name when it is complete, so nobody reads half of one.
void writePicture(const std::string& path, const Pixels& pixels)
{
    static std::atomic<int> count = 0;
    const std::string draft = fmt::format("{}.{}.{}", path, getpid(), ++count);
    std::ofstream file(draft, std::ios::binary);
    const std::array size{pixels.width, pixels.height};
    file.write(reinterpret_cast<const char*>(size.data()), sizeof(size));
    file.write(reinterpret_cast<const char*>(pixels.data.data()), static_cast<std::streamsize>(4 * pixels.data.size()));
    file.close();
    std::error_code ignored; // The next one who wants it paints it again.
    file ? std::filesystem::rename(draft, path, ignored) : void(std::filesystem::remove(draft, ignored));
}
}

void SharedPictures::open()
{
    const char* folder = std::getenv("TEST_PICTURES");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    FinishedPictures::useKeeper(std::bind_front(&SharedPictures::get, SharedPictures(folder)));
}

SharedPictures::SharedPictures(std::string folder)
    : folder(std::move(folder))
{
}

Pixels SharedPictures::get(const std::string& recipe, const FinishedPictures::Paint& paint) const
{
    const std::string path = folder + "/" + hashOf(recipe);
    if (auto known = readPicture(path)) return std::move(*known);
    Pixels pixels = paint();
    writePicture(path, pixels);
    return pixels;
}

}
