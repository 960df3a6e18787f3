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

// A row with a title and, optionally, an image, a subtitle and an accessory. Can also be used outside of a list.
class DetailCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;
    static constexpr double defaultAccessoryMargin = 16, defaultImageRightMargin = 8;  // distances from the texts

    // Fonts and spacing of a kind of row.
    struct Style {
        FontUseCase titleFont;
        Dimension titleTopSpace;     // above the title's first baseline
        Dimension titleBottomSpace;  // below the title's last baseline if there is no subtitle
    };
    static const Style standardStyle;

    // The content that determines a row's height. A subtitle has one line.
    struct Content {
        Ref<ui::Image> image;
        std::optional<std::string> title;
        std::optional<ui::AttributedString> attributedTitle;  // used if `title` is nullopt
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
    // Called when the user taps the accessory, if the accessory is a button.
    void setAccessoryAction(std::function<void()> action) { accessory_.setAction(std::move(action)); }

    // Distances of a divider from the cell's edges; nullopt: as wide as the content.
    using DividerInsets = std::optional<ui::EdgeInsets>;
    bool showsTopDivider() const { return !topDivider_.view->isHidden(); }
    void setTopDivider(bool isShown, const DividerInsets& insets = {}) { setDivider(topDivider_, isShown, insets); }
    bool showsBottomDivider() const { return !bottomDivider_.view->isHidden(); }
    void setBottomDivider(bool isShown, const DividerInsets& insets = {}) {
        setDivider(bottomDivider_, isShown, insets);
    }

    bool isSelectable() const { return bool(selectedBackgroundView()); }
    void setSelectable(bool isSelectable);  // false: a touch does not highlight the row
    bool isDisabled() const { return !isUserInteractionEnabled(); }
    void setDisabled(bool isDisabled);
    void setSelectionHandler(std::function<void()> handler);  // for rows outside of a list
    bool absorbsDoubleTaps() const override { return true; }  // otherwise the second tap would hit the page that opens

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
    void showSelected(bool isSelected);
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
    bool recognizesTaps_ = false;  // true after the first selectionHandler_ was set
};

}  // namespace quellan
