/*
 * Lists sample screens for the cards of the store's front page and for the articles behind them.
 * Cards are visited by scrolling the page to a text or to a share of its length. Articles are
 * opened by address, and their steps reach the presented article through the function article,
 * then scroll its list or switch it to card mode.
 */
#include "host/screens/Visit.h"
#include "platform/controllers/ViewController.h"
#include "quellan/today/ArticlePageViewController.h"

namespace host {

using namespace ui;

namespace {

using Act = SampleScreen::Act;

// Needs an article presented directly by the root controller, so it can only be used in steps that
// follow the opening. Another kind of page makes the cast throw std::bad_cast.
quellan::ArticlePageViewController& article(Window& window) {
    return dynamic_cast<quellan::ArticlePageViewController&>(*window.rootViewController()->presentedViewController());
}

// Scrolls to this distance from the article's top. Negative: beyond the top.
Act scrollingBy(double way) {
    return [way](Window& window) {
        ScrollView& list = article(window).collectionView();
        // The distance counts from the top, not from where the list is now. If the range goes from
        // -20 to 900, then 300 leads to 280, 1e6 is cut to 900, and -40 leads to -60, as there is
        // no lower limit.
        list.setContentOffset({0, std::min(list.offsetRange().y + way, list.offsetRange().maxY())});
    };
}

// No step turns card mode off again, so this one comes last wherever it is used.
void showCardAlone(Window& window) { article(window).setCardModeEnabled(true); }

// The name serves for both the screen and the address: "slow-water" gives "article-slow-water" and
// "article/slow-water".
SampleScreen articleOf(const std::string& name, std::vector<SampleScreen::Step> steps = {}) {
    return visit("article-" + name, {.address = "article/" + name}, std::move(steps));
}

SampleScreen todayPage(std::string name) {
    return visit(std::move(name), {.address = "today/today"},
                 {scrolledToText("video", "Yesterday"), scrolledTo("quarter", 0.25), scrolledTo("middle", 0.5),
                  scrolledTo("three-quarters", 0.75), scrolledTo("end", 1)});
}

// The cards have a different layout on the largest tablet in landscape orientation.
SampleScreen widestTodayPage() {
    // Replaces the whole list of sizes, so this screen has just the one, and needs a name other
    // than "today" to be told apart from the usual page.
    SampleScreen screen = todayPage("today-widest");
    screen.sizes = {{1366, 1024}};
    return screen;
}

}  // namespace

// The cards of the store's front page, and the articles that they open.
std::vector<SampleScreen> todayScreens() {
    return {
        inAllVariants(
            visit("editorial-cards", {{tapping("Browse")}},
                  {scrolledToText("row", "From Our Editors"), {"opened", tapping("A Studio Between the Coats")}})),
        inAllVariants(todayPage("today")),
        widestTodayPage(),
        inAllVariants(articleOf("recording-the-dark", {{"pulled-down", scrollingBy(-40)},
                                                       {"half-way", scrollingBy(300)},
                                                       {"end", scrollingBy(1e6)},
                                                       {"card-mode", showCardAlone}})),
        articleOf("wardrobe-studio", {{"half-way", scrollingBy(300)}}),
        articleOf("a-word-about-rain"),
        articleOf("slow-water"),
        inAllVariants(articleOf("small-lights", {{"half-way", scrollingBy(300)}, {"card-mode", showCardAlone}})),
        articleOf("counting-clouds"),
        articleOf("one-river"),
        articleOf("a-shell-that-turns"),
        articleOf("small-crimes"),
        articleOf("sunday-kitchen"),
    };
}

}  // namespace host
