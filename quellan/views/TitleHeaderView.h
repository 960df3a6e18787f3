#pragma once

#include "platform/lists/ReusableView.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/AccessorySlot.h"
#include "quellan/views/AccessoryType.h"
#include "quellan/views/SeparatorView.h"

namespace quellan {

// The title of a page or section, with an optional line of detail above it and an accessory at the end.
class TitleHeaderView : public ui::ReusableView {
public:
    struct TextConfiguration {
        ui::Color textColor;
        FontUseCase fontUseCase;
        Dimension firstLineSpace;           // above the first baseline
        std::optional<Dimension> topSpace;  // title only: above all lines
        Dimension bottomSpace;              // below the last baseline

        bool operator==(const TextConfiguration&) const = default;
    };
    struct Style {
        TextConfiguration titleConfiguration;
        std::optional<TextConfiguration> detailConfiguration;
        bool hasSeparator = false;

        // The height if each text has one line.
        double height(double topMargin, double bottomMargin, const ui::TraitCollection& traits) const;

        bool operator==(const Style&) const = default;

        static const Style page, pageWithDetail, section, sectionWithSeparator;
        static const Style purchasesSection;  // for a section with another background than the one before
    };

    static const ui::CellClass cellClass;
    static constexpr double accessoryMargin = AccessorySlot::margin;
    static constexpr std::string_view pageReuseIdentifier = "Velmora.TitleHeaderView.page";
    static constexpr std::string_view pageWithDetailReuseIdentifier = "Velmora.TitleHeaderView.pageWithDetail";

    // The height of a header with this content. accessoryWidth: 0 without an accessory; numberOfLines: 0 for any.
    static double height(double accessoryWidth, const ui::EdgeInsets& layoutMargins, double fittingWidth,
                         const std::optional<std::string>& title, int numberOfLines, const Style& style,
                         const ui::TraitCollection& traits);

    explicit TitleHeaderView(const ui::Rect& frame = {});

    const Style& style() const { return style_; }
    void setStyle(const Style& style);
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    const Ref<DynamicTypeLabel>& detailLabel() const { return detailLabel_; }  // null unless the style has a detail
    void setDetailLabel(Ref<DynamicTypeLabel> label);

    Ref<ui::View> accessoryView() const { return accessory_.view(); }
    void setAccessoryView(Ref<ui::View> view);  // also resets accessoryType()
    const std::optional<AccessoryType>& accessoryType() const { return accessoryType_; }
    void setAccessoryType(std::optional<AccessoryType> type);  // creates the accessory view if the type has changed
    // Called when the user taps the accessory, if the accessory is a button.
    const std::function<void()>& accessoryAction() const { return accessory_.action(); }
    void setAccessoryAction(std::function<void()> action) { accessory_.setAction(std::move(action)); }

    ui::View& separatorView() const { return *separatorView_; }
    bool hasSeparator() const { return !separatorView_->isHidden(); }
    void setHasSeparator(bool hasSeparator) { separatorView_->setHidden(!hasSeparator); }
    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }  // only left and right are used
    void setSeparatorInset(const ui::EdgeInsets& inset);

    std::optional<std::string> accessibilityLabel() const override;  // all texts, joined
    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;
    void prepareForReuse() override;

private:
    double value(const Dimension& dimension) const { return dimension.value(traitCollection()); }
    void apply(const TextConfiguration& configuration, DynamicTypeLabel& label);

    Style style_ = Style::sectionWithSeparator;
    Ref<DynamicTypeLabel> titleLabel_;
    Ref<DynamicTypeLabel> detailLabel_;
    Ref<SeparatorView> separatorView_;
    ui::EdgeInsets separatorInset_;
    AccessorySlot accessory_{*this};
    std::optional<AccessoryType> accessoryType_;
};

}  // namespace quellan
