#include "host/screens/Visit.h"
#include "quellan/reviews/ProductReviewCollectionViewCell.h"
#include "quellan/reviews/StarRatingControl.h"
#include "quellan/views/FadeInDynamicTypeButton.h"

namespace host {

using namespace ui;

using quellan::ProductReviewCollectionViewCell;
using quellan::StarRatingControl;

namespace {

constexpr const char* longReview = "How I lost eleven glasses and found out what is the matter with ice";

template <class Kind>
Kind& find(const View& view, const std::function<bool(const Kind&)>& isMeant) {
    std::function<Kind*(const View&)> search = [&](const View& view) -> Kind* {
        for (const auto& subview : view.subviews()) {
            auto* found = dynamic_cast<Kind*>(subview.get());
            if (!found || !isMeant(*found)) found = search(*subview);
            if (found) return found;
        }
        return nullptr;
    };
    if (Kind* found = search(view)) return *found;
    throw std::runtime_error("There is none to touch");
}

void touch(const View& view, Point point) {
    Point inWindow = convertPoint(point, &view, nullptr);
    Window::touchUp(Window::touchDown(inWindow), inWindow);
}

void giveFourStars(Window& window) {
    auto& stars = find<StarRatingControl>(window, [](const auto&) { return true; });
    touch(stars, {stars.bounds().width * 0.7, stars.bounds().midY()});
}

// Of the long review.
SampleScreen::Act tappingMore(quellan::FadeInDynamicTypeButton& (ProductReviewCollectionViewCell::*button)() const) {
    return [button](Window& window) {
        auto& cell = find<ProductReviewCollectionViewCell>(
            window, [](const auto& cell) { return cell.titleLabel().text() == longReview; });
        auto& more = (cell.*button)();
        touch(more, more.bounds().center());
    };
}

}  // namespace

// What listeners think: at the end of a product's page, and on a page of its own.
std::vector<SampleScreen> reviewsScreens() {
    const std::string podcast = "small-hours-physics", reviews = "reviews/" + podcast;
    auto openText = tappingMore(&ProductReviewCollectionViewCell::reviewMoreButton);
    auto openResponse = tappingMore(&ProductReviewCollectionViewCell::responseMoreButton);

    auto inPlace = inAllWays(visit("reviews", {.address = reviews},
                                   {scrolledToText("long", longReview),
                                    {"text-open", openText},
                                    scrolledToText("response", "Developer Response"),
                                    {"response-open", openResponse},
                                    scrolledTo("end", 1)}));
    inPlace.sizes = {SampleScreen::phone};
    constexpr double halfWay = 0.15;
    auto onCard = visit(
        "review-card", {.address = reviews},
        {{"half-way", openText, halfWay}, {"open", [](Window&) {}}, {"closed", [](Window&) {
                                                                         Point besideIt(10, 400);
                                                                         Window::touchUp(Window::touchDown(besideIt),
                                                                                         besideIt);
                                                                     }}});
    onCard.sizes = {SampleScreen::tablet, SampleScreen::wideTablet};
    auto connection = ui::make<Connection>();
    return {
        inAllWays(visit("ratings", {.address = "podcast/" + podcast},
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
                    connection->failure = velmora::LoadError::Kind::offline;
                    giveFourStars(window);
                }}}),
        visit("reviews-none", {.address = "reviews/semicolon-weather"}),
        inPlace,
        onCard,
    };
}

}  // namespace host
