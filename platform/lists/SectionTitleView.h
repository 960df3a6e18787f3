#pragma once

#include "platform/lists/TableView.h"

namespace ui {

// The header of a section for which a table has only a title: a bar in plain tables, small text above grouped rows.
class SectionTitleView : public TableHeaderFooterView {
public:
    static const CellClass cellClass;

    // Without a title: the gap before the section, which is 0 in a plain table.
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
