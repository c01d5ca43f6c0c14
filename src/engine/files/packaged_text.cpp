/*
 * Finds and reads files in one folder by their names without the ending, at once or on a worker;
 * useFolder() points all of it elsewhere.
 */
#include "engine/files/packaged_text.h"

#include "engine/core/build_info.h"
#include "engine/core/main_thread.h"
#include "engine/files/files.h"

#include <filesystem>

namespace quarrytide {

namespace {
std::string& packagedFolder()
{
    static std::string path = assetsFolder();
    return path;
}

std::optional<std::string> findPackaged(const std::filesystem::path& path)
{
    std::error_code error;
    // The stem has to match: "intro" finds intro.txt. A missing folder gives none.
    for (const auto& entry : std::filesystem::directory_iterator(path.parent_path(), error))
        if (entry.path().stem() == path.filename() && entry.is_regular_file(error)) return entry.path().string();
    return std::nullopt;
}

std::optional<std::string> readPackaged(const std::filesystem::path& path)
{
    const auto file = findPackaged(path);
    return file ? Files::read(*file) : std::nullopt;
}
}

Task<std::optional<std::string>> PackagedText::load(std::string name)
{
    // The path is put together before the worker starts, so the worker never touches the folder's
    // name, which useFolder() may change.
    return onWorker([path = packagedFolder() + "/" + name] { return readPackaged(path); });
}

std::optional<std::string> PackagedText::read(const std::string& name)
{
    return readPackaged(packagedFolder() + "/" + name);
}

bool PackagedText::exists(const std::string& name)
{
    return findPackaged(packagedFolder() + "/" + name).has_value();
}

void PackagedText::useFolder(std::string path)
{
    packagedFolder() = std::move(path);
}

}
