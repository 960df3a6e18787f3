#pragma once

#include "quellan/shelves/CollectionViewTableFlowLayout.h"

namespace quellan {

class UpdatesCollectionViewDelegateTableFlowLayout {
public:
    virtual ~UpdatesCollectionViewDelegateTableFlowLayout() = default;

    virtual bool showsDividerBelow(ui::IndexPath path) const = 0;
    virtual ui::Size dividerSize(const ui::CollectionView& list) const = 0;
};

// Apps in one column or two, with a divider in the middle between one line and the next.
class UpdatesCollectionViewFlowLayout : public CollectionViewTableFlowLayout {
public:
    static constexpr ui::ElementKind dividerDecorationViewKind = "DividerDecorationViewKind";

    UpdatesCollectionViewFlowLayout();

    void prepare() override;
    std::optional<std::vector<ui::LayoutAttributes>> layoutAttributesForElements(const ui::Rect& rect) override;
    std::optional<ui::LayoutAttributes> layoutAttributesForDecorationView(ui::ElementKind kind,
                                                                          ui::IndexPath path) override;

    // Headers come and go without animation. Dividers fade with the apps of their section.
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

    std::vector<int> itemCounts_, formerItemCounts_;  // of each section, now and before the last update
};

}  // namespace quellan
