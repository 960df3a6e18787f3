#include "kit/models/Page.h"

#include "kit/models/TodayCard.h"

namespace velmora {

Ref<ArticlePage> ArticlePage::copy(const Ref<ArticlePage>& page, const Ref<TodayCard>& card) {
    if (!page && !card) return nullptr;
    auto copy = make<ArticlePage>();
    if (page) {
        static_cast<PageContent&>(*copy) = *page;
        copy->card = page->card;
    }
    if (card) copy->card = card;
    return copy;
}

}  // namespace velmora
