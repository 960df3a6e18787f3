/*
 * Shows the small views that pages are built from, on one long page of cards: artwork, badges,
 * stars, dividers and the grounds laid over pictures. Functions such as icons, badges and grounds
 * each build the content of a card, mostly from helpers that make a single example, and openViews
 * puts the cards together and adds the page to the window. DividedList is a small view of its own,
 * since a divider's inset can only be judged next to the icons and names it belongs to.
 */
#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Artwork.h"
#include "host/screens/specimen/Examples.h"
#include "kit/artwork/ArtworkFilling.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/BadgeView.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/GradientView.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "quellan/views/RatingView.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// Artwork.

void show(ArtworkView& view, int number) {
    // Draws the cover at the size the view asks for, so the view needs its frame and style first.
    // At scale 2, an image size of 60 by 60 makes 120 by 120 pixels, and aspectFill crops what
    // does not fit.
    view.setImage(filled(*cover(number), {.size = view.imageSize(), .scale = 2, .crop = ContentMode::aspectFill}));
}

// The height is fixed and the width follows from the style. Without hasArrived no image is set,
// which shows the view as it looks while its artwork is still loading.
Ref<ArtworkView> icon(ArtworkViewStyle style, int number, bool hasArrived) {
    constexpr double height = 60;
    auto view = ui::make<ArtworkView>(Rect{0, 0, iconWidth(style, height), height});
    view->setStyle(style);
    view->setShadow(lockupIconShadow);
    if (hasArrived) show(*view, number);
    return view;
}

Ref<View> icons(bool haveArrived) {
    using enum ArtworkStyle;
    return ui::make<Grid>(70, std::vector<Example>{{"Show", icon(roundedRect, 0, haveArrived)},
                                                   {"Person", icon(round, 1, haveArrived)},
                                                   {"Message", icon(pill, 2, haveArrived)},
                                                   {"Extra", icon(iap, 3, haveArrived)}});
}

// The frames are set before show is called, because show reads the image size. The card is left
// without an image and has a shadow instead.
Ref<View> wideArtwork() {
    auto brick = ArtworkView::brickArtworkView(), card = ArtworkView::cardArtworkView();
    auto screenshot = ArtworkView::screenshotArtworkView();
    brick->setFrame({0, 0, 96, 60});
    screenshot->setFrame({0, 0, 45, 80});
    card->setFrame({0, 0, 96, 60});
    card->setShadow(productArtworkShadow);
    show(*brick, 4);
    show(*screenshot, 5);
    return ui::make<Grid>(90, std::vector<Example>{{"Brick", brick}, {"Screenshot", screenshot}, {"Card", card}});
}

// Badges and stars.

Ref<BadgeView> badge(std::optional<std::string> value, std::string caption, TextAlignment alignment) {
    auto badge = ui::make<BadgeView>();
    badge->setValueText(std::move(value));
    badge->setCaption(std::move(caption));
    badge->setAlignment(alignment);
    return badge;
}

Ref<ReviewRatingView> stars(StarSize size, double rating) {
    auto view = ui::make<ReviewRatingView>();
    view->setStarSize(size);
    view->setRating(rating);
    return view;
}

Ref<View> badges() {
    auto row = ui::make<StackView>(StackView::Axis::horizontal, StackView::Alignment::leading, 12);
    row->setDistribution(StackView::Distribution::equalSpacing);
    auto rating = badge("4.7", "1.2K Ratings", TextAlignment::natural);
    // The stars show the same 4.7 as the badge's text, so the two have to be changed together.
    rating->setValueView(stars(StarSize::medium, 4.7));
    row->addSubview(rating);
    row->addSubview(badge("#12", "Education", TextAlignment::center));
    row->addSubview(badge("12+", "Age", TextAlignment::center));
    return row;
}

// The same rating at all six sizes makes the rows differ in size alone, and 3.7 lies between whole
// stars. The last row is another class, RatingView, with its default settings.
Views starRows() {
    const std::pair<std::string, StarSize> sizes[] = {{"Large", StarSize::large},  {"Medium", StarSize::medium},
                                                      {"Small", StarSize::small},  {"Extra small", StarSize::xSmall},
                                                      {"Tiny", StarSize::xxSmall}, {"Tiniest", StarSize::xxxSmall}};
    Views rows;
    for (const auto& [name, size] : sizes) rows.push_back(ui::make<NamedRow>(Example{name, stars(size, 3.7)}));
    rows.push_back(ui::make<NamedRow>(Example{"As text", ui::make<RatingView>()}));
    return rows;
}

// Lines and grounds.

