#include "kit/presenters/PurchasesPresenter.h"

#include "kit/models/Page.h"

namespace velmora {

Load PurchasesPresenter::load() {
    return {store_->purchases(), [this](const Ref<Page>& page) -> Ref<ui::Error> {
                std::vector<Ref<Shelf>> shelves;
                for (const auto& shelf : page->shelves) {
                    if (!shelf) continue;
                    ShelfContent content = *shelf;
                    content.contentType = ShelfContentType::smallLockup;
                    content.isHorizontal = false;
                    content.url.reset();
                    shelves.push_back(make<Shelf>(std::move(content)));
                }
                shelves = checked(shelves);  // without what is no lockup
                isNothingBought_ = page->shelves.empty();
                if (shelves.empty() && !isNothingBought_) return make<LoadError>(LoadError::Kind::empty);
                setShelves(std::move(shelves));
                return nullptr;
            }};
}

}  // namespace velmora
