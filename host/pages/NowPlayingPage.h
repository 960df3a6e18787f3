/*
 * Declares the page of the player. It keeps a subscription to the player for as long as it lives,
 * and remembers the episode on show to tell a new one from mere progress.
 */
#pragma once

#include "host/pages/CoverView.h"
#include "host/pages/PlayerButtons.h"
#include "host/player/EpisodeController.h"
#include "platform/controllers/ViewController.h"
#include "platform/controls/ProgressBar.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"

namespace host {

// The player's page, presented over the tabs. Closes after the last episode.
class NowPlayingPage : public ui::ViewController {
public:
    explicit NowPlayingPage(EpisodeController& episodes);

    void loadView() override;
    void viewDidLayoutSubviews() override;

private:
    void showPlayer();
    void showEpisode(const Episode& episode);
    void layOutTop(const ui::Rect& room);
    void layOutControls(ui::Rect& room);

    const ui::Ref<EpisodeController> episodes_;
    // Declared before the buttons, because members are initialized in this order and the buttons
    // are made with the player.
    const ui::Ref<Player> player_;
    // Null until the first episode is shown. The page doesn't own it.
    const Episode* shownEpisode_ = nullptr;

    const ui::Ref<IconButton> closeButton_, moreButton_;
    const ui::Ref<CoverView> cover_ = ui::make<CoverView>();
    const ui::Ref<quellan::DynamicTypeLabel> title_;
    const ui::Ref<quellan::DynamicTypeButton> podcast_;
    const ui::Ref<ui::ProgressBar> progress_ = ui::make<ui::ProgressBar>();
    const ui::Ref<quellan::DynamicTypeLabel> elapsed_, remaining_;
    const ui::Ref<IconButton> backButton_, playButton_, aheadButton_;
    // Declared last and so destroyed first, before the views that its callback changes.
    ui::Subscription changes_;
};

}  // namespace host
