/*
 * Copies pages shallowly: the copy gets its own list of shelves but refers to the same shelves,
 * artwork and card as the original.
 */
#include "kit/models/Page.h"

#include "kit/models/Review.h"
#include "kit/models/TodayCard.h"

namespace velmora {

template <class Class>
static Ref<Class> copyOf(const Class& page) {
    auto copy = make<Class>();
    // Assigns only the PageContent part; fields that a subclass adds must be set by the calling
    // override.
    static_cast<PageContent&>(*copy) = page;
    return copy;
}

Ref<Page> Page::copy() const { return copyOf(*this); }

Ref<Page> ReviewsPage::copy() const {
    auto copy = copyOf(*this);
    copy->selectedReview = selectedReview;
    return copy;
}

Ref<Page> ArticlePage::copy() const {
    auto copy = copyOf(*this);
    copy->card = card;
    return copy;
}

Ref<ArticlePage> ArticlePage::copy(const Ref<ArticlePage>& page, const Ref<TodayCard>& card) {
    if (!page && !card) return nullptr;
    // The virtual copy() returns a Ref<Page>, hence the cast back.
    auto copy = page ? ui::as<ArticlePage>(page->copy()) : make<ArticlePage>();
    if (card) copy->card = card;
    return copy;
}

}  // namespace velmora
