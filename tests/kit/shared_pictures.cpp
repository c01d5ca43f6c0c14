#include "kit/shared_pictures.h"

#include <fmt/ranges.h>
#include <openssl/sha.h>

#include <array>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace quarrytide {

namespace {
std::string hashOf(const std::string& recipe)
{
    std::array<unsigned char, SHA256_DIGEST_LENGTH> hash;
    SHA256(reinterpret_cast<const unsigned char*>(recipe.data()), recipe.size(), hash.data());
    return fmt::format("{:02x}", fmt::join(hash, ""));
}

std::optional<Pixels> readPicture(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::array<int, 2> size{};
    if (!file.read(reinterpret_cast<char*>(size.data()), sizeof(size))) return {};
    Pixels pixels(size[0], size[1]);
    file.read(reinterpret_cast<char*>(pixels.data.data()), static_cast<std::streamsize>(4 * pixels.data.size()));
    return file ? std::optional(std::move(pixels)) : std::nullopt;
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
