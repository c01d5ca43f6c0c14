/*
 * Checks two lookup tables that keep their pairs in lists. One answers from a cache over a public
 * list of items, the other writes its pairs to two parallel lists and reads them back.
 */
#include "kit/game_test.h"
#include "shell/tools/inspector_storage.h"
#include "shell/tools/prefab_dictionary.h"

namespace quarrytide {

namespace {

using testing::ElementsAre;

struct AssetDictionaries : GameTest { };

TEST_F(AssetDictionaries, AStorageAnswersWithTheLastPairOfAKeyAndSeesEditsAfterAReset)
{
    InspectorStorage<std::string, int> storage{{"oak", 1}, {"oak", 2}};
    EXPECT_EQ(storage.get("oak"), 2);
    storage.set("oak", 3);
    EXPECT_EQ(storage.get("oak"), 3);
    EXPECT_EQ(storage.items.front().value, 3);

    // A push straight into the list goes past the cache, so the key stays unknown until
    // resetCache().
    storage.items.push_back({"pine", 4});
    EXPECT_FALSE(storage.hasKey("pine"));
    storage.resetCache();
    EXPECT_EQ(storage.get("pine"), 4);
}

TEST_F(AssetDictionaries, AStoredDictionaryComesBackInItsOrderUnlessItsListsDiffer)
{
    DictionaryStringInt stored, loaded;
    stored.dictionary.set("pine", 1);
    stored.dictionary.set("oak", 2);
    stored.beforeSerialize();

    loaded.keys = stored.keys;
    loaded.values = stored.values;
    loaded.afterDeserialize();
    EXPECT_EQ(loaded.dictionary.at("oak"), 2);
    loaded.beforeSerialize();
    EXPECT_THAT(loaded.keys, ElementsAre("pine", "oak"));

    // Two keys now face one value, and loading must throw rather than pair them up wrongly.
    loaded.values.pop_back();
    EXPECT_THROW(loaded.afterDeserialize(), std::runtime_error);
}

}

}
