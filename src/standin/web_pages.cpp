/*
 * Serves four small HTML pages, each in the language that its address names. addWebPages sets up
 * one route for each entry of the page table. A request that mayControl lets through has its page
 * built anew: htmlOf loads the phrases of that language, escapes them and fills the layout that
 * the pages share. No finished page is kept between requests.
 */
#include "standin/web_pages.h"

#include "data/json/json_support.h"
#include "data/translations/lazy_translation.h"
#include "engine/core/text.h"
#include "engine/files/packaged_text.h"
#include "standin/control_routes.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <httplib.h>

namespace quarrytide {

namespace {
// The name goes as it is into both the route's pattern and the links, so it has to be plain
// letters.
struct WebPage {
    std::string_view name;
    TranslationKey title;
    std::array<TranslationKey, 3> paragraphs;
};

// The order here is also the order of the links at the foot of each page.
constexpr WebPage webPages[] = {
    {"terms", _("Terms of Service"),
        {_("Quarrytide asks for no account and takes no money. Where it shows a price, nothing is charged."),
            _("Your progress is kept on this computer only. If it is lost here, nobody can bring it back."),
            _("The game comes as it is, without any guarantee. Play it as long and as often as you like.")}},
    {"privacy", _("Privacy Policy"),
        {_("Whatever the game knows about you stays on this computer. Nobody else gets it."),
            _("It keeps your progress, the name and the picture that you have chosen, your settings, and a log of what "
              "happens in the game."),
            _("All of this lies in the folder {folder}. To delete it, quit the game and delete that folder.")}},
    {"help", _("Support"),
        {_("The mayor explains the game while you play. The file README.md, which came with it, tells the rest."),
            _("There is no help desk and no community yet. Ask the people who gave you the game."),
            _("If something goes wrong, show them the file game.log in the folder {folder}. It tells what happened.")}},
    {"store", _("Quarrytide"),
        {_("An island wrapped in fog. Drag equal things together: three or more become something better."),
            _("You already have the whole game. No store sells it, so there is nothing to buy, to update or to rate."),
            _("If you like it, show it to a friend.")}},
};

// This is a fmt pattern: single braces mark fields, so the braces of the style sheet are doubled.
// The fields are filled in as they come, and text has to be escaped before.
constexpr auto layout = R"(<!doctype html>
<html lang="{language}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>{title}</title>
<style>
body {{ margin: 0; background: #8fd3ee; color: #5b3a1e; font: 1.2rem/1.6 Quicksand, sans-serif }}
main {{ max-width: 38rem; margin: 3rem auto; padding: 1rem 2.5rem 2rem; background: #fff6e0; border-radius: 1.5rem }}
h1 {{ color: #2f7fc8 }}
code {{ overflow-wrap: anywhere }}
nav {{ display: flex; flex-wrap: wrap; gap: 0.3rem 1.5rem }}
a {{ color: #2f7fc8 }}
</style>
<main>
<h1>{title}</h1>
{paragraphs}<nav>{links}</nav>
</main>
</html>
)";

// The phrases of one language. The game's own dictionary belongs to its main thread.
class Phrases {
public:
    // The two lists belong together by position: the phrase for keys[5] is phrases[5].
    explicit Phrases(const std::string& language)
        : keys(listNamed("keys"))
        , phrases(listNamed(language))
    {
    }
    std::string operator()(TranslationKey key) const
    {
        // A key that isn't found gives the place behind the last one. With 200 keys and 200
        // phrases that is 200, which fails the test below, and the untranslated text is shown.
        const auto place = static_cast<size_t>(std::ranges::find(keys, key.untranslated()) - keys.begin());
        return place < phrases.size() ? phrases[place] : key.untranslated();
    }

private:
    static std::vector<std::string> listNamed(const std::string& name)
    {
        // Without a file for the language the list stays empty, and so the page appears
        // untranslated instead of failing.
        const auto text = PackagedText::read("translations/" + name);
        return text ? JsonExtensions::readArrayString(JSONObject(*text), "values") : std::vector<std::string>();
    }
    std::vector<std::string> keys, phrases;
};

// Quotes stay as they are, so the result fits between tags but not into an attribute.
std::string escaped(std::string text)
{
    replaceAll(text, "&", "&amp;"); // First, since the others bring their own.
    replaceAll(text, "<", "&lt;");
    replaceAll(text, ">", "&gt;");
    return text;
}

std::string htmlOf(const WebPage& page, const std::string& language, const std::string& gameFolder)
{
    const Phrases phrase(language);
    std::string paragraphs, links;
    for (const TranslationKey key : page.paragraphs) {
        std::string text = escaped(phrase(key));
        // Filled in after the escaping, or the code tags would show up as text. The folder's name
        // is therefore escaped by itself.
        replaceAll(text, "{folder}", "<code>" + escaped(gameFolder) + "</code>");
        paragraphs += "<p>" + text + "</p>\n";
    }
    for (const WebPage& other : webPages)
        links += fmt::format("<a href=\"/{}/{}\">{}</a>", other.name, language, escaped(phrase(other.title)));
    // HTML wants pt-BR where the game's files and the routes say pt_BR. The links above keep the
    // underscore.
    std::string languageTag = language;
    replaceAll(languageTag, "_", "-");
    return fmt::format(layout, fmt::arg("language", languageTag), fmt::arg("title", escaped(phrase(page.title))),
        fmt::arg("paragraphs", paragraphs), fmt::arg("links", links));
}
}

void addWebPages(httplib::Server& server, const std::string& gameFolder)
{
    // The pattern takes "en" or "pt_BR" and nothing longer, so no other name reaches the
    // translations folder. The handler outlives this call: it may refer to the page, which is
    // static, but needs its own copy of the folder.
    for (const WebPage& page : webPages)
        server.Get(fmt::format("/{}/([a-z][a-z](?:_[A-Z][A-Z])?)", page.name),
            [&page, gameFolder](const httplib::Request& request, httplib::Response& response) {
                if (mayControl(request))
                    response.set_content(htmlOf(page, request.matches[1], gameFolder), "text/html; charset=utf-8");
                else
                    response.status = 403;
            });
}

}
