/*
 * Implements the form for a station's name, settings and podcasts, and its two uses: creating a
 * station and changing an existing one. The controls edit the page's own copy, station_, and then
 * call stationDidChange(). The settings page passes the copy to the library at that point, while
 * the creating page hands it over when "Create" is tapped. Typed names reach the copy when editing
 * ends, so code that reads the station calls endTyping() first. Library changes flow back through
 * observers, which drop podcasts no longer held and close the settings of a deleted station.
 */
#include "host/pages/StationPages.h"

#include <algorithm>

#include "host/pages/LibraryPages.h"
#include "platform/base/Text.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controls/Switch.h"
#include "platform/text/Label.h"
#include "quellan/flow/DefaultDetailsProviding.h"
#include "quellan/podcast/StationDetailViewController.h"

namespace host {

using namespace ui;
using quellan::StationDetailViewController;

namespace {

// A text field with the station's name.
class NameCell : public TableViewCell {
public:
    explicit NameCell(const std::string& name) {
        field_->setText(name);
        field_->setPlaceholder(AttributedString("Name"));
        contentView().addSubview(field_);
    }

    TextField& field() const { return *field_; }

    void layoutSubviews() override {
        TableViewCell::layoutSubviews();
        // Set at layout rather than in the constructor, so that a later layout picks up a changed
        // text size.
        field_->setFont(Font::preferred(TextStyle::body, traitCollection()));
        field_->setFrame(contentView().bounds().inset(contentView().layoutMargins()));
    }

private:
    const Ref<TextField> field_ = ui::make<TextField>();
};

}  // namespace

StationPage::StationPage(Ref<SampleLibrary> library, Station station)
    : RowsPage(TableStyle::grouped), library_(std::move(library)), station_(std::move(station)) {}

void StationPage::viewDidLoad() {
    RowsPage::viewDidLoad();
    constexpr double spaceAtEnd = 32;
    tableView().setTableFooterView(ui::make<View>(Rect{0, 0, 0, spaceAtEnd}));
    showStation();
    // The closure holds the page weakly, so the subscription does not keep a closed page alive.
    library_->observeChanges(this, [self = Weak<StationPage>(this)](velmora::LibraryChange change) {
        auto page = self.lock();
        if (page && change == velmora::LibraryChange::shows) page->showsDidChange();
    });
}

void StationPage::showsDidChange() {
    // Drops podcasts that have left the library. This does not call stationDidChange(); the
    // shorter list goes out with the next edit or with "Create".
    std::erase_if(station_.podcasts, [this](const Podcast* podcast) { return !library_->isHeld(*podcast); });
    showPodcasts();
}

void StationPage::showStation() {
    std::vector<Group> groups = {{"Name", {nameRow()}},
                                 {"Episodes",
                                  {switchRow("Only Unplayed", &Station::playsOnlyUnplayed),
                                   switchRow("Newest First", &Station::beginsWithNewest)}},
                                 {"Podcasts", {}}};
    if (auto button = lastButton()) groups.push_back({{}, {*button}});
    // Must come before showPodcasts(), which replaces the rows of a group that has to exist
    // already.
    show(std::move(groups));
    showPodcasts();
}

void StationPage::showPodcasts() {
    // Position of "Podcasts" in showStation(), after "Name" (0) and "Episodes" (1). Change both
    // together.
    constexpr int group = 2;
    std::vector<Row> podcasts;
    for (const SampleLibrary::Show& show : library_->heldShows()) podcasts.push_back(podcastRow(*show.podcast));
    replaceRows(group, std::move(podcasts));
}

StationPage::Row StationPage::nameRow() {
    return {[this] {
        auto cell = ui::make<NameCell>(station_.title);
        cell->field().setDelegate(this);
        // Remembers the field of the latest cell, weakly because the cell owns it, so that
        // endTyping() can reach it.
        nameField_ = cell->field();
        return cell;
    }};
}

// Takes over the typed name once it is cleaned up. If "News" is cleared, the title falls back to
// "News", the field shows it again, and the comparison returns before anything is reported as
// changed.
void StationPage::didEndEditing(TextField& name) {
    std::string title = evenlySpaced(name.text());
    if (title.empty()) title = station_.title;
    name.setText(title);
    if (title == station_.title) return;
    station_.title = std::move(title);
    stationDidChange();
}

// Giving up the focus ends editing, which runs didEndEditing() and so brings station_ up to date.
// Does nothing if the name's cell is gone or was never made.
void StationPage::endTyping() {
    if (auto field = nameField_.lock()) field->resignFirstResponder();
}

StationPage::Row StationPage::switchRow(std::string title, bool Station::*setting) {
    return {[this, title = std::move(title), setting] {
        auto cell = ui::make<TableViewCell>();
        auto toggle = ui::make<Switch>();
        toggle->setOn(station_.*setting);
        toggle->addTarget(this, ControlEvent::valueChanged, [this, setting](Control& toggle) {
            // `setting` points to a member of Station, so one function serves both switches.
            station_.*setting = static_cast<Switch&>(toggle).isOn();
            stationDidChange();
        });
        cell->textLabel().setText(title);
        cell->setAccessoryView(toggle);
        return cell;
    }};
}

StationPage::Row StationPage::podcastRow(const Podcast& podcast) {
    auto makeCell = [this, &podcast] {
        // Podcasts are compared by address, here and in toggle(), so both must use the library's
        // own objects.
        bool isPlayed = std::ranges::count(station_.podcasts, &podcast);
        auto cell = ui::make<TableViewCell>();
        cell->textLabel().setText(podcast.title);
        cell->setAccessoryType(isPlayed ? CellAccessory::checkmark : CellAccessory::none);
        showCover(podcast, *cell);
        return cell;
    };
    return {makeCell, [this, &podcast] { toggle(podcast); }, coverRowHeight};
}

void StationPage::toggle(const Podcast& podcast) {
    endTyping();
    // erase() returns how many entries it removed: 1 means the podcast was in the station and is
    // now out, 0 means it was not, so it is added at the end.
    if (!std::erase(station_.podcasts, &podcast)) station_.podcasts.push_back(&podcast);
    stationDidChange();
    showPodcasts();
}

// Closes the page in the way it was opened. In a stack of 3 pages it pops the last one; as the
// only page of a stack, or without one, it is replaced by the default details or, failing that,
// dismissed.
void StationPage::leave() {
    NavigationController* stack = navigationController();
    bool isOnTop = stack && stack->viewControllers().size() > 1;
    if (isOnTop) return void(stack->pop(true));
    if (!quellan::replaceByDefaultDetails(*this)) dismissAnimated(true);
}

CreateStationPage::CreateStationPage(Ref<SampleLibrary> library, std::string title)
    : StationPage(std::move(library), {.title = std::move(title)}) {
    setTitle("New Station");
    navigationItem().setRightItem(ui::make<BarButtonItem>("Create", [this](BarButtonItem&) { create(); }));
}

void CreateStationPage::create() {
    // Without this, a name still being typed would be missing from the new station.
    endTyping();
    library()->addStation(station());
    leave();
}

StationSettingsPage::StationSettingsPage(Ref<SampleLibrary> library, SampleLibrary::Station station)
    : StationPage(std::move(library), std::move(station)) {
    setTitle("Station Settings");
    // Reacts to all kinds of library change, unlike the base class's observer, which filters for
    // shows.
    this->library()->observeChanges(this, [self = Weak<StationSettingsPage>(this)](velmora::LibraryChange) {
        if (auto page = self.lock()) page->leaveIfDeleted();
    });
}

void StationSettingsPage::viewDidAppear(bool animated) {
    StationPage::viewDidAppear(animated);
    // Catches a deletion that happened while another page covered this one, when leaveIfDeleted()
    // returned early.
    leaveIfDeleted();
}

// Built from the station's name, not its title. Renaming changes the title alone, so the page
// still finds its station afterwards.
std::string StationSettingsPage::uuid() const { return SampleLibrary::uuid("station/" + station().name); }

void StationSettingsPage::stationDidChange() { library()->changeStation(station()); }

std::optional<StationPage::Row> StationSettingsPage::lastButton() {
    return button("Delete Station", Color::tintRed(), [this] {
        // Makes the question below show the name as just typed.
        endTyping();
        askBeforeDeletion(station().title, "Its podcasts stay in your library.",
                          [self = Weak<StationSettingsPage>(this)](bool isConfirmed) {
                              auto page = self.lock();
                              if (page && isConfirmed) page->deleteStation();
                          });
    });
}

void StationSettingsPage::deleteStation() {
    // Success needs no handler here: the page closes through leaveIfDeleted() when the library
    // reports the change.
    library()->deleteStation(uuid()).then(nullptr, [](const auto&) { showFailure("Not Deleted"); });
}

// Closes the page if the station was deleted. Also closes the station's own page if it is below this one.
void StationSettingsPage::leaveIfDeleted() {
    if (library()->heldStation(uuid())) return;
    NavigationController* stack = navigationController();
    auto pages = stack ? stack->viewControllers() : std::vector<Ref<ViewController>>();
    if (stack && stack->topViewController() != this) return;  // already closing, or covered until viewDidAppear()
    // The size check comes first because end()[-2] needs at least two pages.
    bool isAboveStation = pages.size() > 1 && as<StationDetailViewController>(pages.end()[-2]);
    if (!isAboveStation) return leave();
    // Removes this page and the station's page in one step: of 3 pages, 1 remains. If these two
    // were the whole stack, nothing remains to show, so the default details take over.
    pages.resize(pages.size() - 2);
    if (!pages.empty()) return stack->setViewControllers(std::move(pages), true);
    if (!quellan::replaceByDefaultDetails(*this)) leave();
}

}  // namespace host
