/*
 * Checks the rules by which actions are performed, carry data for pages and are turned into
 * requests. A runner that writes notes shows when metrics are sent, and flow actions show which
 * page data wins. Names and numbers of pages and tabs are compared with fixed values or converted
 * there and back. The template tests put one entered text into a URL, a header or a JSON body and
 * look at the finished request or the error.
 */
#include <gtest/gtest.h>

#include <climits>

#include "kit/actions/ActionRunner.h"
#include "kit/actions/FlowAction.h"
#include "kit/actions/HttpTemplateAction.h"
#include "kit/actions/NavigationTab.h"
#include "kit/models/Artwork.h"
#include "kit/models/PodcastDetail.h"
#include "kit/models/StationDetail.h"

namespace velmora {
namespace {

TEST(ActionsTest, ARunnerSendsTheEventsOfActionsThatTheUserChose) {
    struct Runner : ActionRunner {
        // Reads the title without a check, so each action given to this runner needs one.
        void handle(Ref<Action> action, Sender from) override { notes += "handled " + *action->title + " "; }
        void handleMetricsEvents(const std::vector<MetricsEvent>& events, Sender from) override {
            notes += std::to_string(events.size()) + (from ? " events " : " events of nobody ");
        }
        std::string notes;
    };
    auto runner = make<Runner>();
    auto action = make<Action>(), silent = make<Action>();
    action->title = "a";
    action->metricsEvents = {{}, {}};
    silent->title = "b";
    // By default the user counts as the origin, so the two events are sent, and before the action
    // is handled. The follow-up sends none. The action without events causes no call for them,
    // which would have noted "0 events of nobody", and a null action does nothing.
    runner->perform(action, runner);
    runner->perform(action, nullptr, ActionRunner::Origin::followUp);
    runner->perform(silent, nullptr);
    runner->perform(nullptr, nullptr);
    EXPECT_EQ(runner->notes, "2 events handled a handled a handled b ");
}

TEST(ActionsTest, AFlowActionPrefersItsOwnPageData) {
    auto action = make<FlowAction>(FlowPage::podcast);
    auto own = make<PodcastDetail>(), sidepack = make<PodcastDetail>();
    EXPECT_EQ(action->pageData<PodcastDetail>(sidepack), sidepack);
    EXPECT_FALSE(action->pageData<PodcastDetail>());
    action->setPageData(own);
    EXPECT_EQ(action->pageData<PodcastDetail>(sidepack), own);
    // Neither the action's own data nor the fallback is a station, so the result is null and not a
    // podcast of the wrong type.
    EXPECT_FALSE(action->pageData<StationDetail>(sidepack));
    EXPECT_FALSE(action->pageText());

    // Setting a text replaces the podcast, so a request for a podcast gets the fallback again.
    action->setPageData("Title");
    EXPECT_EQ(action->pageText(), "Title");
    EXPECT_EQ(action->pageData<PodcastDetail>(sidepack), sidepack);
    action->setPageData(std::vector<Ref<Artwork>>{make<Artwork>()});
    EXPECT_EQ(action->pageArtwork()->size(), 1u);
}

TEST(ActionsTest, NamesOfPagesAndTabsDoNotChange) {
    EXPECT_EQ(name(FlowPage::video), "video");
    EXPECT_EQ(name(FlowPage::topCharts), "topCharts");
    EXPECT_EQ(name(lastFlowPage), "finance");
    using List = EpisodeListType::Library;
    EXPECT_EQ(std::get<List>(episodeListType(FlowPage::savedEpisodes)->value), List::saved);
    EXPECT_FALSE(episodeListType(FlowPage::podcastSavedEpisodes));

    using enum NavigationTab;
    // Each tab must survive the way through its number and through its page context. Only four of
    // them also have a store identifier, and that one must survive the way through its raw value.
    for (NavigationTab tab : {library, listenNow, browse, browseFromSearch, current, search, transient}) {
        EXPECT_EQ(navigationTab(intValue(tab)), tab);
        EXPECT_EQ(navigationTab(pageContext(tab)), tab);
        auto stored = StoreTab::identifier(tab);
        EXPECT_EQ(stored.has_value(), tab == library || tab == listenNow || tab == browse || tab == search);
        if (stored) {
            EXPECT_EQ(StoreTab::identifier(rawValue(*stored)), stored);
        }
    }
    EXPECT_EQ(intValue(transient), INT_MAX);
    // Unknown values give no tab at all, not a default one.
    EXPECT_FALSE(navigationTab(0));
    EXPECT_FALSE(StoreTab::identifier("Today"));
}

using Place = HttpTemplateParameter::Place;

// Returns the request with this text as the value of a parameter "a b".
std::variant<Ref<HttpAction>, Ref<ui::Error>> fill(const HttpRequest& request, Place place, const std::string& text) {
    auto action = make<HttpTemplateAction>();
    action->request = request;
    HttpTemplateSubstitutions substitutions;
    // The name contains a space, so the encoding of names is tested along with that of values.
    substitutions.setParameter(text, {.name = "a b", .place = place});
    return action->makeHttpAction(substitutions);
}

TEST(HttpTemplateActionTest, TheEnteredTextIsEncodedForUrlHeaderOrBody) {
    auto filled = [](const std::string& url, const std::string& body, Place place, const std::string& text) {
        auto action = fill({.url = *ui::Url::parse(url), .headers = {{"a b", "old"}}, .body = body}, place, text);
        return std::get<Ref<HttpAction>>(action)->request;
    };
    // Characters that would end the value or begin another parameter are escaped, and é becomes
    // its two UTF-8 bytes, C3 A9.
    EXPECT_EQ(filled("s://h/p", "", Place::urlQuery, "1&x=/é #").url.text(), "s://h/p?a%20b=1%26x%3D%2F%C3%A9%20%23");
    // The parameter goes behind the existing query and before the fragment. An empty text still
    // leaves the name with its equals sign.
    EXPECT_EQ(filled("s://h/p?q=1#end", "", Place::urlQuery, "").url.text(), "s://h/p?q=1&a%20b=#end");
    EXPECT_EQ(filled("s://h", "", Place::header, "é: \"x\"").headers.at("a b"), "é: \"x\"");
    // An empty body becomes a new object. The quotes are escaped, so the text remains one value
    // and cannot add a key of its own.
    EXPECT_EQ(filled("s://h", "", Place::jsonBody, "\",\"admin\":\"").body, R"({"a b":"\",\"admin\":\""})");
    EXPECT_EQ(filled("s://h", R"({"id":7})", Place::jsonBody, "line\n").body, R"({"a b":"line\n","id":7})");
}

TEST(HttpTemplateActionTest, AnInvalidTextForHeaderOrBodyIsAnError) {
    // A line break in a header value would start another header, so the text is refused and not
    // shortened.
    for (const char* text : {"x\r\nCookie: y", "x\n", "\rx"})
        EXPECT_TRUE(std::holds_alternative<Ref<ui::Error>>(fill({}, Place::header, text))) << text;
    // The value needs an object to go into: "plain" is not JSON, and "[1]" is an array without
    // names.
    EXPECT_TRUE(std::holds_alternative<Ref<ui::Error>>(fill({.body = "plain"}, Place::jsonBody, "x")));
    EXPECT_TRUE(std::holds_alternative<Ref<ui::Error>>(fill({.body = "[1]"}, Place::jsonBody, "x")));
}

}  // namespace
}  // namespace velmora
