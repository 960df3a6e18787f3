#pragma once

#include "quellan/shelves/CollectionViewTableFlowLayout.h"

namespace quellan {

class UpdatesCollectionViewDelegateTableFlowLayout {
public:
    virtual ~UpdatesCollectionViewDelegateTableFlowLayout() = default;

    virtual bool showsDividerBelow(ui::IndexPath path) const = 0;
    virtual ui::Size dividerSize(const ui::CollectionView& list) const = 0;
};

// Lays out apps in one or two columns, with a divider between their lines.
class UpdatesCollectionViewFlowLayout : public CollectionViewTableFlowLayout {
public:
    static constexpr ui::ElementKind dividerDecorationViewKind = "DividerDecorationViewKind";

    UpdatesCollectionViewFlowLayout();

    void prepare() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;

    // Animated list changes: headers appear and disappear at once, dividers fade together with the apps above them.
    void renumber(const ui::ListChanges& changes) override;
    std::optional<ui::LayoutAttributes> initialLayoutAttributesForAppearingSupplementaryElement(
        ui::ElementKind kind, ui::IndexPath path) override;
    std::optional<ui::LayoutAttributes> finalLayoutAttributesForDisappearingSupplementaryElement(
        ui::ElementKind kind, ui::IndexPath path) override;
    std::vector<ui::IndexPath> indexPathsToDeleteForDecorationView(ui::ElementKind kind) override;
    std::vector<ui::IndexPath> indexPathsToInsertForDecorationView(ui::ElementKind kind) override;

private:
    using Delegate = UpdatesCollectionViewDelegateTableFlowLayout;

    Ref<Delegate> dividerDelegate() const;
    double spaceAboveDivider() const;
    std::vector<ui::IndexPath> dividersThatChange(ui::ElementKind kind, bool isComing) const;

    std::vector<int> itemCounts_, formerItemCounts_;  // for each section, currently and before the last change
};

}  // namespace quellan
