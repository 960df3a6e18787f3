#pragma once

#include <functional>
#include <vector>

#include "platform/controllers/TransitionCoordinator.h"

namespace ui {

class View;
class ViewController;

enum class Appearance { disappeared, appearing, appeared, disappearing };

// Replaces the visible page (push, tab, root page, presentation) and sends all appearance callbacks, to nested pages
// after the page around them. Pages outside such a change get their callbacks when their view enters or leaves a
// visible window, for example by addSubview().
class AppearanceChange : public Object {
public:
    // Either page may be null: a presenter that stays visible below a sheet is neither leaving nor arriving.
    AppearanceChange(Ref<ViewController> leaving, Ref<ViewController> arriving, bool animated);
    ~AppearanceChange() override;

    // Null unless animated. Until its completions have run, transitionCoordinator() returns it for both pages, for
    // participants (such as the presenter below a sheet) and for all their children.
    TransitionCoordinator* coordinator() const { return coordinator_.get(); }
    void addParticipant(Ref<ViewController> page);

    // Calls viewWillDisappear(), then `place`, which must insert the arriving page's view, then viewWillAppear(), and
    // lays out the arriving page. A callback may call end(): the change is then over when begin() returns.
    void begin(std::function<void()> place);

    // Runs the coordinator's completions, then `removeView`, which must remove the view of the page that is no longer
    // visible, then calls viewDidDisappear() and viewDidAppear().
    void end(const std::function<void()>& removeView);
    void cancel(const std::function<void()>& removeView);  // returns to the leaving page

    // `finish` must end the change at once. Code that moves, hides or replaces pages first calls finishAllWithin(),
    // which calls `finish` of each change inside the view.
    void setFinishesEarly(std::function<void()> finish) { finishEarly_ = std::move(finish); }
    static void finishAllWithin(const View& view);

private:
    friend class View;
    friend class Window;

    // Called by View and Window when a view enters or leaves a visible window, or when a window is shown or hidden.
    static std::vector<Ref<ViewController>> willHide(const View& view);
    static void didHide(const std::vector<Ref<ViewController>>& pages);
    static void didShow(const View& view);
    static bool completeAppearances();  // after layout: calls viewDidAppear(); false if no page was appearing

    static void appear(ViewController& page);
    static void willAppear(ViewController& page, bool animated);
    static void didAppear(ViewController& page);
    static void willDisappear(ViewController& page, bool animated);
    static void didDisappear(ViewController& page);
    static void leave(ViewController& page);
    static void settle(ViewController& page);
    static bool isVisible(const ViewController* page);  // appearing or appeared; true for null (a missing parent)

    // Pages that are not part of a running change, outer pages first.
    static std::vector<Ref<ViewController>> independentPages(const View& view);
    static std::vector<Ref<ViewController>> pagesIn(const ViewController& page);
    static void collectIndependentPages(const View& view, std::vector<Ref<ViewController>>& pages);

    void insertArriving();
    void setInChange(bool isInChange);
    bool finishCoordinator(bool cancelled);
    void detach();

    Ref<ViewController> leaving_, arriving_;
    std::vector<Ref<ViewController>> participants_;
    bool animated_;
    bool isOver_ = false;
    std::function<void()> place_;  // null once it was called
    Ref<TransitionCoordinator> coordinator_;
    std::function<void()> finishEarly_;
};

}  // namespace ui
