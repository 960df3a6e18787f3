#pragma once

#include "host/pages/CoverView.h"
#include "host/player/EpisodeController.h"
#include "platform/controllers/ViewController.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/theme/Theme.h"

namespace host {

class IconButton;

// All about one episode, with a button to play it.
class EpisodeDetailsPage : public quellan::MeasuredPage<ui::ViewController> {
public:
    EpisodeDetailsPage(EpisodeController& episodes, const Episode& episode, std::optional<std::string> stationUuid);

    void loadView() override;
    void viewDidLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    ui::ScrollView* contentScrollView() override { return list_.get(); }

private:
    void play();
    void showState();
    double layOutHeader(const ui::Rect& column);

    const ui::Ref<EpisodeController> episodes_;
    const Episode& episode_;
    const std::optional<std::string> stationUuid_;  // whose episodes are played next

    const ui::Ref<ui::ScrollView> list_ = ui::make<ui::ScrollView>();
    const ui::Ref<CoverView> cover_ = ui::make<CoverView>();
    const ui::Ref<quellan::DynamicTypeLabel> caption_, title_, state_, summary_;
    const ui::Ref<quellan::DynamicTypeButton> podcast_, playButton_;
    const ui::Ref<IconButton> moreButton_;
};

}  // namespace host
