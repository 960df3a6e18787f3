#pragma once

#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/ShelfListPresenter.h"

namespace velmora {

class RecentlyUpdatedPresenterView : public virtual PresenterCollectionView, public virtual RefreshablePresenterView {};

// Presents the shows in the library that have new episodes.
class RecentlyUpdatedPresenter : public ShelfListPresenter {
public:
    // Hide the section's title if the navigation bar shows it.
    RecentlyUpdatedPresenter(Ref<LibraryDataProviderProtocol> library, bool hideSectionTitle);

    void setView(Weak<RecentlyUpdatedPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::optional<std::string> pageTitle() const override;

protected:
    Load load() override;

private:
    const Ref<LibraryDataProviderProtocol> library_;
    const bool hidesSectionTitle_;
};

}  // namespace velmora
