#pragma once

#include "platform/lists/ReusableView.h"

namespace ui {

// One item of a list. Works as a plain subview outside any list, too.
class CollectionViewCell : public ReusableView {
public:
    static const CellClass cellClass;

    CollectionViewCell();

    // Back to front: background, selected background, content, then what is added to the cell itself. The three fill
    // the bounds, at once.
    View& contentView() const { return *contentView_; }
    Ref<View> backgroundView() const { return backgroundView_; }
    void setBackgroundView(Ref<View> view);
    Ref<View> selectedBackgroundView() const { return selectedBackgroundView_; }  // seen while selected or highlighted
    void setSelectedBackgroundView(Ref<View> view);

    virtual bool isSelected() const { return isSelected_; }
    virtual void setSelected(bool selected);
    virtual bool isHighlighted() const { return isHighlighted_; }
    virtual void setHighlighted(bool highlighted);
    virtual bool isEditing() const { return isEditing_; }
    virtual void setEditing(bool editing);
    bool isDragging() const { return isDragging_; }  // while it is moved to another place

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
