#pragma once

#include <functional>

#include "platform/lists/CollectionViewCell.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/AccessorySlot.h"
#include "quellan/views/AccessoryType.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/DividerView.h"

namespace quellan {

// A plain row: a title, and where they are given an image before it, a subtitle below and an accessory at the end.
// Works without a list as well.
class DetailCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;
    static constexpr double defaultAccessoryMargin = 16, defaultImageRightMargin = 8;  // between them and the texts

    // What sets one kind of row apart from another.
    struct Style {
        FontUseCase titleFont;
        Dimension titleTopSpace;     // above the title's first baseline
        Dimension titleBottomSpace;  // below its last one, without a subtitle
    };
    static const Style standardStyle;

    // What the height of a row follows from. A subtitle counts as one line.
    struct Content {
        Ref<ui::Image> image;
        std::optional<std::string> title;
        std::optional<ui::AttributedString> attributedTitle;  // where there is no plain one
        bool hasSubtitle = false, hasTopDivider = false, hasBottomDivider = false;
        ui::EdgeInsets layoutMargins;
    };
    static ui::Size itemSize(const Content& content, const ui::TraitCollection& traits, ui::Size fitting,
                             const Style& style = standardStyle);

    DetailCollectionViewCell() : DetailCollectionViewCell(standardStyle) {}

    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }
    ArtworkView& imageView() const { return *imageView_; }
    void setTitle(std::optional<std::string> title);
    void setSubtitle(std::optional<std::string> subtitle);
    void setImage(Ref<ui::Image> image);
    void setImageMarginRight(std::optional<double> margin);

    const Ref<ui::View>& accessoryView() const { return accessory_.view(); }
    void setAccessoryView(Ref<ui::View> view);
    void setAccessoryType(const std::optional<AccessoryType>& type);
    void setAccessoryAction(std::function<void()> action) { accessory_.setAction(std::move(action)); }  // of a button

    // Insets are those from the cell's edges. Without them the lines are as long as the content.
    using DividerInsets = std::optional<ui::EdgeInsets>;
    bool showsTopDivider() const { return !topDivider_.view->isHidden(); }
    void setTopDivider(bool isShown, const DividerInsets& insets = {}) { setDivider(topDivider_, isShown, insets); }
    bool showsBottomDivider() const { return !bottomDivider_.view->isHidden(); }
    void setBottomDivider(bool isShown, const DividerInsets& insets = {}) {
        setDivider(bottomDivider_, isShown, insets);
    }

    bool isSelectable() const { return bool(selectedBackgroundView()); }
    void setSelectable(bool isSelectable);  // else a touch leaves no mark
    bool isDisabled() const { return !isUserInteractionEnabled(); }
    void setDisabled(bool isDisabled);
    void setSelectionHandler(std::function<void()> handler);  // for rows outside a list
    bool absorbsDoubleTaps() const override { return true; }  // the second tap would reach what comes in its place

    void setSelected(bool selected) override;
    void setHighlighted(bool highlighted) override;
    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;
    void prepareForReuse() override;

protected:
    explicit DetailCollectionViewCell(const Style& style);

private:
    struct Divider {
        const Ref<DividerView> view = make<DividerView>();
        DividerInsets insets;
    };

    void setDivider(Divider& divider, bool isShown, const DividerInsets& insets);
    void showMarked(bool isMarked);
    void layOutAccessory(const ui::Rect& area);
    void layOutDivider(const Divider& divider, const ui::Rect& area, double y);

    const Style& style_;
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    const Ref<ArtworkView> imageView_ = make<ArtworkView>();
    const Ref<ui::View> selectionView_ = make<ui::View>();
    std::optional<double> imageMarginRight_;
    AccessorySlot accessory_{*this};
    Divider topDivider_, bottomDivider_;
    std::function<void()> selectionHandler_;
    bool recognizesTaps_ = false;  // since the first selectionHandler_
};

}  // namespace quellan
