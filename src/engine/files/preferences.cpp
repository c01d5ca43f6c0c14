/*
 * Answers reads from a map in memory and passes each change on to a file object that writes it
 * later. The store of the run copies the file's values when it is built; from then on the map and
 * the file share immutable values through pointers, and nothing is read back. All access goes
 * through store(), which throws off the main thread, so the map needs no lock.
 */
#include "engine/files/preferences.h"

#include "engine/core/main_thread.h"
#include "engine/core/per_run.h"
#include "engine/files/files.h"
#include "engine/files/preferences_file.h"

namespace quarrytide {

namespace {
struct Store {
    PreferenceMap values;
    std::shared_ptr<PreferencesFile> file; // none without a persistent folder

    Store()
    {
        if (Files::persistentFolder().empty()) return;
        file = std::make_shared<PreferencesFile>(Files::persistentFolder() + "/preferences");
        values = file->atStart();
    }
};
PerRun<Store> storeOfThisRun;

Store& store()
{
    if (!MainThread::isCurrent()) throw std::logic_error("Preferences belong to the main thread");
    return *storeOfThisRun;
}

void change(std::string_view key, Preference value)
{
    Store& all = store();
    const auto known = all.values.find(key);
    // Setting what is already there costs no write. An integer 1 over a float 1 still counts as a
    // change, since the kinds differ.
    if (known != all.values.end() && *known->second == value) return;
    const SharedPreference shared = std::make_shared<Preference>(std::move(value));
    if (all.file) all.file->change(std::string(key), shared);
    all.values.insert_or_assign(std::string(key), shared);
}
}

template <class T>
std::optional<T> Preferences::find(std::string_view key)
{
    const auto& values = store().values;
    const auto found = values.find(key);
    // get_if gives null for another kind, so a text under this key reads as absent to a caller who
    // wants a number.
    const T* value = found == values.end() ? nullptr : std::get_if<T>(found->second.get());
    return value ? std::optional(*value) : std::nullopt;
}
template std::optional<int32_t> Preferences::find(std::string_view);
template std::optional<float> Preferences::find(std::string_view);
template std::optional<std::string> Preferences::find(std::string_view);

int32_t Preferences::integer(std::string_view key, int32_t absent)
{
    return find<int32_t>(key).value_or(absent);
}
float Preferences::number(std::string_view key, float absent)
{
    return find<float>(key).value_or(absent);
}
std::string Preferences::text(std::string_view key, std::string absent)
{
    return find<std::string>(key).value_or(std::move(absent));
}

void Preferences::set(std::string_view key, int32_t value)
{
    change(key, value);
}
void Preferences::set(std::string_view key, float value)
{
    change(key, value);
}
void Preferences::set(std::string_view key, std::string value)
{
    change(key, std::move(value));
}

void Preferences::remove(std::string_view key)
{
    Store& all = store();
    const auto found = all.values.find(key);
    if (found == all.values.end()) return;
    all.values.erase(found);
    if (all.file) all.file->change(std::string(key), nullptr);
}

bool Preferences::flush()
{
    return !store().file || store().file->write();
}

Task<bool> Preferences::written()
{
    // The capture is made here, on the thread that store() insists on. Its shared pointer keeps
    // the file object alive until the worker is done.
    return onWorker([file = store().file] { return !file || file->write(); });
}

}
