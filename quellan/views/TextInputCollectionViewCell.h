/*
 * Describes a form row that owns its caption, field and two dividers for its whole life. A list
 * asks the static size() for the height without needing a cell, then fills a cell through the
 * setters. Edits come back through the text callback. What belongs to one row's content is cleared
 * on reuse, while the dividers' settings stay until they are set again.
 */
#pragma once

#include <functional>

#include "platform/lists/CollectionViewCell.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace ui {
class TextField;
}

namespace quellan {

class DividerView;
class DynamicTypeLabel;

// A row of a form, with a caption and a text field.
class TextInputCollectionViewCell : public ui::CollectionViewCell {
public:
    static const ui::CellClass cellClass;

    // Pass the same flags as to setShowsTopDivider() and setShowsBottomDivider(), since the cell
    // does not compare them with its size.
    static ui::Size size(double width, bool topDivider, bool bottomDivider, const PageTraitEnvironment& page);

    TextInputCollectionViewCell();

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    std::optional<std::string> labelText() const;
    void setLabelText(std::optional<std::string> text);
    // Set the same width for several rows to align their text fields.
    std::optional<double> minTextLabelWidth() const { return minTextLabelWidth_; }
    void setMinTextLabelWidth(std::optional<double> width);

    ui::TextField& textInputField() const { return *textInputField_; }
    const std::string& textInputValue() const;
    void setTextInputValue(const std::string& text);
    bool isSecureTextEntry() const;
    void setSecureTextEntry(bool isSecure);
    using TextChangedCallback = std::function<void(const std::string& text)>;
    const TextChangedCallback& textChangedCallback() const { return textChangedCallback_; }
    // Replaces the earlier callback; an empty one ends the reports.
    void setTextChangedCallback(TextChangedCallback callback) { textChangedCallback_ = std::move(callback); }

    bool showsTopDivider() const;
    void setShowsTopDivider(bool shows);
    bool showsBottomDivider() const;
    void setShowsBottomDivider(bool shows);
    // The dividers' insets, by default the layout margins. Only left and right are used.
    const std::optional<ui::EdgeInsets>& topDividerInsets() const { return topDividerInsets_; }
    // Read during layout. An empty value brings back the layout margins.
    void setTopDividerInsets(const std::optional<ui::EdgeInsets>& insets) { topDividerInsets_ = insets; }
    const std::optional<ui::EdgeInsets>& bottomDividerInsets() const { return bottomDividerInsets_; }
    void setBottomDividerInsets(const std::optional<ui::EdgeInsets>& insets) { bottomDividerInsets_ = insets; }

    void prepareForReuse() override;  // keeps dividers and secure entry
    void layoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    // Runs while the members are still being initialized, so it must not use them.
    Ref<DividerView> addDivider();
    void layOutTexts();
    void place(DividerView& divider, double y, const std::optional<ui::EdgeInsets>& insets);

    // These references are const and filled by the constructor, so the accessors can dereference
    // them without a check.
    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<ui::TextField> textInputField_;
    const Ref<DividerView> topDivider_, bottomDivider_;
    std::optional<ui::EdgeInsets> topDividerInsets_, bottomDividerInsets_;
    // If empty, the caption's own width decides.
    std::optional<double> minTextLabelWidth_;
    TextChangedCallback textChangedCallback_;
};

}  // namespace quellan
