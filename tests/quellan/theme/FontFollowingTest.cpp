/*
 * Checks when the font of labels, text views and buttons follows the user's text size. A view
 * follows it while it has a font use case, and keeps its font once the use case is removed or a
 * font is set directly. Labels take the size from the traits of their place in the view tree,
 * buttons from the user's setting.
 */
#include "platform/controllers/ViewController.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/DynamicTypeTextView.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using enum ui::ContentSizeCategory;

class FontFollowingTest : public ui::WindowTest {
protected:
    static void setTextSize(ui::ContentSizeCategory category) {
        ui::ContentSizePreference::shared().setCategory(category);
        settle();
    }

    template <class TextHolder>
    void testThatFontFollowsUntilSet(const Ref<TextHolder>& view) {
        window->addSubview(view);
        ui::Font own = view->font();
        setTextSize(extraLarge);
        // Without a use case, the view keeps the font it was made with.
        EXPECT_EQ(view->font(), own);

        view->setFontUseCase(FontUseCase::standardBody);
        EXPECT_EQ(view->font().pointSize, 18);
        setTextSize(extraExtraExtraLarge);
        EXPECT_EQ(view->font().pointSize, 22);

        // Removing the use case does not bring back an earlier font: the 22 points of the last
        // size stay, even at a smaller text size.
        view->setFontUseCase(std::nullopt);
        setTextSize(large);
        EXPECT_EQ(view->font().pointSize, 22);

        view->setFontUseCase(FontUseCase::standardBody);
        // Setting a font also clears the use case, or the next change of the text size would
        // replace the 9 points.
        view->setFont(ui::Font::system(9));
        EXPECT_FALSE(view->fontUseCase());
        setTextSize(small);
        EXPECT_EQ(view->font().pointSize, 9);
    }
};

TEST_F(FontFollowingTest, LabelsAndTextViewsFollowTheTextSizeUntilTheirFontIsSet) {
    testThatFontFollowsUntilSet(make<DynamicTypeLabel>());
    testThatFontFollowsUntilSet(make<DynamicTypeTextView>());
}

TEST_F(FontFollowingTest, LabelHasItsFontBeforeItIsShown) {
    auto label = make<DynamicTypeLabel>(FontUseCase::quote, 2);
    // The label is in no window yet, so the font must come from the constructor.
    EXPECT_EQ(label->font(), FontUseCase::quote.font(ui::TraitCollection::of(large)));
    EXPECT_EQ(label->numberOfLines(), 2);
}

TEST_F(FontFollowingTest, ButtonIgnoresOverriddenTextSizes) {
    setTextSize(extraExtraLarge);
    auto container = make<ui::ViewController>(), page = make<ui::ViewController>();
    window->setRootViewController(container);
    // The override applies to the child page, so views inside it see extraSmall while the user's
    // setting stays extraExtraLarge. Body text has 14 points at the first and 20 at the second.
    container->setOverrideTraits(ui::TraitCollection::of(extraSmall), *page);
    container->addChild(page);
    container->view().addSubview(&page->view());

    auto button = make<DynamicTypeButton>(FontUseCase::standardBody);
    auto label = make<DynamicTypeLabel>(FontUseCase::standardBody);
    page->view().addSubview(button);
    page->view().addSubview(label);
    EXPECT_EQ(button->titleLabel().font().pointSize, 20);
    EXPECT_EQ(label->font().pointSize, 14);
}

}  // namespace
}  // namespace quellan
