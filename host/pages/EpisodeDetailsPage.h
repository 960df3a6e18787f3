/*
 * Declares the page for one episode, a table whose few rows are known in advance. The page builds
 * and measures them itself, and leaves playback and navigation to the controller that it shares.
 */
#pragma once

#include "host/player/EpisodeController.h"
#include "platform/controllers/TableViewController.h"
#include "platform/text/AttributedString.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace velmora {
struct LibraryEpisodeLockup;
}

namespace host {

// Shows the details of an episode, with a tile that plays it.
class EpisodeDetailsPage : public quellan::MeasuredPage<ui::TableViewController> {
public:
    EpisodeDetailsPage(EpisodeController& episodes, const Episode& episode, std::optional<std::string> stationUuid);

    void viewDidLoad() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

    int numberOfItems(ui::CollectionView&, int) override { return rowCount; }
    ui::Ref<ui::CollectionViewCell> cellForItem(ui::CollectionView&, ui::IndexPath path) override;
    double heightForRow(ui::CollectionView& list, ui::IndexPath path) override;
    bool shouldHighlightItem(ui::CollectionView&, ui::IndexPath) override { return false; }

private:
    // The values are the rows' positions from the top. rowCount has to stay last, since its value,
    // 3, is the number of rows.
    enum Row { header, quickPlay, description, rowCount };

    // Text wraps differently at another width, so the heights have to be measured again.
    void pageSizeDidChange() override { reloadData(); }
    void reloadData();
    ui::Ref<ui::CollectionViewCell> makeHeader();
    ui::Ref<ui::CollectionViewCell> makeQuickPlay();
    ui::Ref<ui::CollectionViewCell> makeDescription();
    ui::AttributedString descriptionText();
    void play();

    const ui::Ref<EpisodeController> episodes_;
    // Not a copy: the episode must outlive the page.
    const Episode& episode_;
    const std::optional<std::string> stationUuid_;  // the station that continues after the episode
    const ui::Ref<velmora::LibraryEpisodeLockup> lockup_;
};

}  // namespace host
