#pragma once

#include "kit/base/LoadError.h"
#include "kit/base/LocalizedString.h"
#include "platform/controls/BarButtonItem.h"
#include "quellan/flow/DefaultDetailsProviding.h"
#include "quellan/views/ErrorShieldView.h"

namespace quellan {

// Makes a page one about a single thing of the library, which may be deleted while it is shown. Then no new try can
// help: beside the library's menu the page gives way to the one that stands there by default, elsewhere it says what
// has happened.
template <class Page>
class LibraryItemPage : public Page {
public:
    void showUpdateError(const Ref<ui::Error>& error) override {
        if (!isNotFound(error)) return Page::showUpdateError(error);
        auto deletion = make<ui::Error>(error->description(), localizedString("ERROR_DELETED_MESSAGE"));
        this->setOverlayView(ErrorShieldView::make(deletion, nullptr));
        setButtonsEnabled(false);
        giveWayToDefaultDetails(*this);
    }

    void showLoading() override {  // it may be back
        setButtonsEnabled(true);
        Page::showLoading();
    }

    void viewDidAppear(bool animated) override {  // perhaps again, from below another page
        Page::viewDidAppear(animated);
        auto shield = ui::as<ErrorShieldView>(this->overlayView());
        if (shield && !shield->retryHandler()) giveWayToDefaultDetails(*this);
    }

protected:
    using Page::Page;

private:
    void setButtonsEnabled(bool isEnabled) {  // those that would edit it; Done still closes it
        for (const auto& item : this->navigationItem().rightItems())
            if (item->kind() == ui::BarButtonItem::Kind::plain) item->setEnabled(isEnabled);
    }
};

}  // namespace quellan
