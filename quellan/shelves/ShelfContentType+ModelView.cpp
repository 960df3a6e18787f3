/*
 * Decides how the shelves of a content type are arranged, from a constant table with one row per
 * type. A row holds a rule for horizontal scrolling and a column count for vertical shelves, and
 * the functions below derive their answers from these two values. The functions are independent of
 * the window: callers check for a wide one themselves.
 */
#include "quellan/shelves/ShelfContentType+ModelView.h"

#include "platform/base/EnumTable.h"
#include "platform/base/Fatal.h"

namespace quellan {

namespace {

using enum ShelfContentType;

enum class Horizontal { never, ifPreferred, always };
using enum Horizontal;

struct Arrangement {
    Horizontal horizontal;
    int columns;  // in wide windows on tablets; 3: managed by ShelfDisplayingFlowLayout
};

// Types that are always horizontal have a column count too, so supportsMultiColumn() is true for
// them. Callers that lay out columns have to check the axis first.
constexpr ui::EnumTable<Arrangement, lastShelfContentType> arrangements({
    {episode, {ifPreferred, 1}},
    {episodeWithArtwork, {ifPreferred, 1}},
    {swipeableEpisodeWithArtwork, {never, 2}},
    {swipeableEpisode, {never, 2}},
    {smallLockup, {ifPreferred, 2}},
    {mediumLockup, {ifPreferred, 2}},
    {largeLockup, {ifPreferred, 2}},
    {inAppPurchaseLockup, {always, 2}},
    {inAppPurchaseTiledLockup, {always, 2}},
    {editableLockup, {never, 2}},
    {action, {ifPreferred, 2}},
    {editableAction, {never, 2}},
    {artwork, {never, 1}},
    {paragraph, {never, 1}},
    {annotation, {never, 3}},
    {footnote, {never, 1}},
    {titledParagraph, {never, 1}},
    {editorialCard, {ifPreferred, 2}},
    {brick, {always, 2}},
    {productCapability, {never, 2}},
    {ratings, {never, 1}},
    {tapToRate, {never, 1}},
    {reviews, {ifPreferred, 2}},
    {reviewActions, {never, 1}},
    {editorsChoice, {never, 2}},
    {todayCard, {never, 2}},
    {link, {never, 1}},
    {quote, {never, 1}},
    {framedArtwork, {never, 1}},
    {screenshots, {never, 1}},
    {appShowcase, {never, 1}},
    {inAppPurchaseShowcase, {never, 1}},
    {appTrailerLockup, {always, 2}},
    {productPageLink, {never, 3}},
    {framedVideo, {ifPreferred, 1}},
    {productDescription, {never, 1}},
    {banner, {never, 1}},
    {screenshotsLockup, {always, 2}},
    {roundedButton, {never, 1}},
});

}  // namespace

std::string_view reuseIdentifier(ShelfContentType type) {
    // Just the cell lookup refuses today cards. The table has a row for them, so questions about
    // their arrangement still get an answer.
    if (type == todayCard) ui::fatal("Today card found in generic shelf");
    return name(type);
}

bool isHorizontalShelf(ShelfContentType type, bool isPreferred) {
    Horizontal horizontal = arrangements[type].horizontal;
    // A brick shelf is horizontal whatever isPreferred says, a footnote shelf is not, and a
    // smallLockup shelf follows isPreferred.
    return horizontal == always || (horizontal == ifPreferred && isPreferred);
}

bool supportsMultiColumn(ShelfContentType type) { return multiColumnCount(type) > 1; }

int multiColumnCount(ShelfContentType type) { return arrangements[type].columns; }

// The count 3 doubles as the marker for management by the layout. Giving another type three
// columns also hands it to ShelfDisplayingFlowLayout and gives it the margin below.
bool isMultiColumnManagedByLayout(ShelfContentType type) { return multiColumnCount(type) == 3; }

std::optional<double> layoutManagedMultiColumnMargin(ShelfContentType type) {
    constexpr double margin = 17;
    // For nullopt, ShelfDataSource::fittingSize() makes room for the page's column margin instead.
    return isMultiColumnManagedByLayout(type) ? std::optional(margin) : std::nullopt;
}

}  // namespace quellan
