/*
 * Builds the updates page from a link to the purchases, the available updates and the recent ones.
 * A load fills both lists and observes the state of the available apps. When one of them becomes
 * openable, appDidChange moves its lockup to the top of recent_ within an update of the view, then
 * refreshes the badge. Index paths use the values of UpdatesSection as section numbers, so
 * lookups, taps and moves all depend on the order of that enum.
 */
#include "kit/presenters/UpdatesPresenter.h"

#include <algorithm>

#include "kit/actions/AppActions.h"
#include "kit/actions/DialogActions.h"
#include "kit/actions/FlowAction.h"
#include "kit/base/LocalizedString.h"
#include "kit/models/Paragraph.h"

namespace velmora {

namespace {

std::string plainText(const Paragraph::Text& text) {
    auto* styled = std::get_if<ui::AttributedString>(&text.value);
    return styled ? styled->text() : std::get<std::string>(text.value);
}

}  // namespace

std::string displayName(UpdatesLinkType) { return localizedString("UPDATES_PURCHASES"); }

UpdatesPresenter::UpdatesPresenter(Ref<StoreDataProviderProtocol> store, Ref<AppStateController> appStates)
    : store_(std::move(store)), appStates_(std::move(appStates)) {}

Load UpdatesPresenter::load() {
    return {store_->updates(), [this](const Ref<Updates>& updates) {
                // Nulls are dropped here because the code below dereferences the lockups of both
                // lists without a check.
                available_ = withoutNull(updates->available);
                recent_ = withoutNull(updates->recent);
                for (const auto& lockup : available_) follow(lockup->tolmId);
            }};
}

void UpdatesPresenter::showContent() {
    LoadingCycle::showContent();
    showBadge();
}

void UpdatesPresenter::showBadge() {
    if (auto view = viewAs<UpdatesPresenterView>()) view->setUpdateBadgeCount(int(available_.size()));
}

// The list.

std::vector<UpdatesSection> UpdatesPresenter::sections() const {
    // Must match the order of the enum: a path's section is cast straight to UpdatesSection.
    return {UpdatesSection::links, UpdatesSection::available, UpdatesSection::recent};
}

const UpdatesPresenter::Lockups* UpdatesPresenter::lockups(UpdatesSection section) const {
    switch (section) {
        case UpdatesSection::available:
            return &available_;
        case UpdatesSection::recent:
            return &recent_;
        case UpdatesSection::links:
            break;
    }
    return nullptr;
}

int UpdatesPresenter::numberOfItems(UpdatesSection section) const {
    auto* lockups = this->lockups(section);
    // The links section has no lockups but one row, the link to the purchases.
    return lockups ? int(lockups->size()) : 1;
}

std::optional<std::string> UpdatesPresenter::title(UpdatesSection section) const {
    auto* lockups = this->lockups(section);
    if (!lockups || lockups->empty()) return {};
    // Compares addresses, not contents: lockups() returns a pointer to one of the two members.
    return localizedString(lockups == &available_ ? "UPDATES_AVAILABLE" : "UPDATES_RECENT");
}

Ref<Lockup> UpdatesPresenter::lockup(ui::IndexPath path) const {
    // A section number outside the enum passes through the switch in lockups() and gives null,
    // like the links section.
    auto* lockups = this->lockups(UpdatesSection(path.section));
    return lockups && path.item >= 0 && path.item < int(lockups->size()) ? (*lockups)[path.item] : nullptr;
}

std::optional<UpdatesLinkType> UpdatesPresenter::linkType(ui::IndexPath path) const {
    bool isLink = path == ui::IndexPath{int(UpdatesSection::links), 0};
    return isLink ? std::optional(UpdatesLinkType::purchases) : std::nullopt;
}

// Taps.

void UpdatesPresenter::didSelectItem(ui::IndexPath path) {
    if (linkType(path)) return perform(make<FlowAction>(FlowPage::purchases), nullptr);
    if (auto lockup = this->lockup(path)) perform(lockup->clickAction, lockup);
}

bool UpdatesPresenter::isReleaseNotesCollapsed(ui::IndexPath path) const {
    auto lockup = this->lockup(path);
    // Expansion is stored by app, not by index path, so it survives a reload and the move to the
    // recent updates. Without a lockup the answer is false.
    return lockup && !expanded_.contains(lockup->tolmId);
}

void UpdatesPresenter::didTapMoreReleaseNotes(ui::IndexPath path, bool isCompact) {
    auto lockup = this->lockup(path);
    auto view = viewAs<UpdatesPresenterView>();
    if (!view || !lockup || !lockup->releaseNotes) return;
    if (isCompact) {
        // The closure captures by reference, so the view must run it before performUpdates
        // returns.
        return view->performUpdates({{{CollectionPresenterViewUpdate::Reload{path}}}},
                                    [&] { expanded_.insert(lockup->tolmId); });
    }
    auto ok = make<Action>();
    ok->title = localizedString("ACTION_OK");
    auto notes = make<AlertAction>();
    notes->title = lockup->title;
    notes->message = plainText(lockup->releaseNotes->text);
    notes->buttonActions = {ok};
    notes->isCancelable = false;
    perform(notes, lockup);
}

void UpdatesPresenter::updateAll() { perform(make<UpdateAllAction>(), nullptr); }

// The apps.

void UpdatesPresenter::follow(const TolmId& app) {
    // Each load calls this again for the apps it lists; the set keeps an app from getting a second
    // observer. Without a controller nothing is recorded.
    if (!appStates_ || !followed_.insert(app).second) return;
    appStates_->stateMachine(app)->addObserver(
        this, [this, app](const AppStateMachine& machine) { appDidChange(app, machine.currentState()); });
}

void UpdatesPresenter::appDidChange(const TolmId& app, const AppState& state) {
    auto updated = std::ranges::find(available_, app, [](const auto& lockup) { return lockup->tolmId; });
    auto view = viewAs<UpdatesPresenterView>();
    // The observer stays after the move, so later changes of the same app arrive here too. They
    // find nothing in available_ and are ignored.
    if (!view || updated == available_.end() || !std::holds_alternative<AppState::Openable>(state.value)) return;
    // If the third available app was updated, the move goes from section 1, item 2 to section 2,
    // item 0.
    ui::IndexPath from{int(UpdatesSection::available), int(updated - available_.begin())};
    ui::IndexPath to{int(UpdatesSection::recent), 0};
    view->performUpdates({{{CollectionPresenterViewUpdate::Move{from, to}}}}, [&] {
        // Insert before erasing: erase invalidates the iterator that the lockup is read from.
        recent_.insert(recent_.begin(), *updated);
        available_.erase(updated);
    });
    // Must follow the update, because the count is the size of available_ after the removal.
    showBadge();
}

}  // namespace velmora
