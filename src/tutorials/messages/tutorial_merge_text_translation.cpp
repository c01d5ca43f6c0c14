/*
 * Turns the phrase that a message's layout has chosen into the rich text of its label. A table
 * pairs each phrase with a translation key, and initLabel, which runs when the component is
 * created, finds the row, translates its key and writes the result into the label.
 */
#include "tutorials/messages/tutorial_merge_text_translation.h"

#include "data/translations/translation.h"
#include "shell/text/ui_rich_label.h"

#include <algorithm>

namespace quarrytide {

namespace {
// A row holds the key and not the finished text, since the translation is made at the moment the
// label is filled.
struct PhraseRow {
    MergePhrase phrase;
    // The key includes the colour and size tags and the picture names between colons, so a
    // translation has to carry them too. A highlight isn't closed but overridden: in
    // WheatProgress1 the words up to :ear_of_rice: are pink at 115%, then size 100% and white
    // bring back the normal look for the rest. A phrase that ends in a highlight needs no such
    // return.
    TranslationKey key;
};

// clang-format off
const PhraseRow mergePhrases[] = {
    {MergePhrase::FirstTopHatMergePopupTutorial,
        _("Do you want to disperse the fog and build a town? <#ffc4f2><size=115%>Drag and drop<size=100%><#ffffff> one :tophat: over others two to <size=115%><#ffc4f2>Merge!")},
    {MergePhrase::WheatProgress1,
        _("<#ffc4f2><size=115%>Merge :ear_of_rice: <size=100%><#ffffff> to get :lemon:")},
    {MergePhrase::WheatProgress2,
        _("<#ffc4f2><size=115%>Merge :lemon: <size=100%><#ffffff> to get :bread:")},
    {MergePhrase::WheatProgress3,
        _("<#ffc4f2><size=115%>Merge :bread: <size=100%><#ffffff> to get :custard:")},
    {MergePhrase::CrownToCrown,
        _("<#ffc4f2><size=115%>Merge :crown: <size=100%><#ffffff> to get :prince:")},
    {MergePhrase::CrownToDiamonds,
        _("<#ffc4f2><size=115%>Use :prince: <size=100%><#ffffff> to merge with :gem:")},
    {MergePhrase::MergeWoodToGetPlank,
        _("<#ffc4f2><size=115%>Merge 5 :chopsticks: <size=100%><#ffffff>to get <#ffc4f2><size=115%>bonus :wood:")},
    {MergePhrase::MergeWrenchToGetWorker,
        _("<#ffc4f2><size=115%>Merge :3rd_place_medal: <size=100%><#ffffff>to get :1rd_place_medal:")},
    {MergePhrase::WorkerTime,
        _("<#ffc4f2><size=115%>Tap :1rd_place_medal: <size=100%><#ffffff>- to see the worker's available time")},
    {MergePhrase::DragWorker,
        _("Use :1rd_place_medal: to <#ffc4f2><size=115%>build :sports_medal: <size=100%><#ffffff>instantly!")},
    {MergePhrase::DailyObjectives,
        _("Get :dollar: and :crystal_ball: from <#ffc4f2><size=115%>Daily Objectives!")},
    {MergePhrase::DailyObjectives2,
        _("Complete the Daily Objectives and earn valuable <#ffc4f2><size=115%>prizes! <size=100%><#ffffff>The prizes get better and better <#ffc4f2><size=115%>every day!")},
    {MergePhrase::FreeChestInMarket,
        _("Get a <#ffc4f2><size=115%>free :toolbox: <size=100%><#ffffff>from the Market!")},
    {MergePhrase::Step5,
        _("Wow! This is a new :bus:. <#ffc4f2><size=115%>Collect it <size=100%><#ffffff>and the first inhabitants of our city will come to us!")},
    {MergePhrase::BonusWorker1,
        _("You completed the construction <#ffc4f2><size=115%>instantly")},
    {MergePhrase::BonusWorker2,
        _("<#ffc4f2><size=115%>Drag <size=100%><#ffffff>it to the construction site. An object with a short construction time will be completed by a dwarf <#ffc4f2><size=115%>Instantly<size=100%><#ffffff>, an object with a long construction time will be reduced by an <#ffc4f2><size=115%>hour")},
    {MergePhrase::CommunityBuilding,
        _("Get <#ffc4f2><size=115%>bonus <size=100%><#ffffff>valuable resources <#ffc4f2><size=115%>every day <size=100%><#ffffff>from public buildings.")},
    {MergePhrase::Discoveries,
        _("<#ffc4f2><size=115%>Click <size=100%><#ffffff>on the gift box to collect the discovery <#ffc4f2><size=115%>bonus")},
    {MergePhrase::FreeEnergy,
        _("Free <#ffc4f2><size=115%>energy<size=100%><#ffffff> ready!")},
    {MergePhrase::SuperMerge1,
        _("When you combine 5 identical items, you get a <#ffc4f2><size=115%>Bonus item!")},
    {MergePhrase::SuperMerge2,
        _("When you <#ffc4f2><size=115%>match 5 <size=100%><#ffffff>instead of <#ffc4f2><size=115%>3<size=100%><#ffffff>, you get a <#ffc4f2><size=115%>bonus.")},
};
// clang-format on
}

// Searches by phrase and not by index, so the rows may stand in a different order from the
// enumerators. A new enumerator needs a row of its own here, or its messages show no text. If two
// rows had the same phrase, the first would win.
void TutorialMergeTextTranslation::initLabel()
{
    const auto row = std::ranges::find(mergePhrases, mergePhraseTextValue, &PhraseRow::phrase);
    // The search gives the end of the table when nothing matches, and that must not be
    // dereferenced, so the test comes first.
    label->text = row == std::end(mergePhrases) ? "" : Translation::_(row->key);
}

}
