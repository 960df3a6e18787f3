#pragma once

#include "kit/presenters/ShelfListPresenter.h"
#include "kit/providers/CurrentStore.h"

namespace velmora {

class PurchasesPresenterView : public virtual ItemPresenterView, public virtual ReloadablePresenterView {};

// Presents everything that the account has bought, as small lockups.
class PurchasesPresenter : public ShelfListPresenter {
public:
    explicit PurchasesPresenter(Ref<StoreDataProviderProtocol> store = currentStore());

    void setView(Weak<PurchasesPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    bool isNothingBought() const { return isNothingBought_; }  // false until the purchases are loaded

protected:
    Load load() override;

private:
    const Ref<StoreDataProviderProtocol> store_;
    const ui::Subscription changes_;
    bool isNothingBought_ = false;
};

}  // namespace velmora
