#include "platform/services/AccountPage.h"

#include "platform/base/Bundle.h"
#include "platform/base/Text.h"
#include "platform/base/Workspace.h"
#include "platform/controls/Button.h"
#include "platform/services/StoreAccount.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"

namespace ui {

namespace {

// A column with an image, the account's name and number, and a button.
class AccountCard : public View {
public:
    AccountCard(const std::optional<StoreAccount>& account, const std::optional<Url>& url) {
        picture_->setContentMode(ContentMode::aspectFit);
        add(picture_, 40);
        for (const auto& label : {name_, detail_}) {
            label->setNumberOfLines(0);
            label->setTextAlignment(TextAlignment::center);
        }
        add(name_, 16);
        add(detail_, 4);
        detail_->setTextColor(Color::gray());
        if (account) {
            showAccount(*account);
            if (url) addButton(*url);
        } else {
            name_->setText(Bundle::main().text("ACCOUNT_NOBODY"));
            detail_->setText(Bundle::main().text("ACCOUNT_NOBODY_MESSAGE"));
        }
        showFonts();
    }

    Size sizeThatFits(Size available) override {
        double height = margin;
        for (const auto& [view, space] : column_) height += space + sizeOf(*view, available.width).height;
        return {available.width, height};
    }

    void layoutSubviews() override {
        double y = 0;
        for (const auto& [view, space] : column_) {
            Size size = sizeOf(*view, bounds().width);
            view->setFrame({{(bounds().width - size.width) / 2, y + space}, size});
            y = view->frame().maxY();
        }
    }

    void traitCollectionDidChange(const TraitCollection* previous) override {
        View::traitCollectionDidChange(previous);
        showFonts();
    }

private:
    static constexpr double margin = 24;
    static constexpr Size pictureSize{80, 80};

    struct Row {
        Ref<View> view;
        double space;  // above the view
    };

    void add(Ref<View> view, double space) {
        addSubview(view);
        column_.push_back({std::move(view), space});
    }

    void showAccount(const StoreAccount& account) {
        name_->setText(account.name.empty() ? Bundle::main().text("ACCOUNT_NAMELESS") : account.name);
        if (account.identifier)
            detail_->setText(fill(Bundle::main().text("ACCOUNT_NUMBER"), std::to_string(*account.identifier)));
    }

    void addButton(const Url& url) {
        button_ = make<Button>();
        button_->setTitle(Bundle::main().text("ACCOUNT_MANAGE"));
        button_->setContentInsets({12, 16, 12, 16});
        button_->addTarget(this, ControlEvent::touchUpInside, [url](Control&) { Workspace::shared().open(url); });
        add(button_, 16);
    }

    void showFonts() {
        name_->setFont(Font::preferred(TextStyle::title2, traitCollection(), {.bold = true}));
        detail_->setFont(Font::preferred(TextStyle::subheadline, traitCollection()));
        if (button_) button_->titleLabel().setFont(Font::preferred(TextStyle::body, traitCollection()));
    }

    Size sizeOf(View& view, double width) const {
        return picture_ == &view ? pictureSize : view.sizeThatFits({width - 2 * margin, unlimited});
    }

    const Ref<ImageView> picture_ = make<ImageView>(Image::required("AccountGlyph", Bundle::framework()));
    const Ref<Label> name_ = make<Label>(), detail_ = make<Label>();
    Ref<Button> button_;
    std::vector<Row> column_;
};

}  // namespace

AccountPage::AccountPage(std::optional<Url> url) : url_(std::move(url)) {
    setTitle(Bundle::main().text("ACCOUNT"));
    navigationItem().setRightItem(make<BarButtonItem>(BarButtonItem::Kind::done, [this](BarButtonItem&) { close(); }));
}

Ref<View> AccountPage::makeContent() { return make<AccountCard>(AccountStore::shared().activeAccount(), url_); }

}  // namespace ui