// Two shows with a divider between them, which begins below their names.
class DividedList : public View {
public:
    // The style must be set first, because textStart reads the divider's inset, which depends on
    // it. With an inset of zero there is no room beside the names, so the icons are not added.
    explicit DividedList(DividerView::Style style) {
        divider_->setStyle(style);
        addSubview(divider_);
        for (Show& show : shows_) {
            if (textStart() > 0) addSubview(show.icon);
            addSubview(show.name);
        }
    }

    // Two rows and the divider between them: rows of 60 and a divider of 1 make 121. The width is
    // taken as offered.
    Size sizeThatFits(Size available) override {
        return {available.width, 2 * rowHeight() + divider_->sizeThatFits(available).height};
    }

    void layoutSubviews() override {
        double width = bounds().width, dividerHeight = divider_->sizeThatFits(bounds().size()).height;
        divider_->setFrame({0, rowHeight(), width, dividerHeight});
        double y = 0;
        for (Show& show : shows_) {
            // Icons get a frame even if the constructor did not add them, which has no visible
            // effect.
            show.icon->setFrame({0, y, rowHeight(), rowHeight()});
            show.name->setFrame({textStart(), y, width - textStart(), rowHeight()});
            // Set rather than added up, which is enough for the two shows: the second begins right
            // below the divider.
            y = rowHeight() + dividerHeight;
        }
    }

private:
    struct Show {
        Ref<ArtworkView> icon;
        Ref<Label> name;
    };

    // Static, as it runs while the members are still being initialized and must not depend on
    // them.
    static Show show(std::string name, int number) {
        auto icon = ArtworkView::iconArtworkView();
        icon->setImage(cover(number));
        return {icon, ui::make<StyledLabel>(std::move(name), TextStyle::body)};
    }

    // The divider's inset is the only source for where names begin, so the line and the text stay
    // aligned in each style.
    double textStart() const { return divider_->separatorInset().left; }
    // Leaves a gap of 16 between the icon and the name: an inset of 76 gives an icon of 60. With
    // no inset the result would be -16, so the height of a line of text takes over, as it also
    // does when large text needs more room than the icon.
    double rowHeight() const { return std::max(textStart() - 16, shows_[0].name->font().lineHeight()); }

    Ref<DividerView> divider_ = ui::make<DividerView>();
    Show shows_[2]{show("Night Train", 8), show("Slow Roads", 9)};
};

// The ground gets the bounds of the picture, so it covers it exactly and moves along with it as
// its subview.
Ref<View> over(int number, const Ref<View>& ground) {
    auto view = ui::make<ImageView>(cover(number, 90));
    ground->setFrame(view->bounds());
    view->addSubview(ground);
    return view;
}

Ref<View> grounds() {
    auto legibility = ui::make<GradientView>();
    // Goes from half-transparent black to the same black fully transparent, so the picture shows
    // through more and more.
    legibility->gradientLayer().setColors({{Color::black().withAlpha(0.5), Color::black().withAlpha(0)}});
    auto fade = ui::make<View>();
    auto band = textFadeLayer(Color::white());
    // A layer added by hand does not follow the size of its view, so it gets its frame here. The
    // 90 must match the size of the cover in over.
    band->setFrame({0, 0, 90, 90});
    fade->layer().addSublayer(band);
    return ui::make<Grid>(90, std::vector<Example>{{"Gradient", over(5, legibility)},
                                                   {"Fade", over(6, fade)},
                                                   {"Palette", over(7, PaletteBackgroundView::navigationBarStyled())}});
}

// The page is added straight to the window, without a view controller.
void openViews(Window& window) {
    using Style = DividerView::Style;
    // The icons appear twice, first with their images and then without, so both states can be
    // compared in one card.
    auto page = ui::make<Page>(Views{
        ui::make<Card>("Artwork", Views{icons(true), icons(false), wideArtwork()}),
        ui::make<Card>("Badges", Views{badges()}),
        ui::make<Card>("Stars", starRows()),
        ui::make<Card>("Dividers",
                       Views{ui::make<DividedList>(Style::smallLockup), ui::make<DividedList>(Style::todayCardList),
                             ui::make<DividedList>(Style::regular)}),
        ui::make<Card>("Grounds", Views{grounds()}),
    });
    // Lets the page follow the window in width and height, as no controller lays it out when the
    // window's size changes.
    page->setAutoresizing({true, true});
    page->setFrame(window.bounds());
    window.addSubview(page);
}

}  // namespace

// One entry is enough, as all the views share a page: it is shown from the top and scrolled to the
// end, also at a very small and a very large text size.
std::vector<SampleScreen> viewsScreens() {
    return {{.name = "views",
             .open = openViews,
             .steps = {scrolledTo("end", 1)},
             .textSizes = {ContentSizeCategory::extraSmall, ContentSizeCategory::extraExtraExtraLarge}}};
}

}  // namespace host
