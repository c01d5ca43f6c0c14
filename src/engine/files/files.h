#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace quarrytide {

// Whole files, by path. Nothing here throws: what can't be done is logged and answered with none or false.
class Files {
public:
    static std::optional<std::string> read(const std::string& path); // none when there is no such file
    // Replaces the file as a whole: whoever reads it, also after a crash, finds the old content or the new one.
    static bool write(const std::string& path, std::string_view content);
    static bool exists(const std::string& path); // a file or a folder
    static bool remove(const std::string& path);
    static bool createFolder(const std::string& path); // with its parents; true also when it is there already
    static void keepPrivate(const std::string& path); // Takes all rights from the machine's other users.
    // The names of the folder's own files that end so, in alphabetical order.
    static std::vector<std::string> list(const std::string& folder, std::string_view ending);

    // The folder where this run keeps its files. It is chosen once, before anything is read from it; without one,
    // nothing outlives the run. False when it can't be written or another running game uses it.
    static bool usePersistentFolder(const std::string& path);
    static bool isInUse(const std::string& path); // by another running game
    static const std::string& persistentFolder(); // empty without one
    static std::string playersFolder(); // the usual place on this machine
};

}
