/*
 * Lists image sequences for ratings and reviews, both below a product and on their own page. A
 * long review opens in place on phones and on a card on tablets, so those two sequences have
 * separate sizes and steps. The helpers find their cells and controls when a step runs, and
 * convert points to window coordinates for tap(). Connections are captured by the acts, which run
 * long after reviewsScreens() has returned.
 */
#include "host/screens/Visit.h"
#include "quellan/reviews/ProductReviewCollectionViewCell.h"
#include "quellan/reviews/StarRatingControl.h"
#include "quellan/views/FadeInDynamicTypeButton.h"

namespace host {

using namespace ui;

using quellan::ProductReviewCollectionViewCell;
using quellan::StarRatingControl;

namespace {

// Must equal the title of the review exactly, since it is used both to scroll to the cell and to
// pick it out.
constexpr const char* longReview = "How I lost eleven glasses and found out what is the matter with ice";

void giveFourStars(Window& window) {
    auto* stars = viewsIn<StarRatingControl>(window).at(0);
    // With five stars of equal width, the fourth covers 0.6 to 0.8 of the control, and 0.7 is its
    // middle.
    tap(convertPoint({stars->bounds().width * 0.7, stars->bounds().midY()}, stars, nullptr));
}

// Taps a button of the long review.
SampleScreen::Act tappingMore(quellan::FadeInDynamicTypeButton& (ProductReviewCollectionViewCell::*button)() const) {
    // The button is passed as a pointer to a getter, so one helper serves both the review's text
    // and the developer's response.
    return [button](Window& window) {
        auto cells = viewsIn<ProductReviewCollectionViewCell>(window);
        // Other cells may have the same buttons. If no cell shows the long review, at(0) throws.
        std::erase_if(cells, [](const auto* cell) { return cell->titleLabel().text() != longReview; });
        auto& more = (cells.at(0)->*button)();
        tap(convertPoint(more.bounds().center(), &more, nullptr));
    };
}

}  // namespace

// Ratings and reviews, at the end of a product's page and on their own page.
std::vector<SampleScreen> reviewsScreens() {
    // The second string is built from the first, so their order matters.
    const std::string podcast = "small-hours-physics", reviews = "reviews/" + podcast;
    auto openText = tappingMore(&ProductReviewCollectionViewCell::reviewMoreButton);
    auto openResponse = tappingMore(&ProductReviewCollectionViewCell::responseMoreButton);

    auto inPlace = inAllVariants(visit("reviews", {.address = reviews},
                                       {scrolledToText("long", longReview),
                                        {"text-open", openText},
                                        scrolledToText("response", "Developer Response"),
                                        {"response-open", openResponse},
                                        scrolledTo("end", 1)}));
    // Replaces the sizes after inAllVariants(), which leaves the variants in text size and
    // direction as they are.
    inPlace.sizes = {SampleScreen::phone};
    // Catches the card while it is still opening; "open" shows it at rest.
    constexpr double halfWay = 0.15;
    // A point 10 points from the left edge, which the card on a tablet leaves free.
    auto tapBesideCard = [](Window&) { tap({10, 400}); };
    auto onCard = visit("review-card", {.address = reviews},
                        {{"half-way", openText, halfWay}, {"open", wait}, {"closed", tapBesideCard}});
    onCard.sizes = {SampleScreen::tablet, SampleScreen::wideTablet};
    auto connection = ui::make<Connection>();
    return {
        inAllVariants(visit("ratings", {.address = "podcast/" + podcast},
                            {scrolledToText("end", "Ratings & Reviews"),
                             {"four-stars", giveFourStars},
                             {"review", tapping("I now sleep less")}})),
        visit("ratings-app-bought", {.address = "app/snail-regatta"}, {scrolledToText("end", "Ratings & Reviews")}),
        visit("ratings-app-new", {.address = "app/tidepool-tactics"}, {scrolledToText("end", "Ratings & Reviews")}),
        visit("ratings-none", {.address = "podcast/semicolon-weather"}, {scrolledToText("end", "Ratings & Reviews")}),
        visit("ratings-refused", {.address = "podcast/" + podcast, .connection = connection},
              {{"four-stars",
                [=](Window& window) {
                    scrolledToText("", "Ratings & Reviews").act(window);
                    window.layoutIfNeeded();
                    // Set once the page has loaded, so that the rating is what fails and not the
                    // page. Giving `.failure` to the visit would instead show an error page.
                    connection->failure = velmora::LoadError::Kind::offline;
                    giveFourStars(window);
                }}}),
        visit("reviews-none", {.address = "reviews/semicolon-weather"}),
        inPlace,
        onCard,
    };
}

}  // namespace host
