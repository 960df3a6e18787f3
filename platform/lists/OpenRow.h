#pragma once

#include "platform/lists/CollectionView.h"

namespace ui {

// An action behind a row that is swiped open.
struct SwipeAction {
    std::string title;
    Color color;
    std::function<void(View& source)> handler;
};

// A row pulled aside to show buttons at its end. It closes after an action, at a tap elsewhere in its list and as the
// list leaves the window.
class OpenRow : public Object {
public:
    using End = std::function<void(std::optional<IndexPath>)>;

    OpenRow(CollectionView& list, CollectionViewCell& cell, std::vector<SwipeAction> actions, End end = {});
    ~OpenRow() override;

    const CollectionViewCell& cell() const { return *cell_; }
    bool isOver() const { return isOver_; }
    double shownWidth() const { return shownWidth_; }  // of the buttons

    void pull(double width);      // as a finger does; the end is soft
    void letGo(double velocity);  // in points per second, towards the open row
    void open();
    void close();
    void cancel();  // closes, since its list changes: the row may have another number or be gone

private:
    class ActionButton;
    class Shield;

    void perform(ActionButton& button);
    void show(double width);
    void end(std::optional<IndexPath> path);

    Weak<CollectionView> list_;
    Ref<CollectionViewCell> cell_;
    End end_;
    Ref<View> panel_;                         // holds the buttons, beyond the end of the row
    std::vector<Ref<ActionButton>> buttons_;  // from the row outwards
    double width_ = 0;                        // of the buttons when all is open
    double shownWidth_ = 0;
    Ref<Shield> shield_;
    bool isOver_ = false;
};

}  // namespace ui
