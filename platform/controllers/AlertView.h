#pragma once

#include "platform/controllers/AlertController.h"

namespace ui {

class Label;
class ScrollView;

// What a dialog shows: its texts and fields, below them its buttons. Both parts scroll where there is too little room.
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

    // How all of it stands at a given width, however high that may be.
    struct Plan {
        std::vector<Rect> texts, rows;  // each in its own area
        double heightOfTexts = 0, heightOfRows = 0;
        Rect cancel;           // above the bottom edge
        double belowRows = 0;  // its room; none when it stands beside the only other button
    };
    Plan plan(double width) const;
    bool cancelStandsBeside(double width) const;
    std::vector<Ref<View>> texts() const;
    void showEditedField();
    void showFonts();

    AlertStyle style_;
    Ref<ScrollView> textArea_, rowArea_;
    Ref<Label> title_, message_;
    std::vector<Ref<FieldFrame>> fields_;
    std::vector<Ref<Row>> rows_;
    Ref<Row> cancelRow_;  // does not scroll
};

}  // namespace ui
