#include "kit/shared_pictures.h"

#include "engine/files/files.h"

#include <fmt/ranges.h>
#include <openssl/sha.h>

#include <array>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <span>
#include <unistd.h>

namespace quarrytide {

namespace {
std::string hashOf(const std::string& recipe)
{
    std::array<unsigned char, SHA256_DIGEST_LENGTH> hash;
    SHA256(reinterpret_cast<const unsigned char*>(recipe.data()), recipe.size(), hash.data());
    return fmt::format("{:02x}", fmt::join(hash, ""));
}

// A file holds the width, the height and the pixels. They are copied into an empty picture, since under the sanitizers
// it takes long to fill one first.
std::optional<Pixels> readPicture(const std::string& path)
{
    const auto file = Files::read(path);
    if (!file || file->size() < 2 * sizeof(uint32_t)) return {};
    const std::span words(reinterpret_cast<const uint32_t*>(file->data()), file->size() / sizeof(uint32_t));
    Pixels pixels;
    pixels.width = static_cast<int>(words[0]), pixels.height = static_cast<int>(words[1]);
    pixels.data.assign(words.begin() + 2, words.end());
    if (pixels.data.size() != static_cast<size_t>(pixels.width) * static_cast<size_t>(pixels.height)) return {};
    return pixels;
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
