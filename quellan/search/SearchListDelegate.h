#pragma once

#include "platform/lists/FlowLayout.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace ui {
class TransitionCoordinator;
}

namespace quellan {

// Lays out a list of the search page, whose rows are measured by the page's traits. Call update() before the list is
// given its delegate.
class SearchListDelegate : public ui::Object, public virtual ui::FlowLayoutDelegate {
public:
    // On a change of size the list follows together with its page.
    void update(Ref<const PageTraitEnvironment> pageTraits, ui::CollectionView* list);
    void update(Ref<const PageTraitEnvironment> pageTraits, ui::TransitionCoordinator& coordinator,
                ui::CollectionView* list);

protected:
    const PageTraitEnvironment& pageTraits() const { return *pageTraits_; }

private:
    Ref<const PageTraitEnvironment> pageTraits_;
};

}  // namespace quellan
