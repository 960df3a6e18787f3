/*
 * Shows quotes with and without credit and artwork in cells 375 wide and checks where their parts
 * end up. quote() builds the model, shown() or show() lays it out, and the frames are read from
 * the cell's views. The artwork test prefetches through a loader whose store records the requests,
 * then lets a cell fetch the same artwork, so both paths must agree on the size.
 */
#include "kit/artwork/ArtworkLoader.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/lockups/QuoteCollectionViewCell.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/quellan/lockups/CellTest.h"
#include "tests/support/ManualStore.h"

namespace quellan {
namespace {

using ui::Rect;

class QuoteTest : public CellTest {
protected:
    // An absent credit and an empty one are different inputs. The artwork's URL template is the
    // quote's text, so a recorded request tells which quote it belongs to.
    static Ref<Quote> quote(std::string text, std::optional<std::string> credit = {}, bool hasArtwork = false) {
        auto quote = make<Quote>();
        quote->text = std::move(text);
        quote->credit = std::move(credit);
        if (!hasArtwork) return quote;
        quote->artwork = make<Artwork>();
        quote->artwork->urlTemplate = quote->text;
        quote->artwork->width = 1600;
        quote->artwork->height = 1000;
        return quote;
    }

    static constexpr double width = 375;
    const std::string longText =
        "We recorded the same owl for six nights. On the seventh it came down, sat on the microphone and listened.";
};

TEST_F(QuoteTest, ContentFitsIntoTheCellAtEveryTextSize) {
    const std::string longCredit = "Field notes of the second assistant, read out at the hearing about the tripod";
    for (const auto& quote : {quote("Snails arrive later."), quote(longText, longCredit), quote("Owl.", "", true),
                              quote(longText, longCredit, true), quote("Owl.", {}, true)}) {
        for (auto textSize : textSizes) {
            SCOPED_TRACE(testing::Message() << quote->text << ' ' << int(textSize));
            ui::ContentSizePreference::shared().setCategory(textSize);
            auto cell = shown<QuoteCollectionViewCell>(*quote, *pageTraits(), false, width);
            QuoteView& view = cell->quoteView();
            Rect text = view.quoteLabel().frame();
            EXPECT_LE(text.maxX(), width - 20);
            EXPECT_LE(text.maxY(), cell->frame().height);
            if (view.creditLabel()) {
                EXPECT_EQ(view.creditLabel()->frame().x, text.x);
                EXPECT_LE(view.creditLabel()->frame().maxX(), width - 20);
                EXPECT_GE(view.creditLabel()->frame().y, text.maxY());
                EXPECT_LE(view.creditLabel()->frame().maxY(), cell->frame().height);
            }
            EXPECT_EQ(view.artworkView()->isHidden(), !quote->artwork);
            // The parts are stacked as text, credit, artwork, so the last assignment that applies
            // gives the lowest one.
            ui::View* last = &view.quoteLabel();
            if (quote->credit) last = view.creditLabel().get();
            if (quote->artwork) last = view.artworkView().get();
            EXPECT_LE(last->frame().maxY(), cell->frame().height);
            // Keeps the cell from being too tall: less than one line of text may be left below the
            // lowest part. With a cell height of 200 and a line height of 25, that part must end
            // below 175.
            EXPECT_GT(last->frame().maxY() + view.quoteLabel().font().lineHeight(), cell->frame().height);
        }
    }
}

TEST_F(QuoteTest, ClosingMarkHasTheScaleOfTheScreen) {
    for (double scale : {1, 2}) {  // 2 is the scale in all other tests
        ui::Screen::main().setScale(scale);
        // The closing mark is an image attached to the last run. Both scales use the same text, so
        // an image kept from the first call would fail the second.
        EXPECT_EQ(QuoteView::quotation("Owl.").runs().back().attributes.attachment->image->scale(), scale);
    }
}

TEST_F(QuoteTest, ReusedCellReservesNoSpaceForThePreviousCredit) {
    auto page = pageTraits();
    auto anonymous = quote("Owl.", {}, true);
    auto fresh = shown<QuoteCollectionViewCell>(*anonymous, *page, false, width);
    auto reused = shown<QuoteCollectionViewCell>(*quote("Owl.", "An assistant", true), *page, false, width);
    show(*reused, *anonymous, *page, false, width);
    // Height still reserved for the credit would move the artwork.
    EXPECT_EQ(reused->artworkView()->frame(), fresh->artworkView()->frame());
}

TEST_F(QuoteTest, ArtworkIsRequestedInItsDisplayedSize) {
    auto store = make<ManualStore>();
    auto loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    auto page = pageTraits();
    auto inset = quote("inset", {}, true), fullWidth = quote("full", {}, true);
    fullWidth->isFullWidthArtwork = true;
    QuoteCollectionViewCell::cellClass.prefetchArtwork({inset, quote("none"), fullWidth}, ModelViewLayoutAxis::vertical,
                                                       {width, 0}, *page, *loader);
    // The artwork's ratio is 1600 / 1000 = 1.6. Inset, it is 375 - 2 * 20 = 335 wide and 335 / 1.6
    // = 209.4 high; at full width, 375 / 1.6 = 234.4. Heights are requested in whole points, and
    // the quote without artwork requests nothing.
    EXPECT_EQ(store->asked, (std::vector<std::string>{"image inset 335x209", "image full 375x234"}));

    auto cell = make<QuoteCollectionViewCell>();
    // One cell shows both, inset first, so its margin and rounded corners must be taken back for
    // the full width.
    for (const auto& quote : {inset, fullWidth}) {
        show(*cell, *quote, *page, false, width);
        fetchArtwork(quote, cell, *loader);
        settle();
        // A cell that asked for another size than the prefetch would add a third request.
        EXPECT_EQ(store->asked.size(), 2U);
        const ArtworkView& artwork = *cell->artworkView();
        EXPECT_EQ(artwork.frame().size(), cell->preferredArtworkSize());
        EXPECT_EQ(artwork.frame().x, quote == inset ? 20 : 0);
        EXPECT_EQ(artwork.corner().radius, quote == inset ? 8 : 0);
    }
    show(*cell, *quote("none"), *page, false, width);
    EXPECT_TRUE(cell->artworkView()->isHidden());
}

}  // namespace
}  // namespace quellan
