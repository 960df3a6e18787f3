/*
 * Declares a table page that is driven by data: sections of settings, each either an action or a
 * switch. The creator passes the sections, usually from makeDefaultSettings(), and may add a
 * metrics section and a recorder. The table then asks for counts, titles and cells by index into
 * the same list, so the list and the table must be kept in step.
 */
#pragma once

#include <variant>

#include "platform/base/UserDefaults.h"
#include "platform/controllers/TableViewController.h"
#include "quellan/Kit.h"

namespace ui {
class Url;
}

namespace velmora {
// Declared in its own namespace, since a declaration inside quellan would create a different
// class.
class InMemoryMetricsRecorder;
}

namespace quellan {

// The debug page, with two switches. In internal builds, it also has demo settings, tests and the recorded events.
class DebugSettingsViewController : public ui::TableViewController {
public:
    struct Setting {
        struct Action {
            std::string title;
            // Called without a check when the row is selected, so it must not be empty.
            std::function<void(DebugSettingsViewController&)> onSelect;
        };
        struct BoolSetting {
            std::string title;
            // Doesn't own its characters; they must live as long as the page, as constants do.
            std::string_view key;  // in UserDefaults::standard()
            bool defaultValue = false;
        };

        std::variant<Action, BoolSetting> value;
    };
    struct Section {
        std::string title;
        std::vector<Setting> items;
    };

    static bool isActivation(const ui::Url& url);  // whether the URL opens this page
    static std::vector<Section> makeDefaultSettings();

    explicit DebugSettingsViewController(std::vector<Section> settings);

    // Can be called after appendMetricsSection() too, because the recorder is looked up when the
    // row is selected.
    void setDebugMetricsRecorder(Ref<InMemoryMetricsRecorder> recorder) { debugMetricsRecorder_ = std::move(recorder); }
    void appendMetricsSection();

    void viewDidLoad() override;

    int numberOfSections(ui::CollectionView&) override { return int(settings_.size()); }
    int numberOfItems(ui::CollectionView&, int section) override { return int(settings_[section].items.size()); }
    std::optional<std::string> titleForHeader(ui::TableView&, int section) override { return settings_[section].title; }
    Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath path) override;
    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;

private:
    // Doesn't check the path, which must come from the table's current content.
    const Setting& setting(ui::IndexPath path) const { return settings_[path.section].items[path.item]; }
    void showMetricsEvents();

    const Ref<ui::UserDefaults> userDefaults_ = ui::UserDefaults::standard();
    // The table must be reloaded after a change here, or its counts no longer match.
    std::vector<Section> settings_;
    Ref<InMemoryMetricsRecorder> debugMetricsRecorder_;
    ui::Subscription userDefaultsObserver_;
};

}  // namespace quellan
