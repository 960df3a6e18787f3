#pragma once

#include "host/pages/RowsPage.h"
#include "host/services/SampleLibrary.h"
#include "platform/controllers/InputPage.h"
#include "platform/text/TextField.h"

namespace host {

// Base of pages that edit a station: its name, its podcasts and the order of its episodes.
class StationPage : public RowsPage, public virtual ui::TextFieldDelegate {
public:
    void viewDidLoad() override;
    void didEndEditing(ui::TextField& name) override;  // restores the former name if the field is empty

protected:
    StationPage(ui::Ref<SampleLibrary> library, SampleLibrary::Station station);

    const ui::Ref<SampleLibrary>& library() const { return library_; }
    const SampleLibrary::Station& station() const { return station_; }
    void endTyping();
    void leave();

    virtual void stationDidChange() {}
    virtual std::optional<Row> lastButton() { return {}; }

private:
    using Station = SampleLibrary::Station;

    Row nameRow();
    Row switchRow(std::string title, bool Station::*setting);
    Row podcastRow(const Podcast& podcast);
    void toggle(const Podcast& podcast);
    void showStation();
    void showPodcasts();
    void showsDidChange();

    const ui::Ref<SampleLibrary> library_;
    Station station_;
    ui::Weak<ui::TextField> nameField_;
};

// Creates a station when the user taps "Create" in the navigation bar.
class CreateStationPage : public StationPage, public ui::InputPage {
public:
    CreateStationPage(ui::Ref<SampleLibrary> library, std::string title);

    bool hasUnsentInput() const override { return true; }

private:
    void create();
};

// Edits an existing station. Each change is saved immediately.
class StationSettingsPage : public StationPage {
public:
    StationSettingsPage(ui::Ref<SampleLibrary> library, SampleLibrary::Station station);

    void viewDidAppear(bool animated) override;

private:
    void stationDidChange() override;
    std::optional<Row> lastButton() override;
    std::string uuid() const;
    void deleteStation();
    void leaveIfDeleted();
};

}  // namespace host
