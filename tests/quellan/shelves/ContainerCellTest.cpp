/*
 * Checks the cells that wrap another view. An embedded view has to fill its cell inside the
 * margins for both collection and table cells, and a table row has to swap its collection view and
 * pass its delegate on to the new one.
 */
#include "platform/lists/FlowLayout.h"
#include "quellan/shelves/CollectionTableViewCell.h"
#include "quellan/shelves/ContainerCell.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;

template <class Base>
struct Holder : ContainerCell<Base, ui::View> {
    Holder() : ContainerCell<Base, ui::View>(make<ui::View>()) {}
};

struct ContainerCellTest : ui::WindowTest {
    template <class Base>
    void expectFilled() {
        auto cell = make<Holder<Base>>();
        cell->setFrame({0, 0, 300, 100});
        window->addSubview(cell);
        settle();
        EXPECT_EQ(cell->embeddedView().frame(), Rect(0, 0, 300, 100));
        EXPECT_EQ(cell->separatorView().frame(), Rect(0, 99.5, 300, 0.5));
        cell->setProvidedMargins({5, 10, 15, 20});
        settle();
        // The margins are top, left, bottom and right: the width is 300 - 10 - 20 = 270 and the
        // height 100 - 5 - 15 = 80.
        EXPECT_EQ(cell->embeddedView().frame(), Rect(10, 5, 270, 80));
    }
};

TEST_F(ContainerCellTest, EmbeddedViewKeepsTheMargins) {
    expectFilled<ui::CollectionViewCell>();
    expectFilled<ui::TableViewCell>();
}

struct Delegate : ui::Object, virtual ui::CollectionViewDelegate {};

TEST_F(ContainerCellTest, RowReplacesItsCollectionView) {
    auto row = make<CollectionTableViewCell>();
    row->setFrame({0, 0, 300, 100});
    auto first = make<ui::CollectionView>(make<ui::FlowLayout>());
    auto second = make<ui::CollectionView>(make<ui::FlowLayout>());
    auto delegate = make<Delegate>();
    // The delegate is set while there is no collection view yet, so the row has to remember it
    // until one arrives.
    row->setDelegate(delegate);
    row->setCollectionView(first);
    EXPECT_EQ(first->delegate().lock(), delegate);
    // Drops the last strong reference of the test. The second view gets no delegate, which shows
    // that the row does not keep it alive.
    delegate = nullptr;
    row->setCollectionView(second);
    EXPECT_EQ(first->superview(), nullptr);
    EXPECT_EQ(second->frame(), row->contentView().bounds());
    EXPECT_FALSE(second->delegate().lock());
    row->prepareForReuse();
    // Reuse keeps the collection view; only setCollectionView() replaces it.
    EXPECT_EQ(row->collectionView(), second);
    EXPECT_EQ(row->selectionStyle(), ui::CellSelectionStyle::none);
}

}  // namespace
}  // namespace quellan
