/*
 * Shows shelf cells and form cells with sample models on one scrolling page. The constructor makes
 * the cells and keeps each as an Item, whose closures tell its margins and size and fill it once
 * the page's measures are known. Layout takes a snapshot of those measures, runs the closures item
 * by item and breaks the row of cells into lines. Since the filling happens there too, a new width
 * or text size reaches both the frames and the contents.
 */
#include "host/screens/parts/Artwork.h"
#include "host/screens/parts/Parts.h"
#include "kit/actions/ClosureAction.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/models/RoundedButton.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/lists/CollectionViewCell.h"
#include "platform/text/TextField.h"
#include "platform/text/TextMeasure.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/shelves/CellWithArtwork.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/theme/FontUseCase.h"
#include "quellan/views/PageControlView.h"
#include "quellan/views/SectionFooterCollectionViewCell.h"
#include "quellan/views/TextInputCollectionViewCell.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// Models.

Ref<Lockup> show(std::string title, std::string author, int number) {
    auto lockup = ui::make<Lockup>();
    lockup->title = std::move(title);
    lockup->subtitles = {{std::move(author)}};
    lockup->artwork = coverArtwork(number);
    lockup->artwork->style = ArtworkStyle::roundedRect;
    return lockup;
}

Ref<Brick> brick(int number) {
    auto brick = ui::make<Brick>();
    brick->artwork = coverArtwork(number);
    return brick;
}

Ref<Action> action(std::string title, ActionPresentationStyle style, std::optional<std::string> accessory = {}) {
    auto action = ui::make<ClosureAction>();
    action->title = std::move(title);
    action->presentationStyle = style;
    action->accessoryText = std::move(accessory);
    return action;
}

Ref<RoundedButton> button(std::string title, bool sharesSomething) {
    auto button = ui::make<RoundedButton>();
    button->title = std::move(title);
    // One flag sets both, so a button has either the share icon and the divider or neither.
    button->showsShareIcon = button->hasDivider = sharesSomething;
    return button;
}

// The cells, each as large as it asks to be: side by side while there is room.
class CellsPage : public ScrollView {
public:
    CellsPage() {
        using enum ActionPresentationStyle;
        auto withArtwork = action("Interviews", disclosure, "12");
        withArtwork->artwork = coverArtwork(3);
        add(ShelfContentType::largeLockup,
            {show("Night Train", "Halden Radio", 0),
             show("The Long Way Round the Lake", "Mira Sol and the Friends of the Harbour", 1)});
        add(ShelfContentType::brick, {brick(2)});
        add(ShelfContentType::action,
            {action("Recently Played", disclosure), action("Downloads", disclosure, "3 Episodes"), withArtwork,
             action("A station whose name is longer than the screen is wide", disclosure, "Edited"),
             action("Add a Show by Address …", tintedTitle)});
        add(ShelfContentType::editableAction, {action("Stations", disclosure), action("Being Edited", disclosure)});
        // Has to follow the add() above directly: it takes the last item, which is the cell of
        // "Being Edited".
        as<CollectionViewCell>(items_.back().view)->setEditing(true);
        add(ShelfContentType::roundedButton, {button("Subscribe", false), button("Share Podcast", true)});
        addForm();
        add(ShelfContentType::artwork, {coverArtwork(4)});
    }

    void layoutSubviews() override {
        ScrollView::layoutSubviews();
        // Layout passes that change neither width nor traits end here, so the cells are not filled
        // again and their artwork is not fetched again. A change of height alone does not count.
        if (bounds().width == laidOutWidth_ && traitCollection() == laidOutTraits_) return;
        laidOutWidth_ = bounds().width;
        laidOutTraits_ = traitCollection();
        auto page = ui::make<SnapshotPageTraitEnvironment>(bounds().size(), DirectionalEdgeInsets{}, traitCollection());
        // x runs from the item's left margin, not from the edge of the page. The first line starts
        // 20 below the top, and as much is left under the last one.
        double x = 0, y = 20, lineHeight = 0;
        for (const Item& item : items_) {
            SideInsets margins = item.margins(*page);
            double width = bounds().width - margins.left - margins.right;
            Size size = item.size(width, *page);
            // With 335 of width and a gap of 20, two cells of 160 do not share a line: the second
            // would end at 180 + 160 = 340. A cell at the start of a line stays there, however
            // wide it is.
            if (x > 0 && x + size.width > width) x = 0, y += lineHeight, lineHeight = 0;
            item.view->setFrame({{margins.left + x, y}, size});
            // Comes after the frame, so that the model and the artwork reach a cell that already
            // has its new size.
            item.fill(*page);
            x += size.width + page->pageColumnMargin();
            lineHeight = std::max(lineHeight, size.height);
        }
        setContentSize({bounds().width, y + lineHeight + 20});
    }

private:
    // A cell with what layout has to ask about it. The closures take the page as an argument
    // because its width and traits are not known when the item is added, and fill may run many
    // times on the same view.
    struct Item {
        Ref<View> view;
        std::function<SideInsets(PageTraits)> margins;
        std::function<Size(double width, PageTraits)> size;
        std::function<void(PageTraits)> fill;
    };

