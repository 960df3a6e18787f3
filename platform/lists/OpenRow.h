#pragma once

#include "platform/lists/CollectionView.h"

namespace ui {

// An action of a row, which is shown as a button when the row is swiped open.
struct SwipeAction {
    std::string title;
    Color color;
    std::function<void(View& source)> handler;
};

// A row that was swiped open to show buttons at its end. Closes after an action, at a tap elsewhere in the list, and
// when the list leaves the window.
class OpenRow : public Object {
public:
    using End = std::function<void(std::optional<IndexPath>)>;  // called when the row closes; nullopt after cancel()

    OpenRow(CollectionView& list, CollectionViewCell& cell, std::vector<SwipeAction> actions, End end = {});
    ~OpenRow() override;

    const CollectionViewCell& cell() const { return *cell_; }
    bool isOver() const { return isOver_; }
    double shownWidth() const { return shownWidth_; }  // the visible width of the buttons

    void pull(double width);        // follows a finger, with resistance when the row is fully open
    void endPull(double velocity);  // opens or closes the row, by its position and velocity, in points per second
    void open();
    void close();
    void cancel();  // closes the row without passing its index path to End: call after a change of the list

private:
    class ActionButton;
    class Shield;

    void perform(ActionButton& button);
    void show(double width);
    void end(std::optional<IndexPath> path);

    Weak<CollectionView> list_;
    Ref<CollectionViewCell> cell_;
    End end_;
    Ref<View> panel_;                         // contains the buttons, next to the row's end
    std::vector<Ref<ActionButton>> buttons_;  // the button next to the row comes first
    double width_ = 0;                        // the width of all buttons when the row is fully open
    double shownWidth_ = 0;
    Ref<Shield> shield_;
    bool isOver_ = false;
};

}  // namespace ui
