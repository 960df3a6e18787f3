#pragma once

#include "kit/presenters/SearchTermsPresenter.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace velmora {

using SearchHintsPresenterView = SearchTermsPresenterView;

// Presents search terms that match the text typed so far. If loading fails, the previous terms stay.
class SearchHintsPresenter : public SearchTermsPresenter {
public:
    explicit SearchHintsPresenter(Ref<StoreDataProviderProtocol> store) : store_(std::move(store)) {}

    const std::optional<std::string>& term() const { return term_; }
    void setTerm(std::optional<std::string> term);  // nullopt or an empty term clears the list at once

protected:
    Load load() override;
    bool isContentCurrent() const override { return false; }

private:
    bool hasTerm() const { return term_ && !term_->empty(); }

    const Ref<StoreDataProviderProtocol> store_;
    std::optional<std::string> term_;
};

}  // namespace velmora
