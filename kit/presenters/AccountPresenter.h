#pragma once

#include <variant>

#include "kit/models/Account.h"
#include "kit/presenters/LoadingCycle.h"
#include "kit/providers/CurrentStore.h"
#include "platform/base/IndexPath.h"

namespace velmora {

class AccountPresenterView : public virtual ActionPresenterView, public virtual ReloadablePresenterView {
public:
    virtual bool isAuthenticating() const = 0;
    virtual void setAuthenticating(bool isAuthenticating) = 0;  // shows or hides a progress indicator

    // Must not reload other sections, since the user may be typing there. The number of rows is unchanged.
    virtual void reloadSection(int section) = 0;
};

struct AccountSectionType {
    struct TextInput {};  // the fields for name and password
    struct Details {
        std::vector<AccountDetailRow> rows;
    };
    struct Action {};          // the button to sign in; its footer is a link
    struct DetachedAction {};  // the button to sign out
    struct Profile {};

    std::variant<TextInput, Details, Action, DetachedAction, Profile> value;
};

// Presents the account that is signed in to the store, or a form to sign in.
class AccountPresenter : public LoadingCycle {
public:
    // The footer's link opens the recovery URL, for users who have forgotten their password.
    explicit AccountPresenter(std::optional<std::string> recoveryUrl,
                              Ref<StoreDataProviderProtocol> store = currentStore());

    void setView(Weak<AccountPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    int sectionCount() const { return int(sections_.size()); }
    const AccountSectionType& sectionType(int section) const { return sections_.at(section); }
    int numberOfRows(int section) const;
    std::optional<std::string> title(ui::IndexPath path) const;
    std::optional<std::string> subtitle(ui::IndexPath path) const;
    std::optional<std::string> footerText(int section) const;
    Ref<ui::Image> profileImage() const { return account_ ? account_->picture : nullptr; }

    // The form to sign in. The entered texts are deleted after the user has signed in.
    const std::optional<std::string>& accountName() const { return accountName_; }
    const std::optional<std::string>& password() const { return password_; }
    void accountNameDidChange(std::optional<std::string> name);
    void passwordDidChange(std::optional<std::string> password);
    bool isActionEnabled() const;
    bool isActionHighlighted() const { return isBusy_; }  // true while signing in or out

    void signIn();  // no-op unless isActionEnabled()

    void didSelectItem(ui::IndexPath path);
    void didSelectFooterLink(ui::IndexPath path);

protected:
    Load load() override;

private:
    const AccountDetailRow* detailRow(ui::IndexPath path) const;
    template <class Answer>
    void authenticate(const Promise<Answer>& promise, std::function<void(const Answer& answer)> take);
    void signOut();
    void setAccount(const Ref<Account>& account);
    void setBusy(bool isBusy);
    void change(std::optional<std::string>& field, std::optional<std::string> text);

    const std::optional<std::string> recoveryUrl_;
    const Ref<StoreDataProviderProtocol> store_;
    Ref<Account> account_;  // null: nobody is signed in
    std::vector<AccountSectionType> sections_;
    std::optional<std::string> accountName_, password_;
    std::optional<std::string> refusal_;  // the message after signing in or out has failed
    bool isBusy_ = false;
};

}  // namespace velmora
