#pragma once

#include "platform/controllers/TableViewController.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/debug/Event.h"

namespace quellan {

// Base of tables whose rows are high enough for their whole texts.
class EventTablePage : public ui::TableViewController {
public:
    void viewDidLoad() override;

    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    double heightForRow(ui::CollectionView& list, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

protected:
    EventTablePage(std::optional<std::string> title, ui::TableStyle tableStyle, ui::CellStyle cellStyle);

    virtual void fill(ui::TableViewCell& row, ui::IndexPath path) = 0;
    virtual void open(ui::IndexPath path) {}

private:
    const ui::CellStyle cellStyle_;
};

// Lists events in the order in which they were recorded.
class EventListViewController : public EventTablePage {
public:
    explicit EventListViewController(std::vector<Ref<Event>> events);

    int numberOfItems(ui::CollectionView&, int) override { return int(events_.size()); }

protected:
    void fill(ui::TableViewCell& row, ui::IndexPath path) override;
    void open(ui::IndexPath path) override;

private:
    const std::vector<Ref<Event>> events_;
};

// Shows the fields of an event, or of a map inside of it.
class EventViewController : public EventTablePage {
public:
    EventViewController(Ref<Event> event, std::optional<std::string> title, ui::TableStyle style);

    int numberOfSections(ui::CollectionView&) override;
    int numberOfItems(ui::CollectionView&, int section) override;
    std::optional<std::string> titleForHeader(ui::TableView&, int section) override;
    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) override;

protected:
    void fill(ui::TableViewCell& row, ui::IndexPath path) override;
    void open(ui::IndexPath path) override;

private:
    const Event::Keys& keys(int section) const;
    ui::Value value(ui::IndexPath path) const;

    const Ref<Event> event_;
};

// Shows the values of a list inside of an event.
class ArrayViewController : public EventTablePage {
public:
    ArrayViewController(ui::Value::List array, std::optional<std::string> title);

    int numberOfItems(ui::CollectionView&, int) override { return int(array_.size()); }
    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath) override { return false; }

protected:
    void fill(ui::TableViewCell& row, ui::IndexPath path) override;

private:
    const ui::Value::List array_;
};

}  // namespace quellan
