/*
 * Reads, replaces, lists and deletes files through POSIX calls and std::filesystem, and holds the
 * folder that belongs to this run. read() and write() log their failures and answer none or false.
 * write() fills a second file beside the first and renames it, so a reader never meets half of the
 * content. usePersistentFolder() takes a lock whose descriptor stays open together with the
 * folder's path, and isInUse() tests that same lock.
 */
#include "engine/files/files.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fmt/format.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace quarrytide {

namespace {
namespace fs = std::filesystem;

class OpenFile {
public:
    OpenFile() = default;
    // O_CLOEXEC keeps programs started from here from inheriting the descriptor, and with it a
    // lock. 0600 leaves new files to their owner.
    OpenFile(const std::string& path, int flags)
        : number(::open(path.c_str(), flags | O_CLOEXEC, 0600))
    {
    }
    OpenFile(OpenFile&& other) noexcept
        : number(std::exchange(other.number, -1))
    {
    }
    OpenFile& operator=(OpenFile&& other) noexcept
    {
        std::swap(number, other.number);
        return *this;
    }
    ~OpenFile() { close(); }
    // Closing can still report a failed write, so Files::write() checks it; the exchange keeps the
    // destructor from closing twice.
    bool close() { return number < 0 || ::close(std::exchange(number, -1)) == 0; }
    explicit operator bool() const { return number >= 0; }

    bool write(std::string_view content) const
    {
        while (!content.empty()) {
            const ssize_t count = ::write(number, content.data(), content.size());
            // After an interruption count is -1, nothing is removed, and the loop tries again. A
            // partial write of 4096 out of 10000 bytes leaves 5904 for the next round.
            if (count < 0 && errno != EINTR) return false;
            content.remove_prefix(static_cast<size_t>(std::max<ssize_t>(count, 0)));
        }
        return true;
    }
    bool sync() const { return fsync(number) == 0; }
    bool lock() const { return flock(number, LOCK_EX | LOCK_NB) == 0; }

private:
    int number = -1;
};

struct PersistentFolder {
    std::string path;
    OpenFile lock;
};
PerRun<PersistentFolder> persistent;

// Call it before anything else can change errno. It returns false so that callers can return it
// directly.
bool report(const char* what, const std::string& path)
{
    logError(fmt::format("{} {}: {}", what, path, std::strerror(errno)));
    return false;
}
}

std::optional<std::string> Files::read(const std::string& path)
{
    struct Closer {
        void operator()(FILE* file) const { std::fclose(file); }
    };
    const std::unique_ptr<FILE, Closer> file(std::fopen(path.c_str(), "rbe"));
    if (!file) {
        if (errno != ENOENT) report("Can't open", path);
        return std::nullopt;
    }
    std::string content;
    struct stat known{};
    // Only a hint: the loop reads to the end even if the file has another size by then.
    if (fstat(fileno(file.get()), &known) == 0) content.reserve(static_cast<size_t>(known.st_size));
    char part[65536];
    while (const size_t count = std::fread(part, 1, sizeof part, file.get())) content.append(part, count);
    if (!std::ferror(file.get())) return content;
    report("Can't read", path);
    return std::nullopt;
}

bool Files::write(const std::string& path, std::string_view content)
{
    const std::string fresh = path + ".new";
    OpenFile file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
    // The order matters: without the sync before the rename, the name could lead to incomplete
    // content after a crash.
    if (!file || !file.write(content) || !file.sync() || !file.close()
        || std::rename(fresh.c_str(), path.c_str()) != 0) {
        report("Can't write", path);
        ::unlink(fresh.c_str());
        return false;
    }
    // The new name itself is on the disk only when the folder is.
    const OpenFile folder((fs::path(path).parent_path() / ".").string(), O_RDONLY | O_DIRECTORY);
    // A path without a folder, such as "save", opens "." here. False may also mean that the new
    // file is in place but could be lost in a crash.
    return (folder && folder.sync()) || report("Can't write the folder of", path);
}

bool Files::exists(const std::string& path)
{
    std::error_code error;
    return fs::exists(path, error);
}

bool Files::remove(const std::string& path)
{
    return ::unlink(path.c_str()) == 0 || errno == ENOENT || report("Can't delete", path);
}

bool Files::createFolder(const std::string& path)
{
    std::error_code error;
    fs::create_directories(path, error);
    if (!error && fs::is_directory(path, error)) return true;
    logError(fmt::format("Can't create the folder {}: {}", path, error.message()));
    return false;
}

void Files::keepPrivate(const std::string& path)
{
    std::error_code error;
    fs::permissions(path, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, error);
    if (error && exists(path)) logWarning(fmt::format("Other users may read {}: {}", path, error.message()));
}

std::vector<std::string> Files::list(const std::string& folder, std::string_view ending)
{
    std::vector<std::string> names;
    std::error_code error;
    // A folder that can't be opened gives an empty list.
    for (const auto& entry : fs::directory_iterator(folder, error))
        if (entry.is_regular_file(error) && entry.path().native().ends_with(ending))
            names.push_back(entry.path().filename().string());
    std::sort(names.begin(), names.end());
    return names;
}

bool Files::usePersistentFolder(const std::string& path)
{
    if (!createFolder(path)) return false;
    OpenFile lock(path + "/.in-use", O_RDWR | O_CREAT);
    if (!lock) return report("Can't write to", path);
    // The lock counts, not the file, which stays behind; the system releases the lock when the
    // game ends, even in a crash.
    if (!lock.lock()) {
        logError(fmt::format("Another running game keeps its data in {}", path));
        return false;
    }
    *persistent = {path, std::move(lock)};
    return true;
}

bool Files::isInUse(const std::string& path)
{
    const OpenFile lock(path + "/.in-use", O_RDWR);
    // Without the file nobody holds the folder. A lock gained by this test is released on return.
    return lock && !lock.lock();
}

const std::string& Files::persistentFolder()
{
    return persistent->path;
}

std::string Files::playersFolder()
{
    const char* data = std::getenv("XDG_DATA_HOME");
    // An empty or relative value is passed over.
    if (data && *data == '/') return std::string(data) + "/quarrytide";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/quarrytide";
}

}
