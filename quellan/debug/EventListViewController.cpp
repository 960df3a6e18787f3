/*
 * Shows recorded metrics events as tables that lead from the list of events to the fields of one
 * event, and on to the lists and maps inside of it. EventTablePage creates, measures and selects
 * rows, and leaves their content and the page behind them to fill() and open() of its subclasses.
 * A map inside of an event is wrapped in an Event again, so one page class serves at whatever
 * depth. A list ends the path, because its rows open nothing.
 */
#include "quellan/debug/EventListViewController.h"

#include <cmath>

#include "platform/controllers/NavigationController.h"
#include "platform/text/Label.h"

namespace quellan {

using Kind = ui::Value::Kind;

EventTablePage::EventTablePage(std::optional<std::string> title, ui::TableStyle tableStyle, ui::CellStyle cellStyle)
    : TableViewController(tableStyle), cellStyle_(cellStyle) {
    setTitle(std::move(title));
}

void EventTablePage::viewDidLoad() {
    TableViewController::viewDidLoad();
    // With an estimate, only visible rows are measured: there may be thousands of events.
    tableView().setEstimatedRowHeight(ui::TableView::defaultRowHeight);
}

Ref<ui::CollectionViewCell> EventTablePage::cellForItem(ui::CollectionView&, ui::IndexPath path) {
    auto row = ui::as<ui::TableViewCell>(tableView().dequeueCell("cell"));
    if (!row) row = make<ui::TableViewCell>(cellStyle_);
    // A reused row may still have the content of another path, so fill() must set all that differs
    // between rows, even if the new value is missing.
    fill(*row, path);
    return row;
}

// Measures a new row that has the same style and is filled by the same fill() as the displayed
// one, so that the height fits its texts. Example: texts 50.2 high give 58.2 with the padding,
// rounded up to 59, unless the default height is greater.
double EventTablePage::heightForRow(ui::CollectionView& list, ui::IndexPath path) {
    auto row = make<ui::TableViewCell>(cellStyle_);
    fill(*row, path);
    constexpr double padding = 8;  // added to the height of the texts
    return std::max(std::ceil(row->heightOfTexts(list) + padding), ui::TableView::defaultRowHeight);
}

void EventTablePage::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    open(path);
    list.deselectItem(path, true);
}

// List of events.

EventListViewController::EventListViewController(std::vector<Ref<Event>> events)
    : EventTablePage("Events", ui::TableStyle::plain, ui::CellStyle::subtitle), events_(std::move(events)) {}

void EventListViewController::fill(ui::TableViewCell& row, ui::IndexPath path) {
    const Event& event = *events_[path.item];
    row.textLabel().setText(event.eventType());
    row.detailTextLabel().setText(event.pageContext());
}

// Without a navigation controller, a tap has no effect but the deselection of the row.
void EventListViewController::open(ui::IndexPath path) {
    const auto& event = events_[path.item];
    if (auto* stack = navigationController()) {
        stack->push(make<EventViewController>(event, event->eventType(), ui::TableStyle::grouped), true);
    }
}

// Event.

EventViewController::EventViewController(Ref<Event> event, std::optional<std::string> title, ui::TableStyle style)
    : EventTablePage(std::move(title), style, ui::CellStyle::value), event_(std::move(event)) {}

// The order of the groups must match the titles in titleForHeader(), and their number must match
// numberOfSections(). The section isn't checked here: it must be 0, 1 or 2.
const Event::Keys& EventViewController::keys(int section) const {
    const Event::Keys* const groups[] = {&event_->sortedElementKeys(), &event_->sortedTimingKeys(),
                                         &event_->sortedCommonKeys()};
    return *groups[section];
}

ui::Value EventViewController::value(ui::IndexPath path) const { return (*event_)[keys(path.section)[path.item]]; }

int EventViewController::numberOfSections(ui::CollectionView&) { return 3; }
int EventViewController::numberOfItems(ui::CollectionView&, int section) { return int(keys(section).size()); }

// A group without keys gets its title, too: its section then has no rows.
std::optional<std::string> EventViewController::titleForHeader(ui::TableView&, int section) {
    static constexpr const char* titles[] = {"elements", "Timing Elements", "common elements"};
    return titles[section];
}

// Only lists and maps lead to another page. open() relies on this, since it takes whatever isn't a
// list for a map.
bool EventViewController::shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) {
    Kind kind = value(path).kind();
    return kind == Kind::list || kind == Kind::map;
}

void EventViewController::fill(ui::TableViewCell& row, ui::IndexPath path) {
    const std::string& key = keys(path.section)[path.item];
    bool leadsFurther = shouldHighlightItem(tableView(), path);
    row.textLabel().setText(key);
    // A list or map shows just the name of its kind, since its content is on the page that the row
    // opens.
    row.detailTextLabel().setText(leadsFurther ? value(path).kindName() : value(path).description());
    row.setAccessoryType(leadsFurther ? ui::CellAccessory::disclosure : ui::CellAccessory::none);
}

void EventViewController::open(ui::IndexPath path) {
    const std::string& key = keys(path.section)[path.item];
    ui::Value value = this->value(path);
    if (value.kind() == Kind::list) return show(make<ArrayViewController>(value.list(), key));
    // No terms are passed, so all fields of the map are elements, and the two other sections are
    // empty.
    show(make<EventViewController>(make<Event>(value.map()), key, ui::TableStyle::plain));
}

// Array.

ArrayViewController::ArrayViewController(ui::Value::List array, std::optional<std::string> title)
    : EventTablePage(std::move(title), ui::TableStyle::plain, ui::CellStyle::standard), array_(std::move(array)) {}

// Lists and maps inside of the array appear as text, too, but can't be opened: this page keeps the
// empty open() of its base.
void ArrayViewController::fill(ui::TableViewCell& row, ui::IndexPath path) {
    row.textLabel().setText(array_[path.item].description());
}

}  // namespace quellan
