#pragma once

#include <set>

#include "kit/models/Lockup.h"
#include "kit/models/Updates.h"
#include "kit/presenters/CollectionPresenterView.h"
#include "kit/presenters/LoadingCycle.h"
#include "kit/presenters/OfferButtonPresenter.h"
#include "kit/providers/CurrentStore.h"

namespace velmora {

// The sections of the updates page, in this order. They exist even if they are empty.
enum class UpdatesSection { links, available, recent };

enum class UpdatesLinkType { purchases };
std::string displayName(UpdatesLinkType type);

class UpdatesPresenterView : public virtual ActionPresenterView,
                             public virtual CollectionPresenterView,
                             public virtual ReloadablePresenterView {
public:
    virtual void setUpdateBadgeCount(int count) = 0;  // called after every change of the list
};

// Presents the available updates. When an app is updated, it moves to the recent ones.
class UpdatesPresenter : public LoadingCycle {
public:
    explicit UpdatesPresenter(Ref<StoreDataProviderProtocol> store = currentStore(),
                              Ref<AppStateController> appStates = OfferButtonPresenter::defaultController());

    void setView(Weak<UpdatesPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    std::vector<UpdatesSection> sections() const;
    int numberOfItems(UpdatesSection section) const;
    std::optional<std::string> title(UpdatesSection section) const;  // nullopt for `links` and empty sections
    Ref<Lockup> lockup(ui::IndexPath path) const;                    // null for a link and past the end
    std::optional<UpdatesLinkType> linkType(ui::IndexPath path) const;

    void didSelectItem(ui::IndexPath path);
    bool isReleaseNotesCollapsed(ui::IndexPath path) const;
    void didTapMoreReleaseNotes(ui::IndexPath path, bool isCompact);  // expands them, or shows an alert in wide windows
    void updateAll();

protected:
    Load load() override;
    void showContent() override;

private:
    using Lockups = std::vector<Ref<Lockup>>;

    const Lockups* lockups(UpdatesSection section) const;
    void follow(const TolmId& app);
    void appDidChange(const TolmId& app, const AppState& state);
    void showBadge();

    const Ref<StoreDataProviderProtocol> store_;
    const Ref<AppStateController> appStates_;
    Lockups available_, recent_;
    std::set<TolmId> followed_, expanded_;  // apps whose state is observed; apps with expanded release notes
};

}  // namespace velmora
