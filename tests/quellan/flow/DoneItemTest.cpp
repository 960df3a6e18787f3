/*
 * Checks that replacing the right items of a page keeps a done button that was there, and adds
 * none for a done button on the left.
 */
#include "quellan/flow/DoneItem.h"

#include <gtest/gtest.h>

#include "platform/controllers/ViewController.h"

namespace quellan {
namespace {

TEST(DoneItem, NewRightItemsKeepTheDoneButtonOnItsSide) {
    auto done = make<ui::BarButtonItem>(ui::BarButtonItem::Kind::done), edit = make<ui::BarButtonItem>("Edit");
    using Items = std::vector<Ref<ui::BarButtonItem>>;
    auto page = make<ui::ViewController>();
    page->navigationItem().setRightItem(done);
    setRightItems(*page, {edit});
    // The done button goes last, after the new items.
    EXPECT_EQ(page->navigationItem().rightItems(), (Items{edit, done}));

    page = make<ui::ViewController>();
    page->navigationItem().setLeftItem(done);
    setRightItems(*page, {edit});
    EXPECT_EQ(page->navigationItem().rightItems(), Items{edit});
}

}  // namespace
}  // namespace quellan
