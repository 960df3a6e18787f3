#pragma once

#include "kit/presenters/ShelfListPresenter.h"
#include "kit/providers/CurrentStore.h"

namespace velmora {

class PurchasesPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {};

// Presents everything that was bought with the account, as small lockups alone.
class PurchasesPresenter : public ShelfListPresenter {
public:
    explicit PurchasesPresenter(Ref<StoreDataProviderProtocol> store = currentStore());

    void setView(Weak<PurchasesPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    bool isNothingBought() const { return isNothingBought_; }  // as far as is known

protected:
    Load load() override;

private:
    const Ref<StoreDataProviderProtocol> store_;
    const ui::Subscription changes_;
    bool isNothingBought_ = false;
};

}  // namespace velmora
