/*
 * Finds out by trial whether the persistent folder can be used and which file names it takes. The
 * result is held for the run, and both accessors answer from it.
 */
#include "data/storage/persistant_path.h"

#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/random.h"
#include "engine/files/files.h"

namespace quarrytide {

namespace {
struct FolderSearch {
    std::optional<std::string> _persistantFolder;
    bool allowsEqualSign = false;
};

bool isWritable(const std::string& folder)
{
    logInfo("[Persistant Path] check directory: " + folder);
    const std::string probe = folder + "/Veltro.u";
    // The random number keeps a probe file left by an earlier run from passing for this one's.
    const std::string text = "test" + std::to_string(RandomSequence::seededByClock().belowOne());
    if (folder.empty() || !Files::exists(folder) || !Files::write(probe, text) || Files::read(probe) != text)
        return false;
    logInfo("[Persistant Path] directory writable: " + folder);
    return true;
}

PerRun<FolderSearch> search{[] {
    FolderSearch found;
    const std::string folder = Files::persistentFolder();
    if (isWritable(folder)) {
        found._persistantFolder = folder;
        // A probe from an earlier run is proof enough. Otherwise a successful write doesn't
        // suffice: the file must also be found under this exact name.
        const std::string probe = folder + "/Veltro=";
        found.allowsEqualSign = Files::exists(probe) || (Files::write(probe, "1") && Files::exists(probe));
    }
    logInfo("Persistant folder=" + found._persistantFolder.value_or(""));
    logInfo("Default folder=" + folder);
    return found;
}};
}

std::optional<std::string> PersistantPath::persistantFolder()
{
    return search->_persistantFolder;
}
bool PersistantPath::isAllowedEqualSign()
{
    return search->allowsEqualSign;
}

}
