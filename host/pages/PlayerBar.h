#pragma once

#include "host/pages/CoverView.h"
#include "host/pages/PlayerButtons.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/Theme.h"

namespace ui {
class BarBackground;
}

namespace host {

// Shows the player's episode above the tab bar, with two buttons. A tap elsewhere on the bar opens the player's page.
class PlayerBar : public ui::Control {
public:
    explicit PlayerBar(ui::Ref<Player> player);

    void showPlayer();
    bool isInUse() const { return isInUse_; }  // whether showPlayer() has found an episode

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;
    void setHighlighted(bool highlighted) override;

private:
    double sideMargin() const;

    const ui::Ref<Player> player_;
    const Episode* shownEpisode_ = nullptr;  // the latest episode, visible until the bar has disappeared
    bool isInUse_ = false;
    const ui::Ref<ui::BarBackground> background_;
    const ui::Ref<CoverView> cover_ = ui::make<CoverView>();
    const ui::Ref<quellan::DynamicTypeLabel> title_, podcast_;
    const ui::Ref<IconButton> playButton_, aheadButton_;
};

}  // namespace host
