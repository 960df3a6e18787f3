#pragma once

#include "kit/models/EditorsChoice.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

class EditorsChoiceView;
class FadeInDynamicTypeButton;

// A review by the store's editors, on a gray card. A tap expands the text.
class EditorsChoiceCollectionViewCell : public ui::CollectionViewCell,
                                        public ModelView<EditorsChoiceCollectionViewCell, EditorsChoice> {
public:
    static const ModelViewClass cellClass;

    static std::optional<double> spaceAbove(std::optional<ShelfContentType> previous, const PageTraitEnvironment& page,
                                            ModelViewLayoutAxis);

    // The height of a collapsed card depends on whether it has a badge and a title, but not on its text.
    static ui::Size size(const EditorsChoice& choice, ui::Size fitting, bool, const PageTraitEnvironment& page);

    EditorsChoiceCollectionViewCell();

    void apply(EditorsChoice& choice, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment& page);
    void didSelect(EditorsChoice& choice);

    EditorsChoiceView& badgeView() const { return *badgeView_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    FadeInDynamicTypeButton& moreButton() const { return *moreButton_; }

    void layoutSubviews() override;

private:
    const Ref<EditorsChoiceView> badgeView_;
    const Ref<DynamicTypeLabel> titleLabel_, textLabel_;
    const Ref<FadeInDynamicTypeButton> moreButton_;
};

}  // namespace quellan
