/*
 * Checks that an episode description cell, given the height it asks for, shows its whole text
 * within the page margins and passes a tapped web address to its handler.
 */
#include "quellan/podcast/EpisodeDescriptionTableViewCell.h"
#include "tests/quellan/podcast/PodcastTest.h"

namespace quellan {
namespace {

TEST_F(PodcastTest, DescriptionIsShownInFullWithItsLinks) {
    auto cell = make<EpisodeDescriptionTableViewCell>();
    window->addSubview(cell);
    ui::AttributedString text(
        "https://example.org/fog\nwas written by all who have been out there, and by those who waited for them. Ring "
        "555-010-4477 with yours.",
        {.font = ui::Font::system(17)});
    auto page = pageTraits();
    cell->apply(text, *page);
    cell->setFrame({0, 0, 375, cell->heightFor(text, 375, *page)});
    settle();
    DescriptionView& description = cell->embeddedView();
    ui::Size size = description.sizeThatFits({description.bounds().width, ui::unlimited});
    EXPECT_GE(description.bounds().height, size.height);
    EXPECT_LT(description.bounds().height, size.height + 2);
    EXPECT_EQ(description.frame().x, page->pageMarginInsets().left);

    std::string opened;
    // The address is the first line of the text, so a point near the top left lies on it.
    ui::Point link = convertPoint({20, 8}, &description, nullptr);
    // No handler is set yet, so this tap must simply do no harm; only the second one can fill
    // opened.
    tap(link);
    cell->setInteractionHander([&](const std::string& url) {
        opened = url;
        return false;
    });
    tap(link);
    EXPECT_EQ(opened, "https://example.org/fog");
}

}  // namespace
}  // namespace quellan
