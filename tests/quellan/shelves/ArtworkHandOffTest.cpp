/*
 * Follows artwork from prefetching, through the display of a cell, to the reuse of that cell for
 * another model. The store records what it is asked for and the tests count these requests, while
 * the loader keeps fetched images. display() applies a model and then starts its fetch;
 * forgetArtworkFetch() cuts the tie between a cell and its fetch before the cell gets its next
 * model.
 */
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/lockups/LargeLockupCollectionViewCell.h"
#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/shelves/ShelfContentType+ModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/ArtworkView.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using enum ShelfContentType;
using Axis = ModelViewLayoutAxis;

Ref<ui::Image> picture(int side) { return make<ui::Image>(make<ui::Bitmap>(side, side)); }

class ArtworkHandOffTest : public ui::WindowTest {
protected:
    // The name becomes the URL template, so models whose images must be told apart need different
    // names.
    template <class Model>
    static Ref<Model> with(const std::string& name) {
        auto model = make<Model>();
        model->artwork = make<Artwork>();
        model->artwork->urlTemplate = name;
        return model;
    }

    // Does what a page does when a cell appears.
    void display(const Ref<ModelProtocol>& model, const Ref<ui::ReusableView>& cell) {
        ui::as<AnyModelView>(cell)->applyModel(*model, Axis::vertical, false, {}, *page);
        fetchArtwork(model, cell, *loader);
        settle();
    }

    const Ref<ManualStore> store = make<ManualStore>();
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    const Ref<SnapshotPageTraitEnvironment> page = pageTraits();
};

TEST_F(ArtworkHandOffTest, CellsRequestThePrefetchedImages) {
    for (ShelfContentType type : {smallLockup, mediumLockup, largeLockup, brick, action}) {
        for (Axis axis : {Axis::vertical, Axis::horizontal}) {
            SCOPED_TRACE(testing::Message() << name(type) << ' ' << int(axis));
            // Type and axis make the name unique, as all passes share one loader and an image
            // already asked for would spoil the count.
            std::string artwork = std::string(name(type)) + std::to_string(int(axis));
            Ref<ModelProtocol> model = with<Lockup>(artwork);
            if (type == brick) model = with<Brick>(artwork);
            if (type == action) model = with<Action>(artwork);

            const ModelViewClass& cells = modelViewType(type);
            // The store is shared by all passes too, so only the requests added since this point
            // are counted.
            size_t before = store->asked.size();
            cells.prefetchArtwork({model}, axis, {335, 0}, *page, *loader);
            // Action shelves do not prefetch, so their count stays at 0 here and rises to 1 when
            // the cell is displayed.
            EXPECT_EQ(store->asked.size() - before, type == action ? 0U : 1U);

            auto cell = cells.make();
            // The cell gets the size its shelf would give it. The count can stay at one only if
            // the prefetch worked out the same image for that size as the cell asks for.
            cell->setFrame({{},
                            axis == Axis::vertical ? cells.size(*model, {335, 0}, false, *page)
                                                   : cells.horizontalShelfLayout(1, {}, *page, {375, 0}).itemSize});
            display(model, cell);
            EXPECT_EQ(store->asked.size() - before, 1U);
        }
    }
}

TEST_F(ArtworkHandOffTest, LateArtworkIsNotShownForTheNextItem) {
    std::function<void(Ref<ui::Image>)> answer;
    auto late = with<Lockup>("late"), other = with<Lockup>("other");
    // Keeps the completion instead of calling it, so the test decides when the image arrives.
    late->artwork->imageProvider = [&](ui::Size, const auto& completion) { answer = completion; };
    auto cell = ui::as<LargeLockupCollectionViewCell>(modelViewType(largeLockup).make());
    display(late, cell);
    // Has to come before the next model is displayed; it is what keeps the late answer below away
    // from the cell.
    forgetArtworkFetch(cell, *loader);
    display(other, cell);
    // The image arrives while the cell stands for "other", whose own request is still unanswered,
    // so the cell has to stay empty.
    answer(picture(325));
    settle();
    EXPECT_FALSE(cell->artworkView()->image());

    display(late, cell);  // the image is cached now
    EXPECT_TRUE(cell->artworkView()->image());
    // A lockup without artwork starts no fetch that could replace the old picture, so the cell
    // itself has to clear it.
    display(make<Lockup>(), cell);
    EXPECT_FALSE(cell->artworkView()->image());
}

TEST_F(ArtworkHandOffTest, CellsSetTheContentModeOfArtworkWithoutACrop) {
    auto lockup = with<Lockup>("a");
    auto cell = ui::as<LargeLockupCollectionViewCell>(modelViewType(largeLockup).make());
    display(lockup, cell);
    // With no crop given, the cell chooses the mode; a crop in the artwork takes precedence, even
    // when the same model is applied again.
    EXPECT_EQ(cell->artworkView()->contentMode(), ui::ContentMode::bottom);
    lockup->artwork->crop = ui::ContentMode::aspectFill;
    display(lockup, cell);
    EXPECT_EQ(cell->artworkView()->contentMode(), ui::ContentMode::aspectFill);
}

TEST_F(ArtworkHandOffTest, ARowIsIndentedOnlyWhileItHasArtwork) {
    auto cell = make<ActionCollectionViewCell>();
    cell->setFrame({0, 0, 375, ActionCollectionViewCell::preferredHeight});
    window->addSubview(cell);
    auto textStart = [&] {
        settle();
        return cell->row().textLabel().frame().x;
    };
    // Forgetting a fetch on a cell that never had one must not create an artwork view.
    forgetArtworkFetch(cell, *loader);
    EXPECT_FALSE(cell->artworkView());
    display(with<Action>("icon"), cell);
    // The icon is centred in a height of 44.5: 11.25 + 22 / 2 = 22.25. The text starts at 20 + 22
    // + 28 = 70.
    EXPECT_EQ(cell->artworkView()->frame(), ui::Rect(20, 11.25, 22, 22));
    EXPECT_EQ(textStart(), 70);
    forgetArtworkFetch(cell, *loader);
    display(make<Action>(), cell);
    // The same cell goes back to the plain margin, so the indent depends on the current model and
    // not on an artwork view made earlier.
    EXPECT_EQ(textStart(), 20);
}

}  // namespace
}  // namespace quellan
