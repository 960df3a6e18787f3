/*
 * Shows a review as a card, with the developer's response below it if there is one. size() and
 * layoutSubviews() use the same baseline functions, so that the measured height fits the layout; a
 * change of spacing belongs there. Both parts are Statements: apply() fills them, limits their
 * lines and sets what a tap on a truncated text or its button does, and layout finds out which
 * texts are truncated. A collapsed card has a fixed height whatever its content, while an expanded
 * one is measured by its texts.
 */
#include "quellan/reviews/ProductReviewCollectionViewCell.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "quellan/views/TextCard.h"

namespace quellan {

namespace {

constexpr double leastGap = 8;  // between views in one line

// These share the one collapsed height: seven lines of text alone, or three and two with the
// heading of the response between them.
constexpr int collapsedLines = 7, collapsedLinesBesideResponse = 3, collapsedResponseLines = 2;

// From baseline to baseline; titleSpace and dateSpace start at the top.
constexpr Dimension titleSpace{27, FontUseCase::reviewTitle};
constexpr Dimension dateSpace{27, FontUseCase::reviewDetail};
constexpr Dimension usernameSpace{22, FontUseCase::reviewSecondaryDetail};
constexpr Dimension textSpace{30, FontUseCase::paragraph};
constexpr Dimension responseTitleSpace{32, FontUseCase::reviewTitle};
constexpr Dimension responseDateSpace{32, FontUseCase::reviewDetail};
constexpr Dimension responseTextSpace{22, FontUseCase::paragraph};

int numberOfLines(bool isExpanded, bool hasResponse) {
    if (isExpanded) return 0;
    return hasResponse ? collapsedLinesBesideResponse : collapsedLines;
}

int numberOfResponseLines(bool isExpanded) { return isExpanded ? 0 : collapsedResponseLines; }

// The baselines of a review or response, for measuring and layout.
struct Baselines {
    double title, date, text;  // text: of the first line
    double username = 0;       // 0 for responses
};

// The title and the date are both measured from the top, and the username follows the date. From a
// top of 0, if each dimension gives its first number, the title and date are at 27, the username
// at 49 and the text at 79.
Baselines reviewBaselines(double top, const ui::TraitCollection& traits) {
    double date = top + dateSpace.value(traits), username = date + usernameSpace.value(traits);
    return {top + titleSpace.value(traits), date, username + textSpace.value(traits), username};
}

// Continues from the last line of text above. After a baseline at 119, the title and date are at
// 151 and the text at 173, again with the first numbers of the dimensions.
Baselines responseBaselines(double lastBaselineAbove, const ui::TraitCollection& traits) {
    double date = lastBaselineAbove + responseDateSpace.value(traits);
    return {lastBaselineAbove + responseTitleSpace.value(traits), date, date + responseTextSpace.value(traits)};
}

// Takes no review, so collapsed cards are equally high for the same traits, and a shelf can use
// this as its item height. With the text at 79 and lines of 20, it is 79 + 140 = 219.
double collapsedHeight(const ui::TraitCollection& traits) {
    return reviewBaselines(0, traits).text + collapsedLines * TextCard::lineHeight.value(traits);
}

// Returns null if there is no response or its text is empty.
const std::string* responseText(const Review& review) {
    bool hasText = review.response && review.response->text && !review.response->text->empty();
    // Points into the review's response, so the result must not be used after that is changed or
    // gone.
    return hasText ? &*review.response->text : nullptr;
}

}  // namespace

constinit const ModelViewClass ProductReviewCollectionViewCell::cellClass =
    modelViewClass<ProductReviewCollectionViewCell>("ProductReviewCollectionViewCell");

// Measuring.

std::optional<double> ProductReviewCollectionViewCell::spaceBelow(std::optional<ShelfContentType> next, bool,
                                                                  const PageTraitEnvironment& page,
                                                                  ModelViewLayoutAxis) {
    // The space is given only between reviews; for any other next content the optional stays
    // empty.
    if (next != ShelfContentType::reviews) return {};
    return Dimension::bodySpace16.value(page.traitCollection());
}

HorizontalShelfLayout ProductReviewCollectionViewCell::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                                             const PageTraitEnvironment& page,
                                                                             ui::Size) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    return {.contentMargin = {0, margins.left, 0, margins.right},
            .itemSize = {page.pageColumnWidth(), collapsedHeight(page.traitCollection())},
            .itemSpacing = {page.pageColumnMargin(), 0},
            .rowsPerColumn = rowsPerColumn};
}

