/*
 * Runs the debug page as a table over settings_, where the kind of a setting decides how its row
 * behaves. Action rows can be highlighted and run their function on selection; switch rows ignore
 * selection and write to the user defaults when the switch changes. A change of the defaults
 * reloads the table, so the switches also follow changes made elsewhere. cellForItem() and
 * willDisplayCell() must agree on the cell class for each kind.
 */
#include "quellan/debug/DebugSettingsViewController.h"

#include "kit/base/VLKClient.h"
#include "kit/metrics/MetricsRecorder.h"
#include "platform/base/Cases.h"
#include "platform/base/NotificationCenter.h"
#include "platform/base/Url.h"
#include "platform/controls/Switch.h"
#include "platform/lists/TableViewCell.h"
#include "platform/text/Label.h"
#include "quellan/debug/VLEventDebugControllerGenerator.h"
#include "quellan/flow/DebugSettings.h"
#include "quellan/flow/DoneItem.h"

namespace quellan {

namespace {

using Setting = DebugSettingsViewController::Setting;

// A row with a switch at its end. It can't be selected, so the switch is the one control that
// reacts.
class BoolSettingCell : public ui::TableViewCell {
public:
    static const ui::CellClass cellClass;

    BoolSettingCell() {
        setSelectionStyle(ui::CellSelectionStyle::none);
        setAccessoryView(control);
    }

    const Ref<ui::Switch> control = make<ui::Switch>();
};

// Initialized at compile time, so it is ready whatever the order in which other static objects are
// built. cellForItem() finds the registered class by this name.
constinit const ui::CellClass BoolSettingCell::cellClass{"BoolSettingCell", ui::makeCell<BoolSettingCell>};

}  // namespace

// Compares the host alone; scheme, path and query don't matter.
bool DebugSettingsViewController::isActivation(const ui::Url& url) { return url.host() == "debug"; }

DebugSettingsViewController::DebugSettingsViewController(std::vector<Section> settings)
    : TableViewController(ui::TableStyle::grouped), settings_(std::move(settings)) {
    setTitle("Debug");
    addDoneItem(*this, *this);
}

// Each call adds another section, so call it once per page. It may come before or after the view
// is loaded: a table that isn't loaded yet reads settings_ later.
void DebugSettingsViewController::appendMetricsSection() {
    if (!VLKClient::current().isInternalBuild()) return;
    // A lambda in a member function may call the private showMetricsEvents().
    auto show = [](DebugSettingsViewController& page) { page.showMetricsEvents(); };
    settings_.push_back({"Metrics", {{Setting::Action{"Show Metrics Events", show}}}});
    if (auto* table = tableViewIfLoaded()) table->reloadData();
}

void DebugSettingsViewController::showMetricsEvents() {
    // Without a recorder, the row does nothing.
    if (debugMetricsRecorder_) show(VLEventDebugControllerGenerator(debugMetricsRecorder_->events()).viewController());
}

void DebugSettingsViewController::viewDidLoad() {
    TableViewController::viewDidLoad();
    tableView().registerCell(ui::TableViewCell::cellClass);
    // When a row is reloaded, its registered cell is reused, so that the switch finishes its animation.
    tableView().registerCell(BoolSettingCell::cellClass);
    // The handler uses a bare `this`, so the subscription is kept in a member and doesn't outlive
    // the page.
    userDefaultsObserver_ = ui::NotificationCenter::main().observeFrom(
        userDefaults_, ui::UserDefaults::didChange, [this](const ui::Notification&) { tableView().reloadData(); });
}

// Rows.

Ref<ui::CollectionViewCell> DebugSettingsViewController::cellForItem(ui::CollectionView& list, ui::IndexPath path) {
    bool isSwitch = std::holds_alternative<Setting::BoolSetting>(setting(path).value);
    return list.dequeueCell(isSwitch ? BoolSettingCell::cellClass.name : ui::TableViewCell::cellClass.name, path);
}

void DebugSettingsViewController::willDisplayCell(ui::CollectionView&, ui::CollectionViewCell& cell,
                                                  ui::IndexPath path) {
    auto& row = dynamic_cast<ui::TableViewCell&>(cell);
    std::visit(ui::Cases{
                   [&](const Setting::Action& action) { row.textLabel().setText(action.title); },
                   [&](const Setting::BoolSetting& setting) {
                       row.textLabel().setText(setting.title);
                       DebugSettings settings(userDefaults_);
                       // The cast holds because cellForItem() chose this class for the same kind
                       // of setting; otherwise it would throw.
                       auto& control = *dynamic_cast<BoolSettingCell&>(row).control;
                       // Animated, so that a switch in a reused cell glides to a value changed
                       // elsewhere.
                       control.setOn(settings.isOn(setting.key, setting.defaultValue), true);
                       // Copies the setting and the DebugSettings, which are local to this call or
                       // owned by the page. The control is taken by reference, as a Ref to it in
                       // its own handler would keep it alive.
                       auto store = [=, &control](ui::Control&) mutable {
                           settings.setOn(setting.key, control.isOn());
                       };
                       control.addTarget(this, ui::ControlEvent::valueChanged, store);
                   },
               },
               setting(path).value);
}

bool DebugSettingsViewController::shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) {
    return std::holds_alternative<Setting::Action>(setting(path).value);
}

void DebugSettingsViewController::didSelectItem(ui::CollectionView& list, ui::IndexPath path) {
    // Null for a switch row, which is then just deselected.
    if (auto* action = std::get_if<Setting::Action>(&setting(path).value)) action->onSelect(*this);
    list.deselectItem(path, true);
}

}  // namespace quellan