    void add(ShelfContentType type, const std::vector<Ref<ModelProtocol>>& models) {
        // The closures below keep a reference to this, so it has to outlive the page's items.
        const ModelViewClass& cells = modelViewType(type);
        for (const auto& model : models) {
            Ref<ReusableView> cell = cells.make();
            // Size and fill get the same value, as a cell may be measured and drawn differently at
            // the end of its shelf.
            bool isLast = model == models.back();
            auto margins = [&cells](PageTraits page) {
                return cells.horizontalInsets({page.pageMarginInsets().left, page.pageMarginInsets().right}, page);
            };
            auto size = [&cells, model, isLast](double width, PageTraits page) {
                // Asked of the class with the model, not of the cell, so a cell can be measured
                // before it is filled. The height of 0 is just a placeholder; the real one comes
                // back in the result.
                return cells.size(*model, {width, 0}, isLast, page);
            };
            // May hold the page by plain pointer, because the closure is kept in the page's own
            // items_.
            auto fill = [this, cell, model, isLast](PageTraits page) {
                as<AnyModelView>(cell)->applyModel(*model, ModelViewLayoutAxis::vertical, isLast, {}, page);
                fetchArtwork(model, cell, *loader_);
            };
            add({cell, margins, size, fill});
        }
    }

    // These views are not made through a ShelfContentType, so their closures are written out here.
    // They take no outer margins: the cells span the page and get its margins as layout margins
    // inside.
    void addForm() {
        auto noMargins = [](PageTraits) { return SideInsets(); };
        for (std::string caption : {"Name", "Password"}) {
            auto field = ui::make<TextInputCollectionViewCell>();
            bool isFirst = caption == "Name";
            auto fill = [field, caption, isFirst](PageTraits page) {
                field->setLayoutMargins(page.pageMarginInsets());
                field->setLabelText(caption);
                Font font = FontUseCase::standardBody.font(page.traitCollection());
                // Both captions get the width of "Password", so that the two inputs start at the
                // same place. Measured in fill, since the font depends on the traits.
                field->setMinTextLabelWidth(lineSize("Password", font).width);
                field->setTextInputValue("Mira Sol");
                field->setSecureTextEntry(!isFirst);
                // The second field draws no top divider, or there would be two lines between the
                // fields. The size closure below passes the same pair of flags and must change
                // together with these.
                field->setShowsTopDivider(isFirst);
                field->setShowsBottomDivider(true);
            };
            auto size = [isFirst](double width, PageTraits page) {
                return TextInputCollectionViewCell::size(width, isFirst, true, page);
            };
            add({field, noMargins, size, fill});
        }
        constexpr const char* note = "Your shows, stations and places in episodes are the same on all your devices.";
        for (auto type : {SectionFooterType::text, SectionFooterType::link}) {
            auto footer = ui::make<SectionFooterCollectionViewCell>();
            // Copied into both closures, so that the footer is measured with the very text it
            // shows.
            std::string text = type == SectionFooterType::link ? "Forgot your password?" : note;
            auto fill = [footer, text, type](PageTraits page) {
                footer->setLayoutMargins(page.pageMarginInsets());
                footer->setType(type);
                footer->setCentered(type == SectionFooterType::link);
                footer->setText(text);
            };
            auto size = [text](double width, PageTraits page) {
                return SectionFooterCollectionViewCell::size({width, 0}, page.pageMarginInsets(), text, page);
            };
            add({footer, noMargins, size, fill});
        }
        auto dots = ui::make<PageControlView>(5);
        dots->focusedScreenshotDidChange(1);
        // As wide as the page, so the dots get a line of their own. They are set up once above,
        // which leaves nothing to fill.
        add({dots, noMargins, [](double width, PageTraits) { return Size{width, 40}; }, [](PageTraits) {}});
    }

    void add(Item item) {
        addSubview(item.view);
        items_.push_back(std::move(item));
    }

    // One loader for all cells. Declared before items_, so it is destroyed after the closures that
    // use it.
    const Ref<ArtworkLoader> loader_ = ui::make<ArtworkLoader>(ClientConfiguration{});
    std::vector<Item> items_;
    // What the last full layout was made for; layoutSubviews() compares against these two.
    double laidOutWidth_ = 0;
    TraitCollection laidOutTraits_;
};

}  // namespace

Ref<ScrollView> cellsPage() {
    auto page = ui::make<CellsPage>();
    page->setBackgroundColor(Color::white());
    return page;
}

}  // namespace host
