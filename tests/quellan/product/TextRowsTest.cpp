/*
 * Shows rows of text on a store page and checks how they truncate, expand, get reused and react to
 * taps. The fixture puts the given models into one shelf, hosts the page in a window and plays the
 * store by handing over the content itself. The tests then pick cells out of the collection view
 * and compare their frames with the line heights of their fonts. Actions that reach the
 * surrounding page are recorded by its runner. A test has to open a page before it can ask for a
 * cell.
 */
#include "kit/actions/ExternalUrlAction.h"
#include "kit/models/Annotation.h"
#include "kit/models/Link.h"
#include "kit/models/Page.h"
#include "kit/models/Paragraph.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/product/AnnotationCollectionViewCell.h"
#include "quellan/product/LinkCollectionViewCell.h"
#include "quellan/product/ParagraphCollectionViewCell.h"
#include "quellan/product/ProductDescriptionCollectionViewCell.h"
#include "quellan/product/TitledParagraphCollectionViewCell.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Type = ShelfContentType;

const std::string longText(
    "Every evening at half past eight the ferry leaves without its last passenger, who has a ticket, a suitcase and no "
    "intention of going. The crew have stopped waiting. The harbour master has not: he keeps a lamp lit on the pier, "
    "writes the hour into a book, and says good night to somebody only he can see.");

// A page of the store with one shelf of texts.
struct TextRowsTest : ui::WindowTest {
    // The presenter gets a URL but no content, so the rows depend on the store's answer: the first
    // settle() lets the page ask for it, the second lets the rows be laid out. Each call replaces
    // `root` and `page`, so cells of an earlier call belong to a page that has left the window.
    void open(Type type, std::vector<Ref<ModelProtocol>> items) {
        auto shelf = make<Shelf>(type);
        shelf->items = std::move(items);
        auto content = make<Page>();
        content->shelves = {shelf};
        page = make<PageViewController>(make<PagePresenter>(store, nullptr, ui::Url::parse("store:/texts")), loader);
        root = make<ActionPage>();
        root->addChild(page);
        root->view().addSubview(page->view());
        window->setRootViewController(root);
        page->view().setFrame(root->view().bounds());
        settle();
        store->answer<Ref<Page>>(content);
        settle();
    }

    // Section 0 is the one shelf that open() creates, so the index of a model in `items` is the
    // index of its cell.
    template <class Cell>
    Ref<Cell> cell(int item) const {
        return ui::as<Cell>(page->collectionView().cellForItem({0, item}));
    }

    // `isCollapsed` is just a wish of the model: a text that fits is shown in full even if it is
    // true.
    static Ref<Paragraph> paragraph(Paragraph::Text text, bool isCollapsed = true) {
        auto paragraph = make<Paragraph>();
        paragraph->text = std::move(text);
        paragraph->isCollapsed = isCollapsed;
        return paragraph;
    }
    static Paragraph::Text styled(const std::string& text) {
        return {ui::AttributedString(text, {.font = ui::Font::preferred(ui::TextStyle::body, {}, {.bold = true})})};
    }

    const Ref<ManualStore> store = make<ManualStore>();
    // Takes `store` in its initializer, so it has to be declared after it.
    const Ref<ArtworkLoader> loader = make<ArtworkLoader>(ClientConfiguration{.store = store});
    Ref<ActionPage> root;
    Ref<PageViewController> page;
};

TEST_F(TextRowsTest, MoreExpandsALongText) {
    auto titled = make<TitledParagraph>();
    titled->text = {longText};
    titled->isCollapsed = true;
    auto description = make<ProductDescription>();
    description->paragraph = paragraph({longText});
    struct Case {
        Type type;
        Ref<ModelProtocol> model;
    };
    for (const auto& [type, model] :
         {Case{Type::paragraph, paragraph({longText})}, Case{Type::paragraph, paragraph(styled(longText))},
          Case{Type::titledParagraph, titled}, Case{Type::productDescription, description}}) {
        SCOPED_TRACE(std::string(name(type)));
        open(type, {model});
        // Looks the cell up on each call, because the checks after the tap are about whatever cell
        // the page shows then.
        auto text = [&]() -> ExpandableTextView& {
            return ui::as<ExpandableTextCell>(page->collectionView().cellForItem({0, 0}))->expandableTextView();
        };
        double lineHeight = text().textLabel().font().lineHeight();
        EXPECT_EQ(text().frame().height, 3 * lineHeight);
        ASSERT_FALSE(text().moreButton().isHidden());
        tap(text().moreButton());
        ui::MainQueue::runFor(1);
        EXPECT_TRUE(text().moreButton().isHidden());
        EXPECT_GT(text().frame().height, 5 * lineHeight);
        EXPECT_LE(text().frame().maxY(), page->collectionView().cellForItem({0, 0})->bounds().height);
        // Expanding is the row's own affair and must not reach the page as an action.
        EXPECT_TRUE(root->runner->performed.empty());
    }
}

