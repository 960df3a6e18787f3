/*
 * Acts as the layout delegate of the account list and as the delegate of the text fields in its
 * input rows. Content comes from the presenter, margins and traits from the page, and both are
 * read again at each call. The text field callbacks record which field is being edited, so that
 * the page can end the input on a tap outside or when signing in starts.
 */
#pragma once

#include "kit/presenters/AccountPresenter.h"
#include "platform/lists/FlowLayout.h"
#include "platform/text/TextField.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

class AccountDetailCollectionViewCell;
class TextInputCollectionViewCell;

// Measures and fills the rows of the account page, and forwards taps and text input to the presenter.
class AccountCollectionViewDelegate : public ui::Object,
                                      public virtual ui::FlowLayoutDelegate,
                                      public virtual ui::TextFieldDelegate {
public:
    // `page` must outlive the list.
    AccountCollectionViewDelegate(Ref<AccountPresenter> presenter, const PageTraitEnvironment& page)
        : presenter_(std::move(presenter)), page_(page) {}

    Ref<ui::TextField> activeTextField() const { return activeTextField_.lock(); }  // null while no field is edited
    // Does nothing while no field is edited.
    void endEditing();

    void didSelectItem(ui::CollectionView& list, ui::IndexPath path) override;
    void willDisplayCell(ui::CollectionView& list, ui::CollectionViewCell& cell, ui::IndexPath path) override;
    void willDisplaySupplementary(ui::CollectionView& list, ui::ReusableView& view, ui::ElementKind kind,
                                  ui::IndexPath path) override;

    std::optional<ui::EdgeInsets> insetForSection(ui::CollectionView&, ui::FlowLayout&, int section) override;
    std::optional<ui::Size> footerSize(ui::CollectionView& list, ui::FlowLayout&, int section) override;
    std::optional<ui::Size> sizeForItem(ui::CollectionView& list, ui::FlowLayout&, ui::IndexPath path) override;

    // A weak reference, so that a field destroyed during editing reads as null instead of being
    // kept alive.
    void didBeginEditing(ui::TextField& field) override { activeTextField_ = Weak<ui::TextField>(field); }
    void didEndEditing(ui::TextField&) override { activeTextField_ = {}; }
    bool shouldReturn(ui::TextField& field) override;

private:
    // Needs the list to find the section's other input row, whose caption must have the same
    // width.
    void fill(TextInputCollectionViewCell& cell, ui::CollectionView& list, ui::IndexPath path);
    void fill(AccountDetailCollectionViewCell& cell, ui::IndexPath path);
    void fillProfile(AccountDetailCollectionViewCell& cell, ui::IndexPath path);
    Ref<ui::Image> portrait();

    const Ref<AccountPresenter> presenter_;
    const PageTraitEnvironment& page_;
    Weak<ui::TextField> activeTextField_;
    // Always set together: `picture_` is the key that tells whether `portrait_` is still current.
    // Both are null without a profile image.
    Ref<ui::Image> picture_, portrait_;  // the account's profile image, and its scaled copy
};

}  // namespace quellan
