#pragma once

#include "data/storage/key_value.h"

#include <utility>

namespace quarrytide {

// One stored value by its key. It is read once and kept; setting it writes only when it changes.
//
//     KeyValueReaderBool musicEnabled{"music.enabled"};
//     if (musicEnabled.value()) ...
template <class T>
class KeyValueReader {
public:
    explicit KeyValueReader(std::string key)
        : key(std::move(key))
    {
    }
    virtual ~KeyValueReader() = default;

    const T& value()
    {
        if (!std::exchange(isReadMade, true)) currentValue = read(key);
        return currentValue;
    }
    void setValue(const T& newValue)
    {
        if (!shouldRewrite(value(), newValue)) return;
        currentValue = newValue;
        write(key, newValue);
    }
    void refresh() { isReadMade = false; } // Makes the next value() read the store again.

protected:
    virtual T read(const std::string& key) = 0;
    virtual void write(const std::string& key, const T& value) = 0;

private:
    static bool shouldRewrite(const T& current, const T& next) { return current != next; }

    bool isReadMade = false;
    T currentValue{};
    const std::string key;
};

// A reader made of one function for each direction.
template <class T, auto Read, auto Write>
class KeyValueReaderOf : public KeyValueReader<T> {
public:
    using KeyValueReader<T>::KeyValueReader;

protected:
    T read(const std::string& key) override { return Read(key); }
    void write(const std::string& key, const T& value) override { Write(key, value); }
};

// Developer switches stand under bare keys, without prefix and index. The developer console sets them; every build
// reads them.
struct GameTestSwitch {
    static int32_t readInt(const std::string& key);
    static void writeInt(const std::string& key, int32_t value);
    static bool readBool(const std::string& key) { return readInt(key) > 0; }
    static void writeBool(const std::string& key, bool value) { writeInt(key, value ? 1 : 0); }
    static std::string readString(const std::string& key);
    static void writeString(const std::string& key, const std::string& value);
};

struct KeyValueForms { // Adapts KeyValue's functions to the signatures that the readers below expect.
    static int32_t readInt(const std::string& key) { return KeyValue::readInt(key); }
    static int64_t readLong(const std::string& key) { return KeyValue::readLong(key); }
    static std::string readString(const std::string& key) { return KeyValue::readString(key); }
    static BackendTime readTime(const std::string& key);
    static void writeTime(const std::string& key, BackendTime time);
};

using KeyValueReaderBool = KeyValueReaderOf<bool, &KeyValue::readBool, &KeyValue::writeBool>;
using KeyValueReaderInt = KeyValueReaderOf<int32_t, &KeyValueForms::readInt, &KeyValue::writeInt>;
using KeyValueReaderLong = KeyValueReaderOf<int64_t, &KeyValueForms::readLong, &KeyValue::writeLong>;
using KeyValueReaderString = KeyValueReaderOf<std::string, &KeyValueForms::readString, &KeyValue::writeString>;
using KeyValueReaderBackendTime = KeyValueReaderOf<BackendTime, &KeyValueForms::readTime, &KeyValueForms::writeTime>;
using GameTestReaderBool = KeyValueReaderOf<bool, &GameTestSwitch::readBool, &GameTestSwitch::writeBool>;
using GameTestReaderInt = KeyValueReaderOf<int32_t, &GameTestSwitch::readInt, &GameTestSwitch::writeInt>;
using GameTestReaderString = KeyValueReaderOf<std::string, &GameTestSwitch::readString, &GameTestSwitch::writeString>;

}