TEST_F(TextRowsTest, TextThatFitsIsNotTruncated) {
    auto rightAligned = paragraph({"Good night."});
    rightAligned->alignment = ui::TextAlignment::right;
    // Every model here asks to be collapsed. Three lines are exactly the limit, so items 0 to 2
    // are shown in full, while the four lines of item 3 are cut.
    open(Type::paragraph, {paragraph({"Three lines\nof text\nfit."}), paragraph(styled("So do\nthese\nthree.")),
                           rightAligned, paragraph({"One\ntwo\nthree\nfour"})});
    for (int item = 0; item < 4; ++item) {
        SCOPED_TRACE(item);
        EXPECT_EQ(cell<ParagraphCollectionViewCell>(item)->expandableTextView().isCollapsed(), item == 3);
    }
}

// Broken feeds may contain endless texts. Measuring all their lines could take minutes.
TEST_F(TextRowsTest, EndlessTextsShowTheirFirstLines) {
    std::vector<Ref<ModelProtocol>> texts;
    // The parts differ in where a line can break: at spaces, nowhere, at soft hyphens, at
    // newlines. The last three add nothing visible to the "A".
    for (std::string part :
         {"no end ", "withoutspaces", "soft\u00ADhyphens\u00AD", "e\u0301", "line\n", "ليل ", "\u00AD", " ", "\t"}) {
        // The size counts UTF-8 bytes: "e" with its combining accent takes three, so 333,333
        // repetitions after the "A" make exactly 1,000,000.
        std::string text = "A";
        while (text.size() < 1'000'000) text += part;
        texts.push_back(paragraph({text}));
    }
    open(Type::paragraph, texts);
    for (int item = 0; item < int(texts.size()); ++item) {
        SCOPED_TRACE(item);
        page->collectionView().scrollToItem({0, item}, ui::ScrollPosition::top, false);
        settle();
        auto shown = cell<ParagraphCollectionViewCell>(item);
        ASSERT_TRUE(shown);
        ExpandableTextView& text = shown->expandableTextView();
        bool hasMore = item < 6;  // the other texts fit in one line
        EXPECT_EQ(text.isCollapsed(), hasMore);
        EXPECT_EQ(text.frame().height, (hasMore ? 3 : 1) * text.textLabel().font().lineHeight());
    }
}

TEST_F(TextRowsTest, ReusedCellsResetAlignmentAndDeveloper) {
    // This `page` hides the member. No page is opened; the cells get their models straight from
    // the test, with the traits of a 375 by 667 page.
    auto page =
        make<SnapshotPageTraitEnvironment>(ui::Size(375, 667), ui::DirectionalEdgeInsets(), window->traitCollection());
    auto show = [&](auto& cell, auto& model) { cell.apply(model, ModelViewLayoutAxis::vertical, false, {}, *page); };
    auto rightAligned = paragraph({"Right"}), plain = paragraph({"Plain"});
    rightAligned->alignment = ui::TextAlignment::right;
    auto text = make<ParagraphCollectionViewCell>();
    show(*text, *rightAligned);
    // The second model sets no alignment, so a leftover from the first would show up as right.
    show(*text, *plain);
    EXPECT_EQ(text->expandableTextView().textLabel().textAlignment(), ui::TextAlignment::natural);

    auto withDeveloper = make<ProductDescription>(), withoutDeveloper = make<ProductDescription>();
    withDeveloper->paragraph = withoutDeveloper->paragraph = plain;
    withDeveloper->developerAction = make<ExternalUrlAction>();
    withDeveloper->developerAction->title = "Harbour Lamp Works";
    auto description = make<ProductDescriptionCollectionViewCell>();
    show(*description, *withDeveloper);
    EXPECT_EQ(description->developerLink().titleLabel().text(), "Harbour Lamp Works");
    show(*description, *withoutDeveloper);
    EXPECT_TRUE(description->developerLink().isHidden());
    // Hiding the link is not enough: the old name has to go as well, or it would stay in the
    // reused cell.
    EXPECT_EQ(description->developerLink().titleLabel().text(), std::nullopt);
}

