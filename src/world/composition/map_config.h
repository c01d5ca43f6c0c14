#pragma once

#include "engine/core/log.h"
#include "shell/tools/prefab_dictionary.h"

namespace quarrytide {

// The pictures, sounds and templates that maps may share, by name. It lives for the whole run.
class MapConfig : public Component {
public:
    // Reads the dictionary that a template carries.
    template <class Dictionary>
    class ConfigViewer {
    public:
        using Value = typename Dictionary::Value;

        Template prefab;
        Value defaultValue{};

        void load()
        {
            if (!prefab) return;
            const auto builder = prefab.component<PrefabDictionaryBuilder<Dictionary>>();
            if (!builder) logError("Wrong dictionary type MapConfig");
            dic = builder ? builder->dictionary : Dictionary();
        }
        Value getValue(const std::string& key) const
        {
            const Value* value = dic.dictionary.get(key);
            return value ? *value : defaultValue;
        }

    private:
        Dictionary dic;
    };
    using ConfigSprite = ConfigViewer<PrefabDictionarySprite>;
    using ConfigAudioClip = ConfigViewer<PrefabDictionaryAudioClip>;
    using ConfigObject = ConfigViewer<PrefabDictionarySceneObject>;
    using ConfigSkeletalAnimation = ConfigViewer<PrefabDictionarySkeletalFile>;

    ConfigSprite tasks;
    ConfigAudioClip clickSounds;
    ConfigObject particleSystems;
    ConfigSprite mapSprites;
    ConfigSkeletalAnimation mapAnimations;
    ConfigSprite animalSprites;
    Own<PrefabDictionarySceneObject> heroes, objectsPrefab; // where none is set, MapConfig_Heroes stands in

    static Ref<MapConfig> Instance();
    static void layOut(Ref<SceneObject> root);
    static void layOutHolder(Ref<SceneObject> root); // the packaged template that loading begins with

    void init(); // only the first call counts
    void created() override;

private:
    bool inited = false;
};

class MapConfig_Heroes : public Component {
public:
    Own<PrefabDictionarySceneObject> heroes = make<PrefabDictionarySceneObject>();
    Own<PrefabDictionarySceneObject> objectsPrefab = make<PrefabDictionarySceneObject>();
};

}
