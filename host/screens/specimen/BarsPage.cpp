/*
 * Builds the page of sample bars: navigation bars with small and large titles, two bars laid over
 * pictures, and two tab bars. Small functions set up one bar and hand it back as a plain view, and
 * barsPage() groups these views into cards. In the bars with two items, the first stands for the
 * page one came from and the last for the page on show. The code attaches no actions to the bars,
 * so they show looks rather than behavior.
 */
#include "host/screens/specimen/Artwork.h"
#include "host/screens/specimen/Specimen.h"
#include "platform/base/Bundle.h"
#include "platform/controls/NavigationBar.h"
#include "platform/controls/TabBar.h"
#include "platform/views/ImageView.h"

namespace host {

using namespace ui;

namespace {

Ref<NavigationItem> item(const std::string& title) { return make<NavigationItem>(title); }

Ref<View> smallBar() {
    auto bar = make<NavigationBar>();
    auto page = item("Night Train");
    page->setRightItem(make<BarButtonItem>("Share"));
    bar->setItems({item("Shows"), page});
    return bar;
}

Ref<View> longTitledBar() {
    auto bar = make<NavigationBar>();
    auto page = item("Conversations about Music and Machines");
    page->setRightItem(make<BarButtonItem>("Edit"));
    bar->setItems({item("Everything You Follow"), page});
    return bar;
}

Ref<View> sheetBar() {
    auto bar = make<NavigationBar>();
    auto page = item("New Station");
    page->setLeftItem(make<BarButtonItem>(BarButtonItem::Kind::cancel));
    page->setRightItem(make<BarButtonItem>(BarButtonItem::Kind::done));
    // Reaches the button through the page, so this has to come after setRightItem().
    page->rightItem()->setEnabled(false);
    bar->setItems({page});
    return bar;
}

Ref<View> largeBar() {
    auto bar = make<NavigationBar>();
    auto page = item("Listen Now");
    auto account = make<ImageView>(Image::required("AccountGlyph", Bundle::framework()));
    page->setLargeTitleAccessoryView(account);
    bar->setPrefersLargeTitles(true);
    bar->setItems({page});
    return bar;
}

// Bars over a picture show how much of it shines through.
class BarOverPicture : public View {
public:
    // The bar comes from its member initializer, so it exists before this body configures it. The
    // picture is added first, which puts it beneath the bar.
    BarOverPicture(int picture, double backgroundOpacity) : picture_(make<ImageView>(cover(picture, 400))) {
        auto page = item("Over a Picture");
        page->setRightItem(make<BarButtonItem>("Follow"));
        bar_->setBackgroundOpacity(backgroundOpacity);
        bar_->setItems({item("Shows"), page});
        picture_->setContentMode(ContentMode::aspectFill);
        // Filling a wide row enlarges the picture beyond it: a square cover in a row 330 wide and
        // 110 high is drawn 330 by 330, and without clipping 110 would spill out above and below.
        picture_->setClipsToBounds(true);
        addSubview(picture_);
        addSubview(bar_);
    }

    Size sizeThatFits(Size available) override { return {available.width, 110}; }

    void layoutSubviews() override {
        picture_->setFrame(bounds());
        bar_->setFrame({0, 0, bounds().width, NavigationBar::rowHeight});
    }

private:
    const Ref<ImageView> picture_;
    const Ref<NavigationBar> bar_ = make<NavigationBar>();
};

// Without a color, the bar keeps its own tint instead of being given an empty one.
Ref<View> tabBar(std::optional<Color> color) {
    auto tab = [](const char* title, const char* icon) {
        return make<TabBarItem>(title, Image::required(icon, Bundle::main()));
    };
    auto bar = make<TabBar>();
    auto library = tab("Library", "TabBar_Library");
    library->setBadgeValue("3");
    bar->setItems({tab("Listen Now", "TabBar_ListenNow"), library, tab("Browse", "TabBar_Browse"),
                   tab("Search", "TabBar_Search")});
    bar->setSelectedIndex(0);
    if (color) bar->setBarTintColor(color);
    return bar;
}

Ref<View> barCard(std::string title, Views bars) {
    auto card = make<Card>(std::move(title), std::move(bars));
    // Empty margins let the bars run to the edges of the card, as they would on a screen.
    card->setRowMargins({});
    return card;
}

}  // namespace

Ref<Page> barsPage() {
    return make<Page>(Views{
        barCard("Navigation", {smallBar(), longTitledBar(), sheetBar()}),
        barCard("Large title", {largeBar()}),
        barCard("Over a picture", {make<BarOverPicture>(2, 1), make<BarOverPicture>(5, 0)}),
        barCard("Tabs", {tabBar({}), tabBar(Color{1, 0.93, 0.85, 0.9})}),
    });
}

}  // namespace host
