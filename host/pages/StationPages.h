#pragma once

#include "host/pages/RowsPage.h"
#include "host/services/SampleLibrary.h"

namespace host {

// What a station is called, and what it plays.
class StationPage : public RowsPage {
public:
    void viewDidLoad() override;

protected:
    StationPage(ui::Ref<SampleLibrary> library, SampleLibrary::Station station);

    const ui::Ref<SampleLibrary>& library() const { return library_; }
    const SampleLibrary::Station& station() const { return station_; }
    void leave();

    virtual void stationDidChange() {}
    virtual Row lastButton() = 0;

private:
    using Station = SampleLibrary::Station;

    Row nameRow();
    Row switchRow(std::string title, bool Station::*setting);
    Row podcastRow(const Podcast& podcast);
    void toggle(const Podcast& podcast);
    void showStation();

    const ui::Ref<SampleLibrary> library_;
    Station station_;
};

class CreateStationPage : public StationPage {
public:
    CreateStationPage(ui::Ref<SampleLibrary> library, std::string title);

private:
    Row lastButton() override;
};

// Its changes hold at once.
class StationSettingsPage : public StationPage {
public:
    StationSettingsPage(ui::Ref<SampleLibrary> library, SampleLibrary::Station station);

private:
    void stationDidChange() override;
    Row lastButton() override;
    void deleteStation();
    void leaveStation();
};

}  // namespace host
