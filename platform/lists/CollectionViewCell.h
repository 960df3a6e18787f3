#pragma once

#include "platform/lists/ReusableView.h"

namespace ui {

// Shows an item of a list. Can also be used as a plain view outside of lists.
class CollectionViewCell : public ReusableView {
public:
    static const CellClass cellClass;

    CollectionViewCell();

    // From back to front: background view, selected background view, content view, and subviews of the cell itself. The
    // first three fill the bounds by default.
    View& contentView() const { return *contentView_; }
    Ref<View> backgroundView() const { return backgroundView_; }
    void setBackgroundView(Ref<View> view);
    Ref<View> selectedBackgroundView() const { return selectedBackgroundView_; }  // visible if selected or highlighted
    void setSelectedBackgroundView(Ref<View> view);

    virtual bool isSelected() const { return isSelected_; }
    virtual void setSelected(bool selected);
    virtual bool isHighlighted() const { return isHighlighted_; }
    virtual void setHighlighted(bool highlighted);
    virtual bool isEditing() const { return isEditing_; }
    virtual void setEditing(bool editing);
    bool isDragging() const { return isDragging_; }  // whether the user is moving the cell

private:
    friend class CollectionView;

    void replace(Ref<View>& part, Ref<View> view, size_t index);
    void showSelection();

    Ref<View> contentView_;
    Ref<View> backgroundView_;
    Ref<View> selectedBackgroundView_;
    bool isSelected_ = false;
    bool isHighlighted_ = false;
    bool isEditing_ = false;
    bool isDragging_ = false;
};

}  // namespace ui