ui::Size ProductReviewCollectionViewCell::size(const Review& review, ui::Size fitting, bool,
                                               const PageTraitEnvironment& page) {
    return size(review, Expansion(), fitting.width, page);
}

ui::Size ProductReviewCollectionViewCell::size(const Review& review, Expansion expansion, double width,
                                               const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // The collapsed height holds for every review, so no text is measured.
    if (expansion == Expansion()) return {width, collapsedHeight(traits)};

    double height = reviewBaselines(0, traits).text;
    auto response = responseText(review);
    if (review.text)
        height += TextCard::textHeight(*review.text, numberOfLines(expansion.review, response), width, page);
    if (response) {
        // Subtracting a line height turns the end of the text into the baseline of its last line.
        // With the first baseline at 79 and three lines of 20, that is 79 + 60 - 20 = 119. Without
        // a text it is 59, one line above where the text would start, as in layoutSubviews().
        height = responseBaselines(height - TextCard::lineHeight.value(traits), traits).text;
        height += TextCard::textHeight(*response, numberOfResponseLines(expansion.response), width, page);
    }
    return {width, height};
}

// Content.

ProductReviewCollectionViewCell::Statement::Statement()
    : titleLabel(make<DynamicTypeLabel>(FontUseCase::reviewTitle)),
      dateLabel(make<DynamicTypeLabel>(FontUseCase::reviewDetail)),
      textLabel(make<DynamicTypeLabel>(FontUseCase::paragraph, 0, ui::LineBreak::wordWrap)),
      moreButton(quellan::moreButton(TextCard::color)) {
    titleLabel->setTextAlignment(ui::TextAlignment::left);  // the date is on the right in right-to-left languages, too
    dateLabel->setTextColor(ui::Color::lightGray());
    dateLabel->setTextAlignment(ui::TextAlignment::right);
    moreButton->setHidden(true);
}

ProductReviewCollectionViewCell::ProductReviewCollectionViewCell()
    : usernameLabel_(make<DynamicTypeLabel>(FontUseCase::reviewSecondaryDetail)) {
    TextCard::style(contentView());
    ratingView_->setStarSize(StarSize::small);
    usernameLabel_->setTextColor(ui::Color::lightGray());
    usernameLabel_->setTextAlignment(ui::TextAlignment::right);
    response_.titleLabel->setText(localizedString("DEVELOPER_RESPONSE"));
    // Layout may run before apply() and skips a hidden response.
    response_.setHidden(true);
    add(review_);
    contentView().addSubviews({ratingView_, usernameLabel_});
    add(response_);
}

void ProductReviewCollectionViewCell::add(Statement& statement) {
    // Captures a reference, so the statement must live as long as its views, as the members
    // review_ and response_ do. The handler is read at the tap, so apply() can set it later.
    auto showMore = [&statement](auto&) {
        if (auto handler = statement.moreTapHandler) handler();  // a copy: expanding the text replaces the handler
    };
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(this, showMore);
    statement.textLabel->addGestureRecognizer(tap);
    statement.moreButton->addTarget(this, ui::ControlEvent::touchUpInside, showMore);
    contentView().addSubviews({statement.titleLabel, statement.dateLabel, statement.textLabel, statement.moreButton});
}

