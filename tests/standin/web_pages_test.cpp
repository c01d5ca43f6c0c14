/*
 * Reads the pages that the backend serves beside the protocol, with plain GET requests. The
 * fixture replaces the usual backend by one that is told a game folder, which the privacy page
 * names. restart() goes back to the usual options, and so to a backend without that folder.
 */
#include "phone.h"

#include "backend/config/game_config.h"
#include "data/translations/translation.h"
#include "engine/core/per_run.h"
#include "kit/patient_client.h"

namespace quarrytide {

using testing::HasSubstr;
using testing::Not;

struct WebPages : StandInTest {
    WebPages()
    {
        StandIn::Options withPages = options();
        // The signs <, > and & have a meaning in HTML, so this name shows whether the page escapes
        // it.
        withPages.gameFolder = "/home/<Ann & Ben>";
        standIn.reset();
        standIn.emplace(withPages);
    }
    httplib::Result get(const std::string& path, const httplib::Headers& headers = {}) const
    {
        return PatientClient("127.0.0.1", standIn->port()).Get(path, headers);
    }
    // Cuts off as many characters as url() has, so the address has to begin with it.
    std::string pathOf(const std::string& address) const { return address.substr(standIn->url().size()); }
};

TEST_F(WebPages, AreThereForEachOfTheGamesLinks)
{
    GameConfig::useOwnBackend(standIn->url(), "key");
    Translation::Instance().init();
    for (const std::string& address : {GameConfig::TermsOfServiceUrl(), GameConfig::PrivacyPolicyUrl(),
             GameConfig::PackageId().installUrl, *GameConfig::ownPage("help")}) {
        const auto page = get(pathOf(address));
        EXPECT_EQ(page->status, 200) << address;
        EXPECT_THAT(page->body, Not(HasSubstr("{folder}"))) << address;
    }
    // The link to the terms doesn't follow the game to some other backend.
    GameConfig::useBackend("http://elsewhere");
    EXPECT_THAT(GameConfig::TermsOfServiceUrl(), Not(HasSubstr("elsewhere")));
    PerRunBase::endRun();
}

TEST_F(WebPages, SpeakTheReadersLanguageAndNameTheFolderAsItIs)
{
    const std::string page = get("/privacy/de")->body;
    EXPECT_THAT(page, HasSubstr("<html lang=\"de\">"));
    EXPECT_THAT(page, HasSubstr("bleibt auf diesem Computer"));
    EXPECT_THAT(page, HasSubstr("<code>/home/&lt;Ann &amp; Ben&gt;</code>"));
    // A language code without a text of its own gets the English one.
    EXPECT_THAT(get("/privacy/xx")->body, HasSubstr("stays on this computer"));
}

TEST_F(WebPages, AreOnlyForThisMachineAndItsOwnGame)
{
    // The connection is local, yet the Host header alone gets it refused.
    EXPECT_EQ(get("/privacy/en", {{"Host", "elsewhere.example"}})->status, 403);
    EXPECT_EQ(get("/privacy/../keys")->status, 404);
    restart();
    EXPECT_EQ(get("/privacy/en")->status, 404) << "A backend that serves several games knows no folder of theirs";
}

}
