#pragma once

#include "kit/presenters/ArticlePagePresenter.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// Lays out the shelves of an article in one column, with equal distances between texts, images, videos and lockups.
class ArticleDataSource : public ShelfDataSource {
public:
    explicit ArticleDataSource(const Ref<ArticlePagePresenter>& presenter) : ShelfDataSource(presenter) {}

    double spaceAtTop(const PageTraitEnvironment& page) const;  // zero if the first shelf has a title or other spacing

    bool isMultiColumn(ShelfContentType, const ui::TraitCollection&) const override { return false; }
    ui::EdgeInsets insetForSection(int section, const PageTraitEnvironment& page) override;
    TitleHeaderView::Style headerStyle(int) override { return TitleHeaderView::Style::section; }

private:
    bool hasSpaceAbove(int section) const;
};

}  // namespace quellan
