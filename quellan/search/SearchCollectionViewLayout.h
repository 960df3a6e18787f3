#pragma once

#include <vector>

#include "platform/lists/FlowLayout.h"
#include "quellan/Kit.h"
#include "quellan/shelves/PreparationObserver.h"

namespace quellan {

enum class SearchBackgroundStyle { none, pimlo };  // pimlo: the panel of an advertisement

class CollectionViewDelegateSearchLayout {
public:
    virtual ~CollectionViewDelegateSearchLayout() = default;

    virtual SearchBackgroundStyle backgroundStyle(ui::IndexPath path) = 0;
};

// Lays out search results in a column or a grid, with a panel behind each advertisement.
class SearchCollectionViewLayout : public ui::FlowLayout, public PreparationObserver {
public:
    static constexpr ui::ElementKind adDecorationViewKind = "AdDecorationViewKind";

    SearchCollectionViewLayout();

    void setBackgroundCornerRadius(double radius) { backgroundCornerRadius_ = radius; }  // of panels in a grid
    std::vector<ui::IndexPath> visibleIndexPaths();

    void prepare() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;

private:
    double margin() const;  // between a panel's edges and its item

    double backgroundCornerRadius_ = 0;
};

Ref<SearchCollectionViewLayout> searchResultsTableFlowLayout();
Ref<SearchCollectionViewLayout> searchResultsGridFlowLayout();

}  // namespace quellan
