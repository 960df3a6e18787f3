/*
 * Stacks a page title above a description built from the search term, both centered.
 * sizeThatFits() and layoutSubviews() measure the two parts with the same calls, so the reported
 * height agrees with the frames as long as the offered size is the same.
 */
#include "quellan/search/NoSearchResultsView.h"

#include "kit/base/LocalizedString.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/TitleHeaderView.h"

namespace quellan {

NoSearchResultsView::NoSearchResultsView(const std::string& term)
    : title_(make<TitleHeaderView>()),
      descriptionLabel_(make<DynamicTypeLabel>(FontUseCase::noSearchResultsDescription, 2)) {
    title_->setStyle(TitleHeaderView::Style::page);
    title_->titleLabel().setText(localizedString("NO_SEARCH_RESULTS_TITLE"));
    title_->titleLabel().setTextAlignment(ui::TextAlignment::center);
    descriptionLabel_->setText(localizedString("NO_SEARCH_RESULTS", term));
    descriptionLabel_->setTextColor(Theme::secondaryTextColor);
    descriptionLabel_->setTextAlignment(ui::TextAlignment::center);
    addSubviews({title_, descriptionLabel_});
}

ui::Size NoSearchResultsView::sizeThatFits(ui::Size available) {
    double title = title_->sizeThatFits(available).height;
    // Claims the full width on offer, which gives the description room to be centered.
    return {available.width, title + descriptionLabel_->sizeThatFits(available).height};
}

void NoSearchResultsView::layoutSubviews() {
    View::layoutSubviews();
    ui::Size size = bounds().size(), title = title_->sizeThatFits(size);
    title_->setFrame({{}, title});
    ui::Size description = descriptionLabel_->sizeThatFits(size);
    // Splits the leftover width: in a view 320 wide, a description 200 wide starts at x = 60.
    descriptionLabel_->setFrame({{(size.width - description.width) / 2, title.height}, description});
}

}  // namespace quellan
