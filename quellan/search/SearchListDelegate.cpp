/*
 * Stores the page traits before any reload, so that rows are measured again with the new values.
 */
#include "quellan/search/SearchListDelegate.h"

#include "platform/controllers/TransitionCoordinator.h"

namespace quellan {

void SearchListDelegate::update(Ref<const PageTraitEnvironment> pageTraits, ui::CollectionView* list) {
    pageTraits_ = std::move(pageTraits);
    if (list) list->reloadData();
}

void SearchListDelegate::update(Ref<const PageTraitEnvironment> pageTraits, ui::TransitionCoordinator& coordinator,
                                ui::CollectionView* list) {
    pageTraits_ = std::move(pageTraits);
    // Holds the list by reference count, because the animation block may run after this function
    // has returned.
    coordinator.animateAlongside([list = Ref<ui::CollectionView>(list)] {
        if (list) list->reloadData();
    });
}

}  // namespace quellan