TEST_F(TextRowsTest, ATapOnTheDeveloperPerformsTheAction) {
    auto description = make<ProductDescription>();
    description->paragraph = paragraph({"Short."});
    description->developerAction = make<ExternalUrlAction>();
    open(Type::productDescription, {description});
    tap(cell<ProductDescriptionCollectionViewCell>(0)->developerLink());
    EXPECT_EQ(root->runner->performed, std::vector{description->developerAction});
}

TEST_F(TextRowsTest, AnnotationsExpandIfTheSummaryIsIncomplete) {
    struct Case {
        std::optional<std::string> summary;
        std::vector<AnnotationItem> items;
        bool isExpandable;
    };
    // A row expands if its closed form leaves something out. A summary without items or one short
    // item without a summary is complete. A summary standing for items, a text too long for the
    // row, an item with two texts and a second item are not.
    const Case cases[] = {{"188 MB", {}, false},
                          {std::nullopt, {}, false},
                          {"English and 2 more", {{"English, French, Japanese"}}, true},
                          {std::nullopt, {{"Harbour Lamp Works"}}, false},
                          {std::nullopt, {{longText}}, true},
                          {std::nullopt, {{"Lens", "$2.99"}}, true},
                          {std::nullopt, {{"One"}, {"Two"}}, true}};
    for (auto textSize : {ui::ContentSizeCategory::large, ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        for (const auto& [summary, items, isExpandable] : cases) {
            SCOPED_TRACE(summary.value_or("none") + ", " + std::to_string(items.size()));
            // The tap below stores its result in the model's `isExpanded`, so each case needs a
            // fresh annotation.
            auto annotation = make<Annotation>();
            annotation->title = "About";
            annotation->summary = summary;
            annotation->items = items;
            open(Type::annotation, {annotation});
            auto closed = cell<AnnotationCollectionViewCell>(0);
            double height = closed->bounds().height;
            EXPECT_EQ(closed->disclosureView().isHidden(), !isExpandable);
            if (isExpandable) {
                EXPECT_LE(closed->disclosureView().frame().maxX(), closed->bounds().width);
            }

            tap(*closed);
            ui::MainQueue::runFor(1);
            auto row = cell<AnnotationCollectionViewCell>(0);
            EXPECT_EQ(annotation->isExpanded, isExpandable);
            // An expanded row shows one detail view per item in place of the summary, so "One" and
            // "Two" give two.
            EXPECT_EQ(row->detailViews().size(), isExpandable ? items.size() : 0);
            EXPECT_EQ(row->summaryLabel().isHidden(), isExpandable);
            // Holds in both cases: an expanded row has lost its indicator, and the others had
            // none.
            EXPECT_TRUE(row->disclosureView().isHidden());
            if (!isExpandable) continue;
            EXPECT_GT(row->bounds().height, height);
            EXPECT_LT(row->detailViews().back()->frame().maxY(), row->bounds().height);
        }
    }
}

TEST_F(TextRowsTest, LinkPanelsAreHighEnoughForBothTexts) {
    auto link = make<Link>();
    link->descriptionText = "What it takes to record an owl, told by those who waited";
    link->summary = longText;
    for (auto textSize : {ui::ContentSizeCategory::extraSmall, ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        open(Type::link, {link});
        // The cell's Ref ends with this statement. The references rely on the page keeping the
        // cell until the next open().
        LinkView& panel = cell<LinkCollectionViewCell>(0)->linkView();
        DynamicTypeLabel& summary = panel.summaryLabel();
        // longText needs more than two lines, so exactly two line heights show that the limit
        // applies and that no line is squeezed.
        EXPECT_EQ(summary.frame().height, 2 * summary.font().lineHeight());
        EXPECT_GE(summary.frame().y, panel.descriptionLabel().frame().maxY());
        EXPECT_LT(summary.frame().maxY(), panel.bounds().height);
    }
}

}  // namespace
}  // namespace quellan
