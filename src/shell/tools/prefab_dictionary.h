/*
 * Converts between a dictionary, which code works with, and two parallel lists, which are what
 * gets stored. beforeSerialize has to run before the lists are written and afterDeserialize once
 * they have been read, since nothing else keeps the two forms in step. The builder puts such a
 * dictionary on a scene object.
 */
#pragma once

#include "engine/audio/audio.h"
#include "engine/core/ordered_map.h"
#include "engine/draw/picture.h"
#include "engine/scene/scenes.h"
#include "engine/ui/clip.h"

#include <stdexcept>

namespace quarrytide {

// A dictionary that is kept as two lists, its keys and its values, where it is stored.
template <class K, class V>
class PrefabDictionary {
public:
    using Value = V;

    OrderedMap<K, V> dictionary;
    // The key at an index belongs to the value at the same index.
    std::vector<K> keys;
    std::vector<V> values;

    void beforeSerialize()
    {
        // Emptied first, or a second call would append the same pairs again.
        keys.clear();
        values.clear();
        for (const auto& [key, value] : dictionary) {
            keys.push_back(key);
            values.push_back(value);
        }
    }
    void afterDeserialize() // throws when the lists don't fit together
    {
        // Cleared before the checks, so lists of unequal length leave the dictionary empty. A
        // repeated key throws midway: with keys a, b, a, the pairs for a and b are already in when
        // the third is refused.
        dictionary.clear();
        if (keys.size() != values.size())
            throw std::runtime_error("there are --- keys and --- values after deserialization. Make sure that both "
                                     "key and value types are serializable.");
        for (size_t i = 0; i < keys.size(); ++i) {
            if (dictionary.contains(keys[i])) throw std::runtime_error("The same key twice in a dictionary");
            dictionary.set(keys[i], values[i]);
        }
    }
};

using PrefabDictionarySprite = PrefabDictionary<std::string, Own<Picture>>;
using PrefabDictionarySceneObject = PrefabDictionary<std::string, Template>;
using PrefabDictionaryAudioClip = PrefabDictionary<std::string, AudioClip>;
using PrefabDictionarySkeletalFile = PrefabDictionary<std::string, Own<const Clip>>;
using DictionaryStringInt = PrefabDictionary<std::string, int>;
using DictionaryStringFloat = PrefabDictionary<std::string, float>;

// Holds a dictionary on a scene object, for a layout to fill.
template <class D>
class PrefabDictionaryBuilder : public Component {
public:
    D dictionary;

    // Works only with dictionaries whose keys convert to std::string, as those of the aliases
    // below do.
    std::vector<std::string> getKeys() const
    {
        std::vector<std::string> keys;
        for (const auto& [key, value] : dictionary.dictionary) keys.push_back(key);
        return keys;
    }
};

using PrefabDictionaryBuilder_Sprite = PrefabDictionaryBuilder<PrefabDictionarySprite>;
using PrefabDictionaryBuilder_SceneObject = PrefabDictionaryBuilder<PrefabDictionarySceneObject>;
using PrefabDictionaryBuilder_AudioClip = PrefabDictionaryBuilder<PrefabDictionaryAudioClip>;
using PrefabDictionaryBuilder_SkeletalFile = PrefabDictionaryBuilder<PrefabDictionarySkeletalFile>;

// Names one entry of a dictionary of templates.
struct PrefabDictionaryPicker {
    std::string ID;
};

}
