/*
 * Stacks page and section headers on a scroll view, each with a small cover below it to show where
 * its content would begin. The constructor makes the headers and, through the add() template,
 * stores for each a view, a cover and a closure for its margins, all under the same index.
 * loadView() puts the views into the list, and each layout pass then sets margins, measures and
 * places them from top to bottom.
 */
#include "host/screens/parts/Artwork.h"
#include "host/screens/parts/Parts.h"
#include "platform/controllers/ViewController.h"
#include "platform/lists/CollectionViewLayout.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/TitleHeaderTableView.h"
#include "quellan/views/TitleHeaderTableViewCell.h"
#include "quellan/views/TitleHeaderView.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// The titles of pages and sections, each over a row of covers.
class HeadersPage : public MeasuredPage<ViewController> {
public:
    HeadersPage() {
        using Style = TitleHeaderView::Style;
        add(Style::pageWithDetail, "Today", {AccessoryType::Symbol::accountButton}, "Monday, June 5");
        add(Style::sectionWithSeparator, "New & Noteworthy", {AccessoryType::SeeAll{"See All"}});
        // Too long for one line on narrow screens, which shows how a title wraps beside its
        // accessory.
        add(Style::sectionWithSeparator, "Stories from the Places Where the Last Night Trains Still Run",
            {AccessoryType::SeeAll{"See All"}});
        add(Style::purchasesSection, "Extras", {AccessoryType::Text{"12"}});
        // Must stay right below the add() it belongs to, as it takes the last header.
        headers_.back()->setBackgroundColor(Theme::podcastProductBackgroundColor);
        add(Style::section, "Updates", {AccessoryType::Button{"Update All"}});
        add(Style::page, "Top Charts", {AccessoryType::Symbol::searchButton});
        add(Style::page, "Talks by the Sea and Under the Stars", {AccessoryType::SeeAll{"Categories"}});

        auto header = ui::make<TitleHeaderTableView>();
        header->titleTextLabel().setText("Unplayed");
        header->addAccessory({AccessoryType::TextDisclosure{"24"}});
        header->addAccessory({AccessoryType::Button{"Edit"}});
        add(header);
        auto row = ui::make<TitleHeaderTableViewCell>();
        row->applyLayoutAttributes({.hasSeparator = false});  // as in the tables that show it
        row->titleTextLabel().setText("More Episodes from the Same Makers");
        add(row);
    }

    // The headers exist since the constructor and just get their parent here. The view must be a
    // ScrollView, because viewDidLayoutSubviews() casts it without a check.
    void loadView() override {
        auto list = ui::make<ScrollView>();
        list->setBackgroundColor(Color::white());
        for (const auto& view : headers_) list->addSubview(view);
        for (const auto& view : covers_) list->addSubview(view);
        setView(list);
    }

    void viewDidLayoutSubviews() override {
        double width = view().bounds().width, y = 0;
        for (size_t i = 0; i < headers_.size(); ++i) {
            // Comes before heightOf(), since the table headers measure themselves and need their
            // margins for it.
            setMargins_[i](pageMarginInsets());
            headers_[i]->setFrame({0, y, width, heightOf(*headers_[i], width)});
            y += headers_[i]->frame().height;
            covers_[i]->setFrame({pageMarginInsets().left, y, coverSide, coverSide});
            // A header of 50 at the top puts its cover at 50 and the next header at 50 + 60 + 20 =
            // 130.
            y += coverSide + 20;
        }
        static_cast<ScrollView&>(view()).setContentSize({width, y});
    }

private:
    static constexpr double coverSide = 60;

    // headers_ keeps plain views, so the closure holds on to the real class in order to reach
    // setSeparatorInset(). Any class with these two setters can be added.
    template <class Header>
    void add(const Ref<Header>& header) {
        headers_.push_back(header);
        setMargins_.push_back([header](const EdgeInsets& margins) {
            header->setLayoutMargins(margins);
            header->setSeparatorInset(margins);
        });
        // The count before the insertion is the cover's number, so the covers run 0, 1, 2 and so
        // on, each with its own picture.
        covers_.push_back(ui::make<ImageView>(cover(int(covers_.size()), coverSide)));
    }

    void add(const TitleHeaderView::Style& style, std::string title, const AccessoryType& accessory,
             std::optional<std::string> detail = {}) {
        auto header = ui::make<TitleHeaderView>();
        header->setStyle(style);
        // The same limit of 2 is passed in heightOf(); the two must agree, or the frame would not
        // fit the title.
        header->titleLabel().setNumberOfLines(2);
        header->titleLabel().setText(std::move(title));
        header->setAccessoryType(accessory);
        // The detail label is asked for only when there is a detail, as with the first header.
        if (detail) header->detailLabel()->setText(std::move(detail));
        add(header);
    }

    // As lists do, before there is a header.
    double heightOf(View& view, double width) const {
        // The table header and the table cell are of other classes, so the cast gives null and
        // they are measured by sizeThatFits(). For a TitleHeaderView the height is worked out by
        // the static function from title, style and accessory width.
        auto header = dynamic_cast<TitleHeaderView*>(&view);
        if (!header) return view.sizeThatFits({width, 0}).height;
        return TitleHeaderView::height(header->accessoryType()->width(), pageMarginInsets(), width,
                                       header->titleLabel().text(), 2, header->style(), traitCollection());
    }

    // Filled together in the add() template. The layout reads all three vectors by one index, so
    // they must keep the same length and order.
    std::vector<Ref<View>> headers_, covers_;
    std::vector<std::function<void(const EdgeInsets&)>> setMargins_;
};

}  // namespace

Ref<ViewController> headersPage() { return ui::make<HeadersPage>(); }

}  // namespace host
