#pragma once

#include "platform/controllers/AlertController.h"

namespace ui {

class Label;
class ScrollView;

// The content of a dialog: texts and text fields, and the buttons below them. Each part scrolls if it does not fit.
class AlertView : public View {
public:
    explicit AlertView(AlertStyle style);

    void showTexts(const std::optional<std::string>& title, const std::optional<std::string>& message,
                   const std::vector<Ref<TextField>>& fields);
    void showActions(const std::vector<Ref<AlertAction>>& actions, const Ref<AlertAction>& preferred,
                     const std::function<void(AlertAction&)>& onChoice);

    Size sizeThatFits(Size available) override;
    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    class Row;
    class FieldFrame;

    // The layout for a given width and unlimited height.
    struct Plan {
        std::vector<Rect> texts, rows;  // in the coordinates of textArea_ and rowArea_
        double heightOfTexts = 0, heightOfRows = 0;
        Rect cancel;           // relative to the bottom edge, so y is negative
        double belowRows = 0;  // height below rowArea_; 0 if the cancel button is beside the only other button
    };
    Plan plan(double width) const;
    bool isCancelBeside(double width) const;
    std::vector<Ref<View>> texts() const;
    void showEditedField();
    void showFonts();

    AlertStyle style_;
    Ref<ScrollView> textArea_, rowArea_;
    Ref<Label> title_, message_;
    std::vector<Ref<FieldFrame>> fields_;
    std::vector<Ref<Row>> rows_;
    Ref<Row> cancelRow_;  // outside rowArea_, so that it does not scroll
};

}  // namespace ui
