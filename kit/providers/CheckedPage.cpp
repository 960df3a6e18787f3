/*
 * Filters shelves before presenters show them. Each call creates one Check, which walks from the
 * page to its shelves and their items, drops what has no cell or lacks a required part, removes
 * incomplete overlays and corrects row counts. Every such change goes through note(), which
 * collects incidents; report() passes them on once the walk is over. Objects from the store are
 * not modified: changes are made in copies, and a shelf without changes is returned as the same
 * object.
 */
#include "kit/providers/CheckedPage.h"

#include <algorithm>

#include "kit/models/AppShowcase.h"
#include "kit/models/Artwork.h"
#include "kit/models/FramedMedia.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/models/Quote.h"
#include "kit/models/Ratings.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Shelf.h"
#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardMedia.h"
#include "kit/models/TodayCardOverlay.h"
#include "kit/providers/StoreDataProviderWrapper.h"

namespace velmora {

namespace {

// An empty list counts as complete; a single null makes it incomplete.
template <class Model>
bool isComplete(const std::vector<Ref<Model>>& models) {
    return std::ranges::all_of(models, [](const auto& model) { return bool(model); });
}

bool isComplete(const TodayCardMedia& media) {
    using enum TodayCardMedia::Kind;
    switch (media.kind) {
        case artwork:
        // These two kinds have no part that is checked here.
        case grid:
            return true;
        case brandedSingleApp:
            return bool(static_cast<const TodayCardMediaBrandedSingleApp&>(media).icon);
        case list:
            return isComplete(static_cast<const TodayCardMediaList&>(media).lockups);
        case inAppPurchase:
            return bool(static_cast<const TodayCardInAppPurchase&>(media).lockup);
        case river:
            return isComplete(static_cast<const TodayCardMediaRiver&>(media).lockups);
        case appIcon:
            return bool(static_cast<const TodayCardMediaAppIcon&>(media).artwork);
        case video:
            return bool(static_cast<const TodayCardMediaVideo&>(media).video);
    }
    // Reached only for a value that no case handles. The card then counts as incomplete and is
    // dropped.
    return false;
}

bool isComplete(const TodayCardOverlay& overlay) {
    using enum TodayCardOverlay::Kind;
    switch (overlay.kind) {
        case lockup:
            return bool(static_cast<const TodayCardLockupOverlay&>(overlay).lockup);
        case lockupList:
            return isComplete(static_cast<const TodayCardLockupListOverlay&>(overlay).lockups);
        case paragraph:
            return bool(static_cast<const TodayCardParagraphOverlay&>(overlay).paragraph);
        case unknown:
            // Counts as complete, so withCompleteOverlay leaves such an overlay in place.
            return true;
    }
    return false;
}

// Whether the item has all parts that its cell requires.
bool isComplete(const Ref<ModelProtocol>& item) {
    // The overlay is not checked here: a faulty one costs the card only its overlay, which
    // withCompleteOverlay removes.
    if (auto card = ui::as<TodayCard>(item)) return card->media && isComplete(*card->media);
    if (auto showcase = ui::as<AppShowcase>(item)) return bool(showcase->lockup);
    if (auto showcase = ui::as<InAppPurchaseShowcase>(item)) return bool(showcase->lockup);
    if (auto description = ui::as<ProductDescription>(item)) return bool(description->paragraph);
    if (auto tapToRate = ui::as<TapToRate>(item)) return bool(tapToRate->rateAction);
    if (auto screenshots = ui::as<Screenshots>(item)) return isComplete(screenshots->artwork);
    return true;
}

// Whether the item's height is known. Images and videos take it from the artwork; videos in horizontal shelves have a
// fixed height.
bool hasHeight(const Ref<ModelProtocol>& item, bool isHorizontal) {
    auto isSized = [](const Ref<Artwork>& artwork) { return artwork && artwork->hasSize(); };
    if (auto framed = ui::as<FramedArtwork>(item)) return isSized(framed->artwork);
    if (auto framed = ui::as<FramedVideo>(item)) return isHorizontal || isSized(framed->artwork);
    // A quote may come without artwork, but artwork that is there needs a size.
    if (auto quote = ui::as<Quote>(item)) return !quote->artwork || isSized(quote->artwork);
    if (auto artwork = ui::as<Artwork>(item)) return isSized(artwork);
    return true;
}

// Checks one response of the store and collects its faults.
class Check {
public:
    explicit Check(bool allowsTodayCards) : allowsTodayCards_(allowsTodayCards) {}

    Ref<Page> page(const Ref<Page>& page) {
        if (!page) return nullptr;
        // Names the source in each incident: the URL, else the title, else the default text. It
        // must be set before the shelves are checked, because note() copies it.
        where_ = page->url ? page->url->text() : page->title.value_or(where_);
        auto checkedShelves = shelves(page->shelves);
        auto article = ui::as<ArticlePage>(page);
        auto checkedCard = article ? card(article->card) : nullptr;
        // No incidents means that nothing was changed, so the original can be returned. A new kind
        // of removal must therefore call note() too, or its result is lost here.
        if (incidents_.empty()) return page;

        auto copy = page->copy();
        copy->shelves = std::move(checkedShelves);
        // Relies on copy() keeping the page's type: for an article, the cast must not give null.
        if (article) ui::as<ArticlePage>(copy)->card = checkedCard;
        return copy;
    }