void ProductReviewCollectionViewCell::apply(const Review& review, Expansion expansion) {
    auto response = responseText(review);
    titleLabel().setText(review.title);
    dateLabel().setText(review.dateText);
    ratingView_->setRating(review.rating);
    usernameLabel_->setText(review.reviewerName);
    textLabel().setText(review.text);
    textLabel().setNumberOfLines(numberOfLines(expansion.review, response));
    response_.setHidden(!response);
    responseDateLabel().setText(response ? review.response->dateText : std::nullopt);
    responseTextLabel().setText(response ? std::optional(*response) : std::nullopt);
    responseTextLabel().setNumberOfLines(numberOfResponseLines(expansion.response));
    if (auto action = review.clickAction) {
        // The handler is stored in the cell, so a strong reference would form a cycle and keep the
        // cell alive.
        auto perform = [self = Weak<ProductReviewCollectionViewCell>(this), action] {
            if (auto cell = self.lock()) quellan::perform(*cell, action, cell);
        };
        review_.moreTapHandler = response_.moreTapHandler = perform;
    }
    setNeedsLayout();
}

void ProductReviewCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    apply(*make<Review>(), Expansion());
    // apply() sets the handlers only for a review with an action and never clears them, so old
    // ones could otherwise remain.
    review_.moreTapHandler = response_.moreTapHandler = nullptr;
    setHidden(false);  // MoreOverflowTransitioning may have hidden the cell
}

// Layout.

void ProductReviewCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    ui::Rect area = marginRect(contentView());
    Baselines review = reviewBaselines(area.y, traits);
    review_.layOutHeading(area, review.title, review.date);
    review_.layOutText(area, review.text);

    ui::Size stars = ratingView_->sizeThatFits(area.size());
    ui::Size username = usernameLabel_->sizeThatFits(area.size());
    // The stars keep their size and the username gives way: in an area of 300 with stars of 80, it
    // gets at most 212. The clamp keeps the width from going below 0.
    username.width = std::clamp(area.width - stars.width - leastGap, 0.0, username.width);
    placeLabel(*usernameLabel_, {area.maxX() - username.width, review.username}, username);
    ratingView_->setFrame({{area.x, review.username - stars.height}, stars});
    // Statement::setHidden() hides the title, date and text together, so the title tells for the
    // whole response.
    if (response_.titleLabel->isHidden()) return;

    // If the review has no text, the response moves up.
    double end = textLabel().text() ? textLabel().lastBaselineMaxY() : review.text - TextCard::lineHeight.value(traits);
    // The review's text must have been laid out above, as its last baseline depends on that. The
    // fallback without a text equals the one in size().
    Baselines response = responseBaselines(end, traits);
    response_.layOutHeading(area, response.title, response.date);
    response_.layOutText(area, response.text);
}

void ProductReviewCollectionViewCell::Statement::setHidden(bool hidden) {
    titleLabel->setHidden(hidden);
    dateLabel->setHidden(hidden);
    textLabel->setHidden(hidden);
    // Showing leaves the button alone, since whether it is needed depends on the truncation, which
    // layout finds out.
    if (hidden) moreButton->setHidden(true);
}

// Truncates the title if necessary, but not the date.
void ProductReviewCollectionViewCell::Statement::layOutHeading(const ui::Rect& area, double titleBaseline,
                                                               double dateBaseline) {
    ui::Size date = dateLabel->sizeThatFits(area.size()), title = titleLabel->sizeThatFits(area.size());
    placeLabel(*dateLabel, {area.maxX() - date.width, dateBaseline}, date);
    // In an area of 300 with a date of 70, the title gets at most 300 - 70 - 8 = 222.
    title.width = std::clamp(area.width - date.width - leastGap, 0.0, title.width);
    placeLabel(*titleLabel, {area.x, titleBaseline}, title);
}

// Only a truncated text receives touches. A tap on any other selects the cell.
void ProductReviewCollectionViewCell::Statement::layOutText(const ui::Rect& area, double baseline) {
    // Decided anew in each pass, since a new width or line limit can change the truncation.
    bool isTextTruncated = TextCard::layOutText(*textLabel, *moreButton, area, baseline);
    textLabel->setUserInteractionEnabled(isTextTruncated);
}

}  // namespace quellan
