#pragma once

#include "data/storage/authentication_id_storage.h"

namespace quarrytide {

// Keeps each value in a small file of its own, so that it outlasts a damaged or deleted preferences file. A checksum
// follows the value; a file that doesn't match it reads as empty.
class FileProvider : public IPersistentStorageProvider {
public:
    explicit FileProvider(std::string folder);

    std::string getValue(const std::string& key) override;
    bool setValue(const std::string& key, const std::string& value) override;

private:
    std::string pathOf(const std::string& key) const;
    std::string folder;
};

}