    std::vector<Ref<Shelf>> shelves(const std::vector<Ref<Shelf>>& shelves) {
        std::vector<Ref<Shelf>> result;
        for (const auto& each : shelves) {
            // Dropped shelves leave no gap, and the others keep their order.
            if (auto checked = shelf(each)) result.push_back(checked);
        }
        return result;
    }

    void report() const {
        if (incidents_.empty()) return;
        auto store = StoreDataProviderWrapper::current();
        // Without a current store, or if it has no diagnostics, the incidents go to the log
        // instead.
        if (auto diagnostics = store ? store->diagnostics() : nullptr) {
            diagnostics->reportValidationIncidents(incidents_);
        } else {
            for (const auto& incident : incidents_) VLKLog(incident->description(), LogType::info);
        }
    }

private:
    Ref<Shelf> shelf(const Ref<Shelf>& shelf) {
        if (!shelf) return note("The list of shelves contains null");
        std::string kind(name(shelf->contentType));
        // Rejects the whole shelf before its items are looked at.
        if (shelf->contentType == ShelfContentType::todayCard && !allowsTodayCards_) {
            return note("Only a today page can show today cards");
        }

        // A copy of the shelf's content, whose items are collected anew, so that the shelf itself
        // stays as it is.
        ShelfContent content = *shelf;
        content.items.clear();
        for (const auto& item : shelf->items) {
            if (!accepts(shelf->contentType, item)) {
                note("No cell for " + kind + " shows this item: " + ui::className(item));
            } else if (!isComplete(item)) {
                note("An item lacks a required part and is not shown: " + ui::className(item));
            } else {
                if (!hasHeight(item, shelf->isHorizontal))
                    note("An artwork without width and height is not shown: " + ui::className(item));
                content.items.push_back(withCompleteOverlay(item));
            }
        }
        // A shelf that lost all its items is still kept if it has a url.
        if (content.items.empty() && !content.url) return note("A shelf has neither items nor a url: " + kind);
        // A value such as 0 or −2 becomes 1. The shelf is corrected and reported, not dropped.
        if (content.rowsPerColumn < 1) {
            content.rowsPerColumn = 1;
            note("A shelf needs at least one row per column: " + kind);
        }
        // A card that withCompleteOverlay replaced makes the lists differ even if their lengths
        // are equal, so the new shelf is used.
        bool isUnchanged = content.items == shelf->items && content.rowsPerColumn == shelf->rowsPerColumn;
        return isUnchanged ? shelf : make<Shelf>(std::move(content));
    }

    Ref<TodayCard> card(const Ref<TodayCard>& card) {
        if (!card) return nullptr;
        if (!isComplete(Ref<ModelProtocol>(card)))
            return note("An article's card lacks a required part and is not shown");
        return ui::as<TodayCard>(withCompleteOverlay(card));
    }

    Ref<ModelProtocol> withCompleteOverlay(const Ref<ModelProtocol>& item) {
        auto card = ui::as<TodayCard>(item);
        if (!card || !card->overlay || isComplete(*card->overlay)) return item;
        note("A today card's overlay lacks a required part and is not shown");
        // The card may be shared, so it is copied. The click action is copied separately from the
        // content, and the overlay is cleared after the assignment, which therefore cannot bring
        // it back.
        auto copy = make<TodayCard>();
        static_cast<TodayCardContent&>(*copy) = *card;
        copy->clickAction = card->clickAction;
        copy->overlay = nullptr;
        return copy;
    }

    // Adds the message only once, even if many items have the same fault.
    std::nullptr_t note(std::string message) {
        // Compares the whole text: ten faulty items of one class give one incident, while two
        // classes give two.
        if (std::ranges::count(incidents_, message, &ValidationIncident::message) > 0) return nullptr;
        auto incident = make<ValidationIncident>();
        incident->title = where_;
        incident->message = std::move(message);
        // Taken after the title and message are set, so that the description can include them.
        incident->details = incident->description();
        incidents_.push_back(incident);
        // A null of this type converts to any Ref, so callers can report a fault and drop the
        // shelf or card in one return statement.
        return nullptr;
    }

    const bool allowsTodayCards_;
    std::string where_ = "an answer of the store";
    std::vector<Ref<ValidationIncident>> incidents_;
};

Ref<Page> checkedPage(const Ref<Page>& page, bool allowsTodayCards) {
    // A Check serves one response, because its incidents and source name accumulate. A null page
    // gives null and no report.
    Check check(allowsTodayCards);
    auto result = check.page(page);
    check.report();
    return result;
}

}  // namespace

// Drops shelves of today cards, but an article's own card passes, since card() does not look at
// allowsTodayCards_.
Ref<Page> checked(const Ref<Page>& page) { return checkedPage(page, false); }
Ref<Page> checkedTodayPage(const Ref<Page>& page) { return checkedPage(page, true); }

std::vector<Ref<Shelf>> checked(const std::vector<Ref<Shelf>>& shelves) {
    // There is no page to name as the source, so incidents keep the default text of where_.
    Check check(false);
    auto result = check.shelves(shelves);
    check.report();
    return result;
}

}  // namespace velmora
