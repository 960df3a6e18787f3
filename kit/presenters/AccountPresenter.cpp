/*
 * Drives an account page that switches between two lists of sections: a form to sign in while
 * account_ is null, otherwise the account with its details and a button to sign out. The methods
 * for rows, titles, footers and taps choose by the type of the section. Signing in and out both
 * run through authenticate(), which marks the presenter as busy and, on failure, leaves a message
 * in refusal_ for the footer.
 */
#include "kit/presenters/AccountPresenter.h"

#include "kit/actions/ExternalUrlAction.h"
#include "kit/base/LoadError.h"
#include "kit/base/LocalizedString.h"
#include "platform/base/Cases.h"

namespace velmora {

using Section = AccountSectionType;

namespace {

// Valid only while nobody is signed in: with an account, index 1 is the Details section. Check
// account_ before reloading it.
constexpr int actionSection = 1;  // contains the button to sign in

// Goes from the most specific message to the most general: the error's own text, then the offline
// text, then one that depends on what was attempted. The error must not be null.
std::string reasonOf(const Ref<ui::Error>& error, bool isSigningOut) {
    if (error->localizedText()) return *error->localizedText();
    auto loadError = ui::as<LoadError>(error);
    if (loadError && loadError->kind() == LoadError::Kind::offline) return localizedString("ERROR_OFFLINE_MESSAGE");
    return localizedString(isSigningOut ? "ACCOUNT_NOT_SIGNED_OUT" : "ACCOUNT_REFUSED");
}

}  // namespace

AccountPresenter::AccountPresenter(std::optional<std::string> recoveryUrl, Ref<StoreDataProviderProtocol> store)
    : recoveryUrl_(std::move(recoveryUrl)), store_(std::move(store)) {}

Load AccountPresenter::load() {
    return Load::orNothing(store_->account(), [this](const Ref<Account>& account) { setAccount(account); });
}

// Replaces account_ and sections_ together. Other methods dereference account_ for a Profile
// section without a check, which works because that section is built only when there is an
// account.
void AccountPresenter::setAccount(const Ref<Account>& account) {
    account_ = account;
    if (account_) {
        sections_ = {{Section::Profile()}, {Section::Details{account_->rows}}, {Section::DetachedAction()}};
    } else {
        sections_ = {{Section::TextInput()}, {Section::Action()}};
    }
}

// Rows.

int AccountPresenter::numberOfRows(int section) const {
    return std::visit(ui::Cases{[](const Section::TextInput&) { return 2; },
                                [](const Section::Details& details) { return int(details.rows.size()); },
                                [](const auto&) { return 1; }},
                      sectionType(section).value);
}

// Gives null for sections other than Details and for items out of range. The pointer leads into
// sections_, so it must not be kept beyond the next setAccount().
const AccountDetailRow* AccountPresenter::detailRow(ui::IndexPath path) const {
    auto* details = std::get_if<Section::Details>(&sectionType(path.section).value);
    bool isThere = details && path.item >= 0 && path.item < int(details->rows.size());
    return isThere ? &details->rows[path.item] : nullptr;
}

std::optional<std::string> AccountPresenter::title(ui::IndexPath path) const {
    using Title = std::optional<std::string>;
    return std::visit(
        ui::Cases{[&](const Section::TextInput&) -> Title {
                      return localizedString(path.item == 0 ? "ACCOUNT_NAME" : "ACCOUNT_PASSWORD");
                  },
                  [&](const Section::Details&) {
                      auto* row = detailRow(path);
                      return row ? Title(row->title) : std::nullopt;
                  },
                  [](const Section::Action&) -> Title { return localizedString("ACCOUNT_SIGN_IN"); },
                  [](const Section::DetachedAction&) -> Title { return localizedString("ACCOUNT_SIGN_OUT"); },
                  [&](const Section::Profile&) -> Title { return account_->name; }},
        sectionType(path.section).value);
}

std::optional<std::string> AccountPresenter::subtitle(ui::IndexPath path) const {
    bool isProfile = std::holds_alternative<Section::Profile>(sectionType(path.section).value);
    return isProfile ? account_->subtitle : std::nullopt;
}

// The refusal belongs to TextInput when signed out and to DetachedAction when signed in. The two
// never occur in the same list, so the message appears once.
std::optional<std::string> AccountPresenter::footerText(int section) const {
    const auto& type = sectionType(section).value;
    if (std::holds_alternative<Section::TextInput>(type) || std::holds_alternative<Section::DetachedAction>(type))
        return refusal_;
    bool offersRecovery = std::holds_alternative<Section::Action>(type) && recoveryUrl_;
    return offersRecovery ? std::optional(localizedString("ACCOUNT_RECOVERY")) : std::nullopt;
}

void AccountPresenter::didSelectItem(ui::IndexPath path) {
    // Visits a copy of the section, because a tap can lead to setAccount(), which replaces
    // sections_ and would destroy the value being visited.
    std::visit(ui::Cases{[](const Section::TextInput&) {},
                         [&](const Section::Details&) {
                             if (auto* row = detailRow(path)) perform(row->action, nullptr);
                         },
                         [&](const Section::Action&) { signIn(); }, [&](const Section::DetachedAction&) { signOut(); },
                         [&](const Section::Profile&) { perform(account_->clickAction, account_); }},
               Section(sectionType(path.section)).value);
}

void AccountPresenter::didSelectFooterLink(ui::IndexPath) {
    // A missing URL and one that cannot be parsed both make the tap do nothing.
    auto url = recoveryUrl_ ? ui::Url::parse(*recoveryUrl_) : std::nullopt;
    if (!url) return;
    auto recovery = make<ExternalUrlAction>();
    recovery->url = *url;
    perform(recovery, nullptr);
}

// Signing in and out.

bool AccountPresenter::isActionEnabled() const {
    return !isBusy_ && !accountName_.value_or("").empty() && !password_.value_or("").empty();
}

void AccountPresenter::accountNameDidChange(std::optional<std::string> name) { change(accountName_, std::move(name)); }
void AccountPresenter::passwordDidChange(std::optional<std::string> password) {
    change(password_, std::move(password));
}

// Reloads the button only if the edit changes whether it is enabled. With a password entered,
// typing "a" as the name reloads it, but going on to "ab" does not, which avoids a reload for each
// key.
void AccountPresenter::change(std::optional<std::string>& field, std::optional<std::string> text) {
    bool wasEnabled = isActionEnabled();
    field = std::move(text);
    auto view = viewAs<AccountPresenterView>();
    if (view && !account_ && isActionEnabled() != wasEnabled) view->reloadSection(actionSection);
}

void AccountPresenter::signIn() {
    // Also guards the dereferences below, since an enabled action implies that both texts are set.
    if (!isActionEnabled()) return;
    authenticate<Ref<Account>>(store_->signIn(*accountName_, *password_), [this](const Ref<Account>& account) {
        if (account) {
            accountName_.reset();
            password_.reset();
            setAccount(account);
        } else {
            // An answer without an account is a refusal, not an error. The entered texts are kept,
            // so the user can correct them.
            refusal_ = localizedString("ACCOUNT_REFUSED");
        }
    });
}

void AccountPresenter::signOut() {
    if (!isBusy_) authenticate<Done>(store_->signOut(), [this](const Done&) { setAccount(nullptr); });
}

// Clears the previous refusal and sets the busy state before it waits for the promise. Only an
// answer reaches take, which updates the account or the refusal; after an error, the account stays
// as it was. Either way the content is shown again at the end.
template <class Answer>
void AccountPresenter::authenticate(const Promise<Answer>& promise, std::function<void(const Answer&)> take) {
    cancelLoad();  // its result would be outdated
    refusal_.reset();
    setBusy(true);
    promise.whenSettled([self = Weak<AccountPresenter>(this), take](const Answer* answer, const Ref<ui::Error>& error) {
        // Comes before the check of the presenter, so a failure is logged even if the page is
        // gone.
        if (error) logFailure("Could not sign in or out", error);
        auto presenter = self.lock();
        // Also protects take, which has captured a plain this and may run only while the presenter
        // exists.
        if (!presenter) return;
        presenter->setBusy(false);  // reloads rows, so the number of rows must not have changed yet
        if (answer) {
            take(*answer);
        } else {
            // The account has not changed yet, so its presence tells that signing out is what
            // failed.
            presenter->refusal_ = reasonOf(error, bool(presenter->account_));
        }
        presenter->showContent();
    });
}

// Stores the state before calling the view, so that rows reloaded here already see the new value
// of isActionEnabled().
void AccountPresenter::setBusy(bool isBusy) {
    isBusy_ = isBusy;
    auto view = viewAs<AccountPresenterView>();
    if (!view) return;
    view->setAuthenticating(isBusy);
    if (!account_) view->reloadSection(actionSection);
}

}  // namespace velmora
