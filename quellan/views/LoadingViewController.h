#pragma once

#include "platform/controllers/ViewController.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// Shown while the app starts.
class LoadingViewController : public MeasuredPage<ui::ViewController> {
public:
    LoadingViewController();

    void loadView() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
};

}  // namespace quellan
