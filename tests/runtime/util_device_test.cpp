/*
 * Checks how the game reaches other apps and addresses, how a deep link waits for its handler, and
 * how a template's copy fits into a widget. The device cases share the current SystemServices: a
 * test sets its packages or start link, calls the code, and reads what the device was asked to do
 * with takeCalls. The template case works on scene objects alone.
 */
#include "engine/device/store.h"
#include "engine/device/system_services.h"
#include "engine/ui/widget.h"
#include "kit/game_test.h"
#include "runtime/spare/deep_links.h"
#include "runtime/spare/template_utils.h"
#include "runtime/util/is_package_installed.h"

namespace quarrytide {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct OtherApps : GameTest {
    SystemServices& system = SystemServices::current();
    ApplicationPackage installed{.androidPackage = "com.pemberlo.known"};
    ApplicationPackage missing{.androidPackage = "com.pemberlo.other"};
    ApplicationPackage withAddress{.installUrl = "https://pemberlo.example", .androidPackage = "com.pemberlo.other"};

    // The packages must be in place before the first question, because the list is read once.
    void SetUp() override { system.packages = {"com.pemberlo.known"}; }
};

TEST_F(OtherApps, OpenOrLeadToTheirStore)
{
    EXPECT_TRUE(IsPackageInstalled::openPackageOrInstall(installed));
    EXPECT_TRUE(IsPackageInstalled::openPackageOrInstall(missing));
    // An install address of its own goes before the store page, although this app has a package
    // name too.
    EXPECT_TRUE(IsPackageInstalled::openPackageOrInstall(withAddress));
    // With neither a package nor an address there is nothing to open, and no fourth call appears
    // below.
    EXPECT_FALSE(IsPackageInstalled::openPackageOrInstall({}));
    EXPECT_THAT(system.takeCalls(),
        ElementsAre("launch com.pemberlo.known", "open market://details?id=com.pemberlo.other",
            "open https://pemberlo.example"));

    // The calls above have already read the list, so a package added now goes unseen.
    system.packages.emplace_back("com.pemberlo.other");
    EXPECT_FALSE(IsPackageInstalled::isPackageInstalled(missing)) << "the list is read once";
}

TEST_F(OtherApps, AreOpenedByHarmlessAddressesOnly)
{
    for (const auto* address : {"file:///etc/passwd", "javascript:alert(1)", "-version", "", "sh://x"})
        EXPECT_FALSE(IsPackageInstalled::openUrl(address)) << address;
    // A false answer is not enough: the device must not have been asked either.
    EXPECT_THAT(system.takeCalls(), IsEmpty());
}

TEST_F(OtherApps, SendLinksThatWaitUntilTheyAreHandled)
{
    system.startLink = "quarrytide://gift";
    auto& links = DeepLinks::Instance();
    EXPECT_EQ(links.deepLinkUrl.value(), "quarrytide://gift");
    system.linkOpened.Invoke("quarrytide://friend");
    // A newer link has replaced the waiting one. Handling the older must leave the newer in place,
    // so the value is cleared only when the handled link equals it.
    links.handleDeepLink("quarrytide://gift");
    EXPECT_EQ(links.deepLinkUrl.value(), "quarrytide://friend");
    links.handleDeepLink("quarrytide://friend");
    EXPECT_EQ(links.deepLinkUrl.value(), "");
}

using Templates = GameTest;

TEST_F(Templates, FillTheWidgetTheyArePlacedIn)
{
    Template::add("Row", [](Ref<SceneObject> root) { root->addComponent<Widget>(); });
    const auto area = SceneObject::create("area")->addComponent<Widget>();
    area->setSize(300, 40);
    const ChildTemplate row{area, Template("Row")};
    const auto placed = row.create<Widget>();
    // The copy takes the area's whole rectangle, 300 by 40, and becomes its child.
    EXPECT_EQ(placed->rect(), area->rect());
    EXPECT_EQ(placed->object()->parent(), area->object());
    EXPECT_TRUE(ChildTemplate::isValid(row));
    // A pair is valid only with both a widget and a registered name; each of these two lacks one.
    EXPECT_FALSE(ChildTemplate::isValid({area, Template("nowhere")}));
    EXPECT_FALSE(ChildTemplate::isValid({nullptr, Template("Row")}));
}

}
}
