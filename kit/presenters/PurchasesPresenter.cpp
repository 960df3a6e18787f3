/*
 * Turns the account's purchases into vertical shelves of small lockups and refreshes them when the
 * purchases database announces a change. Having bought nothing counts as content, while an answer
 * with nothing usable is an error.
 */
#include "kit/presenters/PurchasesPresenter.h"

#include <algorithm>

#include "kit/base/VLKPurchasesDatabase.h"
#include "kit/models/Page.h"
#include "platform/base/NotificationCenter.h"

namespace velmora {

PurchasesPresenter::PurchasesPresenter(Ref<StoreDataProviderProtocol> store)
    : store_(std::move(store)),
      changes_(ui::NotificationCenter::main().observe(VLKPurchasesDatabase::purchasesChangedNotificationName,
                                                      [this](const auto&) { refresh(); })) {}

Load PurchasesPresenter::load() {
    return {store_->purchases(), [this](const Ref<Page>& page) -> Ref<ui::Error> {
                std::vector<Ref<Shelf>> shelves;
                for (const auto& shelf : page->shelves) {
                    if (!shelf || shelf->items.empty()) continue;
                    // Changes a copy, so the shelf in the store's page keeps its type, layout and
                    // url.
                    ShelfContent content = *shelf;
                    content.contentType = ShelfContentType::smallLockup;
                    content.isHorizontal = false;
                    content.url.reset();
                    shelves.push_back(make<Shelf>(std::move(content)));
                }
                // Judged by the page as received, before checked() removes items. It is also true
                // for a page without shelves, but a null shelf makes it false.
                isNothingBought_ =
                    std::ranges::all_of(page->shelves, [](const auto& shelf) { return shelf && shelf->items.empty(); });
                shelves = checked(shelves);  // removes items that are no lockups
                if (shelves.empty() && !isNothingBought_) return make<LoadError>(LoadError::Kind::empty);
                setShelves(std::move(shelves));
                return nullptr;
            }};
}

}  // namespace velmora
