#pragma once

#include "kit/actions/Action.h"
#include "platform/lists/TableView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/views/AccessorySlot.h"
#include "quellan/views/AccessoryType.h"

namespace quellan {

class ArtworkView;
class DynamicTypeLabel;

// The content of rows that perform an action: the action's title, an optional icon before it, an optional accessory at
// the end, and a separator below. Fills the row's content view.
class ActionRowContent : public ui::View {
public:
    static constexpr double preferredHeight = ui::TableView::defaultRowHeight + 0.5;
    static constexpr ui::Size artworkSize{22, 22};

    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&, const PageTraitEnvironment&,
                                                       ui::Size fitting);

    ActionRowContent();

    // Shows the action's title and, at the end, `accessoryText`, a disclosure indicator or both.
    void apply(const Action& action, const std::optional<std::string>& accessoryText, const PageTraitEnvironment& page);

    DynamicTypeLabel& textLabel() const { return *textLabel_; }
    ui::View& separatorView() const { return *separatorView_; }
    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }
    void setSeparatorInset(const ui::EdgeInsets& inset);             // top and bottom are ignored
    void placeSeparator(ModelViewLayoutAxis axis, bool isLastItem);  // no separator below the last item

    const std::optional<AccessoryType>& accessoryType() const { return accessoryType_; }
    void setAccessoryType(std::optional<AccessoryType> type);  // keeps the accessory view if `type` is unchanged
    const Ref<ui::View>& accessoryView() const { return accessory_.view(); }
    void setAccessoryView(Ref<ui::View> view);
    void setAccessoryAction(std::function<void()> action) { accessory_.setAction(std::move(action)); }
    void setAccessoryHidden(bool isHidden);  // also applies to accessories that are set later

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    void setHasArtwork(bool hasArtwork);

    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> textLabel_;
    const Ref<ui::View> separatorView_;
    Ref<ArtworkView> artworkView_;
    AccessorySlot accessory_{*this};
    std::optional<AccessoryType> accessoryType_;
    ui::EdgeInsets separatorInset_;
    bool isAccessoryHidden_ = false;
};

}  // namespace quellan
