#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace ui {
class TransitionCoordinator;
}

namespace quellan {

// Base of the delegates for hints and results, which measure rows with the page's traits. Call update() before setting
// the list's delegate.
class SearchListDelegate : public ui::Object, public virtual ui::FlowLayoutDelegate {
public:
    // Sets pageTraits() and reloads `list`, which may be null. With a coordinator, reloads alongside the transition.
    void update(Ref<const PageTraitEnvironment> pageTraits, ui::CollectionView* list);
    void update(Ref<const PageTraitEnvironment> pageTraits, ui::TransitionCoordinator& coordinator,
                ui::CollectionView* list);

protected:
    const PageTraitEnvironment& pageTraits() const { return *pageTraits_; }

private:
    Ref<const PageTraitEnvironment> pageTraits_;
};

}  // namespace quellan
