/*
 * Describes the tutorials' messages in one table and makes a template for each tutorial in it.
 * addStorages registers the templates and notes their names under the tutorial ids. When a
 * template is laid out, its root gets a TutorialMessagesStorage and one hidden TutorialGirl for
 * each message, listed with its step id. A new message therefore needs a new row and no new code,
 * unless it uses a new phrase.
 */
#include "data/translations/translation.h"
#include "engine/scene/scene_object.h"
#include "shell/text/ui_rich_label.h"
#include "tutorials/messages/tutorial_merge_text_translation.h"
#include "tutorials/messages/tutorial_messages_storage.h"
#include "tutorials/widgets/tutorial_girl.h"
#include "tutorials/widgets/tutorial_prefabs.h"
#include "world/art/heroes/hero_portraits.h"

#include <variant>

namespace quarrytide {

namespace {
using enum MergePhrase;
using enum TutorialGirl::Controls;
using enum TutorialGirl::Position;

// One message of a tutorial. Step ids differ within a tutorial but may repeat across tutorials, as
// LevelForAreas does.
struct MessageRow {
    const char* stepId;
    // The type that a row puts here decides how addMessage fills the label: a MergePhrase goes
    // through a component that looks the phrase up, while a TranslationKey is translated directly.
    std::variant<MergePhrase, TranslationKey> text;
    // A row that ends after its text, such as BuildNow in FirstLaunch, has no button and stands at
    // the bottom. The fields are filled in order, so a row that sets only the position must still
    // write None before it.
    TutorialGirl::Controls controls = None;
    TutorialGirl::Position position = Bottom; // Choose it so that the message doesn't cover what it speaks of.
};

// All messages of one tutorial. The id has to be spelled as TutorialManager registers it, since
// the template's name is stored under it.
struct StorageRow {
    const char* tutorialId;
    std::vector<MessageRow> messages;
    // One speaker serves the whole tutorial. It comes after the messages, so the rows for the
    // second world add HawaiianGirl at their end and the others keep the Mayor.
    HeroType speaker = HeroType::Mayor;
};

// clang-format off
const TranslationKey levelForAreas =
    _("Reach a <#ffc4f2><size=115%>new level <size=100%><#ffffff>to open new areas of the island!");
// Three tutorials share this text and the one above, so a new wording changes all three. Both
// stand before the table because its rows copy them, and variables at namespace scope in one file
// are initialised in the order in which they are written.
const TranslationKey experienceSources =
    _("<#ffc4f2><size=115%>Merge<size=100%><#ffffff>, build and clear the land to earn <#ffc4f2><size=115%>experience!");

// The messages of a tutorial keep the order in which they are written here. An empty list, as for
// Animal-Factory, still yields a template with a storage, but one without steps. A tutorial that
// has no row, such as Currency, gets no template from this table.
const StorageRow messageStorages[] = {
    {"FirstLaunch", {
        {"Initial", FirstTopHatMergePopupTutorial, None, Top},
        {"ItsMeMayor", _("Well merged! It's me, the <#ffc4f2><size=115%>Mayor!"), ContinueButton, Top},
        {"Tier0", WheatProgress1, None, Top},
        {"Tier1", WheatProgress2, None, Top},
        {"Tier2", WheatProgress3, None, Top},
        {"BuildNow", Step5},
    }},
    {"Orders", {
        {"StartOrder", _("<#ffc4f2><size=115%>Make <size=100%><#ffffff>my order with the wheat that you have collected!"), None, Strip},
        {"CollectReward", _("Thank you! Now <#ffc4f2><size=115%>collect <size=100%><#ffffff>your reward."), None, Strip},
    }},
    {"Extra-island", {
        {"CheckOutExtraIsland", _("Running out of room? <#ffc4f2><size=115%>Tap the island <size=100%><#ffffff>to take a look!")},
    }},
    {"PopulationTutorial", {
        {"OnPopulationClick",
            _("<#ffc4f2><size=115%>Inhabitants <size=100%><#ffffff>lift the fog. Serve the heroes' orders and collect their vehicles to get more!"),
            ContinueButton, Middle},
    }},
    {"FirstLaunchSecondWorld", {
        {"CollectCocktail", _("<#ffc4f2><size=115%>Collect the cocktail<size=100%><#ffffff>, and our first guests will come!")},
        {"OpenZone", _("Our guests are here. Let's <#ffc4f2><size=115%>lift the fog!")},
    }, HeroType::HawaiianGirl},
    {"Merge-x5", {
        {"Initial", MergeWoodToGetPlank, None, Top},
        {"GeneralInfo", SuperMerge2, ContinueButton, Top},
    }},
    {"Super-tape", {
        {"MergeTape", CrownToCrown, None, Top},
        {"MergeWithTape", CrownToDiamonds, None, Top},
    }},
    {"Hero-items", {
        {"FirstHeroItem",
            _("Merge the doctor's things to bring a <#ffc4f2><size=115%>new hero <size=100%><#ffffff>to town!"),
            ContinueButton},
    }},
    {"Free-Chest", {
        {"ClickMarket", FreeChestInMarket},
    }},
    {"Free-energy", {
        {"Ready", FreeEnergy},
    }},
    {"Workers", {
        {"WorkersInfo",
            _("All your <#ffc4f2><size=115%>workers <size=100%><#ffffff>are busy. Hire one more!"),
            ContinueButton, Middle},
    }},
    {"Object-Delivery", {
        {"ClickToCollect",
            _("<#ffc4f2><size=115%>Tap the parcel <size=100%><#ffffff>to unpack it. Each item needs a free cell."),
            ContinueButton},
    }},
    {"DailyObjectives", {
        {"ShowPopUp", DailyObjectives2, ContinueButton, Middle},
        {"ShowButton", DailyObjectives, None, Middle},
    }},
    {"NewWorld", {
        {"ClickWorldSelector",
            _("Out of energy? <#ffc4f2><size=115%>Another island <size=100%><#ffffff>has energy of its own. Let's go!"),
            None, Middle},
    }},
    {"RoyalBundleTutorial", {
        {"OpenOnMarket", _("In a <#ffc4f2><size=115%>Royal Bundle <size=100%><#ffffff>you choose the chests yourself!"), None, Strip},
        {"OpenChoosePopUp", _("Let's <#ffc4f2><size=115%>choose <size=100%><#ffffff>what goes into it."), None, Strip},
        {"SelectFirstChest", _("Tap the <#ffc4f2><size=115%>first chest."), None, Strip},
        {"SelectSecondChest", _("Now pick <#ffc4f2><size=115%>any chest <size=100%><#ffffff>for the second slot."), None, Strip},
        {"ShowBuildedBundle", _("Your <#ffc4f2><size=115%>bundle <size=100%><#ffffff>is ready! You can buy it, or change its chests."),
            ContinueButton, Strip},
    }},
    {"BonusWorker", {
        {"MergeWorker", MergeWrenchToGetWorker, None, Top},
        {"UseWorker", DragWorker, None, Top},
        {"FirstBonusWorkerItem", BonusWorker2, ContinueButton},
        {"SeeWorkerTime", WorkerTime},
    }},
    {"CommunityBuilding", {
        {"ShowInfoPopUp", CommunityBuilding, ContinueButton},
    }},
    {"Animal-Factory", {}},
    {"OnExperienceClickTutorial", {
        {"LevelForAreas", levelForAreas, ContinueButton, Middle},
        {"ExperienceSources", experienceSources, ContinueButton, Middle},
    }},
    {"OnExperienceClickTutorialSecond", {
        {"LevelForAreas", levelForAreas, ContinueButton, Middle},
        {"ExperienceSources", experienceSources, ContinueButton, Middle},
    }, HeroType::HawaiianGirl},
    {"PopulationTutorialSecond", {
        {"OnPopulationClick", _("<#ffc4f2><size=115%>Guests <size=100%><#ffffff>lift the fog. Serve the heroes' orders and collect their cocktails to get more!"), ContinueButton, Middle},
    }, HeroType::HawaiianGirl},
    {"MergeTask", {
        {"MergeTaskGeneral", _("<#ffc4f2><size=115%>Merge <size=100%><#ffffff>three equal items into a better one. Keep merging to complete this task!"), ContinueButton, Middle},
    }},
    {"RemovingItem", {
        {"OnRemovingClick", _("<#ffc4f2><size=115%>Drag the remove tool <size=100%><#ffffff>onto an item to throw that item away."), ContinueButton, Middle},
    }},

    // The retired tutorials.
    {"Bakery-Factory", {
        {"BakeryFactoryInfo", _("The <#ffc4f2><size=115%>bakery <size=100%><#ffffff>is ready. Come back often for fresh goods!"), ContinueButton},
    }},
    {"Factory-building", {
        {"CheckoutPlatform", _("Look, this is the place for our <#ffc4f2><size=115%>bakery!"), ContinueButton},
        {"BuildingInfo", _("<#ffc4f2><size=115%>Build it<size=100%><#ffffff>, and it will make goods for the town."), ContinueButton},
    }},
    {"ExperienceTutorial", {
        {"LevelForAreas", levelForAreas, ContinueButton, Middle},
        {"ExperienceSources", experienceSources, ContinueButton, Middle},
    }},
    {"Unknown-recipe", {
        {"UpgradeFactories", _("<#ffc4f2><size=115%>Upgrade your factories <size=100%><#ffffff>to learn new recipes!"), ContinueButton, Middle},
    }},
    {"How-To-Play", {
        {"ClickOnField", _("<#ffc4f2><size=115%>Tap the field <size=100%><#ffffff>to cut the wheat!"), None, Top},
        {"HarvestCrops", _("<#ffc4f2><size=115%>Tap the wheat <size=100%><#ffffff>to collect it!"), None, Top},
        {"HeroesNeed", _("Heroes need your harvest. <#ffc4f2><size=115%>Tap the Mayor!"), None, Top},
        {"StartOrder", _("<#ffc4f2><size=115%>Make <size=100%><#ffffff>my order with the wheat that you have collected!"), None, Strip},
        {"CollectReward", _("Thank you! Now <#ffc4f2><size=115%>collect <size=100%><#ffffff>your reward."), None, Strip},
        {"WowHouse", Step5, None, Top},
        {"BuildNow", Step5, None, Top},
        {"ClearTheClouds", _("Let's <#ffc4f2><size=115%>lift the fog!"), None, Top},
        {"ZoneWasCleared", _("The fog is gone, and we have <#ffc4f2><size=115%>new land!"), ContinueButton, Top},
        {"FirstSourceStrike", _("<#ffc4f2><size=115%>Tap the tree <size=100%><#ffffff>to cut it."), None, Top},
        {"SourceHelp", _("Trees give <#ffc4f2><size=115%>wood <size=100%><#ffffff>for our buildings."), ContinueButton, Top},
        {"CollectSourcePieces", _("<#ffc4f2><size=115%>Tap the tree <size=100%><#ffffff>to collect its wood."), None, Top},
        {"Merge5Initial", MergeWoodToGetPlank, None, Top},
        {"Merge5Wow", SuperMerge1, ContinueButton, Top},
        {"Merge5General", SuperMerge2, ContinueButton, Top},
        {"DestroyThisSource", _("<#ffc4f2><size=115%>Tap the tree <size=100%><#ffffff>to cut it."), None, Top},
        {"OpenChest", _("<#ffc4f2><size=115%>Tap the chest <size=100%><#ffffff>to open it!"), None, Top},
    }},
};
// clang-format on

Ref<TutorialGirl> addMessage(const Ref<SceneObject>& root, const MessageRow& row, HeroType speaker)
{
    const auto message = TutorialGirl::addTo(root, HeroPortraits::face(speaker), row.controls, row.position);
    // get_if gives null when the row holds a TranslationKey, so the std::get in the other branch
    // can't throw.
    if (const auto* phrase = std::get_if<MergePhrase>(&row.text)) {
        const auto translation = message->label->object()->addComponent<TutorialMergeTextTranslation>();
        // The component's initLabel uses both fields, so they must be in place by the time
        // created() calls it.
        translation->label = message->label;
        translation->mergePhraseTextValue = *phrase;
    } else {
        // This text is translated while the template is laid out, whereas a phrase waits for its
        // component.
        message->label->text = Translation::_(std::get<TranslationKey>(row.text));
    }
    // Naming the object after its step shows in the scene tree which message it is.
    message->object()->setName(row.stepId);
    // Messages start hidden. Otherwise all those of a tutorial would appear together as soon as
    // their root does.
    message->object()->setActive(false);
    return message;
}

// Builds the content of one template under its root. For Merge-x5 the storage ends up with two
// steps: Initial, at the top and without a button, and then GeneralInfo, at the top with a
// "Continue" button.
void layOutStorage(const Ref<SceneObject>& root, const StorageRow& row)
{
    const auto storage = root->addComponent<TutorialMessagesStorage>();
    for (const MessageRow& message : row.messages)
        storage->steps.push_back({message.stepId, addMessage(root, message, row.speaker)});
}
}

void TutorialPrefabs::addStorages()
{
    // The row must be a reference into the table. A copy made for each turn of the loop would be
    // gone when the builder below uses it.
    for (const StorageRow& row : messageStorages) {
        // Free-Chest, for example, becomes TutorialMessages_Free-Chest.
        const std::string name = std::string("TutorialMessages_") + row.tutorialId;
        // The builder keeps a reference to its row and may run after this method has returned.
        // That works because the table lives as long as the program.
        Template::add(name, [&row](Ref<SceneObject> root) { layOutStorage(root, row); });
        // Leads from the tutorial's id to its template, so the name must be the one that was
        // registered just above.
        tutorialStorages.set(row.tutorialId, name);
    }
}

}
