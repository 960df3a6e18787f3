/*
 * Builds the page of type samples: the text styles with their measures, two controls that change
 * device-wide settings, and a list of font weights. A StyleRow takes its font from a text style
 * and reads the measures back from that font at layout, while the weights are given fixed fonts.
 * The controls write straight to the shared preference and the current device, and keep no state
 * of their own beyond their selection.
 */
#include <cmath>

#include "host/screens/specimen/Specimen.h"
#include "platform/base/Text.h"
#include "platform/controls/SegmentedControl.h"
#include "platform/controls/Switch.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/views/Device.h"

namespace host {

using namespace ui;

namespace {

// Keeps one decimal: 20.287 becomes 202.87, then 203, then 20.3.
std::string rounded(double length) { return numberText(std::round(length * 10) / 10); }

// A style's name, set in it, and its size and line height.
class StyleRow : public View {
public:
    // The measures start out empty because layoutSubviews() fills them in from the font.
    StyleRow(std::string name, TextStyle style) : sample_(make<StyledLabel>(name, style)), measures_(caption("")) {
        addSubview(sample_);
        addSubview(measures_);
    }

    Size sizeThatFits(Size available) override { return {available.width, sample_->font().lineHeight()}; }

    void layoutSubviews() override {
        const Font font = sample_->font();
        // Read at layout, so the figures match the font that the sample has now. The text must be
        // set before its size is asked for below, since the width of the sample depends on it.
        measures_->setText(rounded(font.pointSize) + " / " + rounded(font.lineHeight()));
        Size bounds = this->bounds().size(), measures = measures_->sizeThatFits({unlimited, unlimited});
        // The top of the small label that puts both texts on one baseline: if the sample's is 30
        // below its top and the small label's is 11, the small label moves down by 19.
        double baseline = sample_->firstBaselineFromTop() - measures_->firstBaselineFromTop();
        bool isMirrored = layoutDirection() == LayoutDirection::rightToLeft;
        // In a row 300 wide with measures 60 wide, the sample takes 0 to 240 and the measures 240
        // to 300. Mirrored, the measures take 0 to 60 and the sample 60 to 300.
        sample_->setFrame({isMirrored ? measures.width : 0, 0, bounds.width - measures.width, bounds.height});
        measures_->setFrame(
            {isMirrored ? 0 : bounds.width - measures.width, baseline, measures.width, measures.height});
    }

private:
    Ref<Label> sample_, measures_;
};

Ref<View> textSizeControl() {
    // In the order of the segment titles below, since an index stands for both a title and a size.
    // Being static, the array can be used in the handler without a capture.
    static constexpr ContentSizeCategory sizes[] = {ContentSizeCategory::extraSmall, ContentSizeCategory::large,
                                                    ContentSizeCategory::extraExtraExtraLarge};
    auto control = make<SegmentedControl>(std::vector<std::string>{"Small", "Usual", "Large"});
    auto present = std::ranges::find(sizes, ContentSizePreference::shared().category());
    control->setSelectedIndex(int(present - std::begin(sizes)));
    control->addTarget(control, ControlEvent::valueChanged, [](Control& sender) {
        ContentSizePreference::shared().setCategory(sizes[static_cast<SegmentedControl&>(sender).selectedIndex()]);
    });
    return control;
}

Ref<View> directionSwitch() {
    auto control = make<Switch>();
    // Starts from the device's present direction, so a rebuilt page shows the setting that is in
    // force.
    control->setOn(Device::current().layoutDirection() == LayoutDirection::rightToLeft);
    // The handler gets the switch as its sender and captures nothing, so the control does not hold
    // a reference to itself through it.
    control->addTarget(control, ControlEvent::valueChanged, [](Control& sender) {
        bool isOn = static_cast<Switch&>(sender).isOn();
        Device::current().setLayoutDirection(isOn ? LayoutDirection::rightToLeft : LayoutDirection::leftToRight);
    });
    return control;
}

Ref<View> weight(const std::string& name, Font font) {
    auto label = make<Label>();
    label->setText(name);
    label->setFont(font);
    return label;
}

}  // namespace

Ref<Page> typePage() {
    auto styles = make<Column>(
        10,
        Views{make<StyleRow>("Title 0", TextStyle::title0), make<StyleRow>("Title 1", TextStyle::title1),
              make<StyleRow>("Title 2", TextStyle::title2), make<StyleRow>("Title 3", TextStyle::title3),
              make<StyleRow>("Headline 1", TextStyle::headline1), make<StyleRow>("Body", TextStyle::body),
              make<StyleRow>("Callout", TextStyle::callout), make<StyleRow>("Subheadline", TextStyle::subheadline),
              make<StyleRow>("Subheadline 2", TextStyle::subheadline2), make<StyleRow>("Footnote", TextStyle::footnote),
              make<StyleRow>("Caption 1", TextStyle::caption1), make<StyleRow>("Caption 2", TextStyle::caption2)});
    // Italic is a property of the font and not one of the weights, so it is set on a copy.
    Font italic = Font::system(22);
    italic.italic = true;
    auto weights = make<Column>(
        8, Views{weight("Regular", Font::system(22)), weight("Medium", Font::system(22, FontWeight::medium)),
                 weight("Semibold", Font::system(22, FontWeight::semibold)),
                 weight("Bold", Font::system(22, FontWeight::bold)),
                 weight("Heavy", Font::system(22, FontWeight::heavy)), weight("Italic", italic)});
    return make<Page>(Views{
        make<Card>("Styles", Views{styles}),
        make<Card>("Device", Views{make<NamedRow>(Example{"Text size", textSizeControl()}),
                                   make<NamedRow>(Example{"Right to left", directionSwitch()})}),
        make<Card>("Weights", Views{weights}),
    });
}

}  // namespace host
