#pragma once

#include <functional>

#include "host/services/Products.h"
#include "platform/controllers/TableViewController.h"

namespace host {

// Base of pages with a short list of rows in groups. Subclasses pass the rows to show().
class RowsPage : public ui::TableViewController {
public:
    using TableViewController::TableViewController;

    int numberOfSections(ui::CollectionView&) override { return int(groups_.size()); }
    int numberOfItems(ui::CollectionView&, int section) override { return int(groups_[section].rows.size()); }
    ui::Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView&, ui::IndexPath path) override;
    std::optional<std::string> titleForHeader(ui::TableView&, int section) override { return groups_[section].title; }
    double heightForRow(ui::CollectionView& list, ui::IndexPath path) override;
    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) override { return bool(row(path).onSelect); }
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

protected:
    struct Row {
        std::function<ui::Ref<ui::TableViewCell>()> makeCell;
        std::function<void()> onSelect;  // null: the row cannot be selected
        double height = 0;               // minimum; higher if the user's text size is large
    };
    struct Group {
        std::optional<std::string> title;
        std::vector<Row> rows;
    };

    void show(std::vector<Group> groups);
    void replaceRows(int group, std::vector<Row> rows);  // keeps other groups' cells, where the user may be typing
    void showCover(const Podcast& podcast, ui::TableViewCell& cell) const;

    static Row button(std::string title, ui::Color color, std::function<void()> onSelect);
    static constexpr double coverRowHeight = 56;

private:
    const Row& row(ui::IndexPath path) const { return groups_[path.section].rows[path.item]; }

    std::vector<Group> groups_;
};

}  // namespace host
