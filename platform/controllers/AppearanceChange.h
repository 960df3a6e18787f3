#pragma once

#include <functional>
#include <vector>

#include "platform/controllers/TransitionCoordinator.h"

namespace ui {

class View;
class ViewController;

enum class Appearance { gone, arriving, shown, leaving };

// Another page takes the place of the one that people see: by a push, another tab, a window's new page, a presentation.
// Pages are told of appearing and disappearing here and nowhere else. Those whose views are in a page hear of it right
// after that page. Pages that no such change guides appear and disappear as their view comes into a visible window and
// leaves it.
class AppearanceChange : public Object {
public:
    // Either page may be none: a page that stays where it is neither leaves nor arrives.
    AppearanceChange(Ref<ViewController> leaving, Ref<ViewController> arriving, bool animated);
    ~AppearanceChange() override;

    // None unless animated. The pages and those in them answer it as theirs until its completions have run; so do those
    // that only take part, like the presenter below a sheet.
    TransitionCoordinator* coordinator() const { return coordinator_.get(); }
    void addParticipant(Ref<ViewController> page);

    // The leaving page will disappear, the arriving one is put in its place, will appear and is laid out. What they do
    // when they are told may end the change; then all that was to come has happened by then.
    void begin(std::function<void()> place);

    // The coordinator's completions run, what is over is put away, one page has disappeared and the other appeared.
    void end(const std::function<void()>& putAway);
    void cancel(const std::function<void()>& putAway);  // with the pages in each other's place

    // A change that can be cut short says how. Whatever moves the pages around it does so first.
    void setFinishesEarly(std::function<void()> finish) { finishEarly_ = std::move(finish); }
    static void finishAllWithin(const View& view);

private:
    friend class View;
    friend class Window;

    // Called by views and windows as they come into sight and go.
    static std::vector<Ref<ViewController>> willHide(const View& view);
    static void didHide(const std::vector<Ref<ViewController>>& pages);
    static void didShow(const View& view);
    static bool tellArrivals();  // after layout; false when nobody was waiting

    static void appear(ViewController& page);
    static void willAppear(ViewController& page, bool animated);
    static void didAppear(ViewController& page);
    static void willDisappear(ViewController& page, bool animated);
    static void didDisappear(ViewController& page);
    static void leave(ViewController& page);
    static void settle(ViewController& page);
    static bool isInSight(const ViewController* page);  // or coming; so is whatever no page stands around

    // Those that no change of their own guides.
    static std::vector<Ref<ViewController>> unguidedPages(const View& view);
    static std::vector<Ref<ViewController>> pagesIn(const ViewController& page);
    static void collectUnguidedPages(const View& view, std::vector<Ref<ViewController>>& pages);

    void bringIn();
    void guide(bool isGuided);
    bool finishCoordinator(bool cancelled);
    void letGo();

    Ref<ViewController> leaving_, arriving_;
    std::vector<Ref<ViewController>> participants_;
    bool animated_;
    bool isOver_ = false;
    std::function<void()> place_;  // until the arriving page is in its place
    Ref<TransitionCoordinator> coordinator_;
    std::function<void()> finishEarly_;
};

}  // namespace ui
