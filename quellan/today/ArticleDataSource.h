#pragma once

#include "kit/presenters/ArticlePagePresenter.h"
#include "quellan/shelves/ShelfDataSource.h"

namespace quellan {

// The shelves of an article: its paragraphs, quotes and pictures follow each other at even distances, in one column.
class ArticleDataSource : public ShelfDataSource {
public:
    explicit ArticleDataSource(const Ref<ArticlePagePresenter>& presenter) : ShelfDataSource(presenter) {}

    double spaceAtTop(const PageTraitEnvironment& page) const;  // none where a title or other cells begin

    bool isMultiColumn(ShelfContentType, const ui::TraitCollection&) const override { return false; }
    ui::EdgeInsets insetForSection(int section, const PageTraitEnvironment& page) override;
    TitleHeaderView::Style headerStyle(int) override { return TitleHeaderView::Style::section; }

private:
    bool hasSpaceAbove(int section) const;
};

}  // namespace quellan
