/*
 * Declares a list cell that shows a RoundedButton model. The static functions answer the list's
 * questions about size and spacing without a cell, from the model and the page. apply() then fills
 * a cell, and layoutSubviews() places its button and divider.
 */
#pragma once

#include "kit/models/RoundedButton.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/DividerSlot.h"

namespace quellan {

class DynamicTypeButton;

// A centered button that performs an action, with an optional divider above it.
class RoundedButtonCollectionViewCell : public ui::CollectionViewCell,
                                        public ModelView<RoundedButtonCollectionViewCell, RoundedButton> {
public:
    static const ModelViewClass cellClass;

    static double height(bool hasDivider, const ui::TraitCollection& traits);
    static ui::Size size(const RoundedButton& model, ui::Size fitting, bool isLastItem,
                         const PageTraitEnvironment& page);
    // No side insets, so that the cell gets the list's full width; apply() adds the page margins
    // inside it.
    static SideInsets horizontalInsets(SideInsets, const PageTraitEnvironment&) { return {}; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType>, bool, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        // Zero and not nullopt, which would make ShelfDataSource::bottomInset() ask the next shelf
        // or use its default space. The space below the button is already part of height().
        return 0;
    }

    RoundedButtonCollectionViewCell();

    DynamicTypeButton& button() const { return *button_; }
    const Ref<Action>& action() const { return action_; }
    void setAction(Ref<Action> action) { action_ = std::move(action); }
    // The divider's view is the state itself, so no separate flag can disagree with it.
    bool hasDivider() const { return bool(divider_.view()); }
    void setHasDivider(bool hasDivider);

    void apply(RoundedButton& model, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
               const PageTraitEnvironment& page);

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeButton> button_;
    DividerSlot divider_{*this, contentView()};
    Ref<Action> action_;
};

}  // namespace quellan
