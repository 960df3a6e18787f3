#pragma once

#include "platform/lists/TableView.h"

namespace ui {

// The header of a table's section that has only a title: a bar in plain tables, small letters above a group's rows.
class SectionTitleView : public TableHeaderFooterView {
public:
    static const CellClass cellClass;

    // Without a title it is the gap before a group.
    static double height(TableStyle style, const std::optional<std::string>& title, const View& list);

    SectionTitleView();

    void show(TableStyle style, const std::optional<std::string>& title);

    void layoutSubviews() override;
    void traitCollectionDidChange(const TraitCollection* previous) override;

private:
    TableStyle style_ = TableStyle::plain;
    Ref<Label> label_;
};

}  // namespace ui
