#pragma once

#include <condition_variable>
#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <variant>
#include <vector>

namespace quarrytide {

using Preference = std::variant<int32_t, float, std::string>;
// A value may hold a whole board, so the main thread and the file's thread share it.
using SharedPreference = std::shared_ptr<const Preference>;
using PreferenceMap = std::map<std::string, SharedPreference, std::less<>>;

// The preferences on the disk. Reading happens once, at the beginning; a thread of its own writes each change out soon
// after it was made. A file that can't be read is put aside under another name.
class PreferencesFile {
public:
    explicit PreferencesFile(std::string path);
    ~PreferencesFile(); // writes what is left
    PreferencesFile(const PreferencesFile&) = delete;
    PreferencesFile& operator=(const PreferencesFile&) = delete;

    const PreferenceMap& atStart() const { return stored; } // before the first change
    void change(std::string key, SharedPreference value); // none removes the key
    bool write(); // now, from any thread; true when nothing unwritten remains

private:
    struct Change {
        std::string key;
        SharedPreference value;
    };
    void writeChanges();

    const std::string path;
    std::mutex writing; // whoever holds it owns the file and the values in it
    PreferenceMap stored;
    bool failed = false;

    std::mutex lock;
    std::condition_variable changed;
    std::vector<Change> changes; // not yet among the stored values
    bool stopping = false;
    std::thread writer;
};

}
