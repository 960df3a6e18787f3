/*
 * Turns the view controllers on screen into one line of text, so that a test can compare a whole
 * navigation state with a single string. A test performs an action from some page, gives the main
 * queue time to finish the transition, and then compares shown(). The accessors look up `tabs` at
 * each call and keep nothing themselves, so their results belong to the app that is running at
 * that moment.
 */
#pragma once

#include "kit/actions/FlowAction.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"
#include "quellan/flow/DoneItem.h"
#include "quellan/shell/FlowNavigationController.h"
#include "tests/support/AppTest.h"

namespace quellan {

// shown() describes the app as text: the pages of the selected tab, with "|" between two columns, then presented pages,
// each after "/". Pages of the host are described by their title, others by ".". "*" stands for a Done button.
class FlowTest : public AppTest {
protected:
    // The values are indices into the controllers of the tab bar, so their order must match that
    // of the tabs.
    enum Tab { listenNow, library, browse, search };

    std::string shown() const {
        ui::ViewController* selected = tabs->selectedViewController();
        std::string text = selected ? pages(*selected) : "nothing";
        for (auto* over = tabs->presentedViewController(); over; over = over->presentedViewController()) {
            text += " / " + style(*over) + pages(*over);
        }
        return text;
    }

    static std::string style(const ui::ViewController& page) {
        if (page.modalPresentationStyle() == ui::ModalPresentationStyle::formSheet) return "form ";
        if (page.modalPresentationStyle() == ui::ModalPresentationStyle::pageSheet) return "sheet ";
        return "";
    }

    // Calls itself for the columns of a split view, so two stacks with one page each give ". | .",
    // and a collapsed split view gives just its first column.
    static std::string pages(ui::ViewController& container) {
        if (auto* split = dynamic_cast<ui::SplitViewController*>(&container)) {
            std::string primary = pages(*split->viewControllers()[0]);
            return split->isCollapsed() ? primary : primary + " | " + pages(*split->viewControllers()[1]);
        }
        auto* stack = dynamic_cast<ui::NavigationController*>(&container);
        if (!stack) return name(container);
        std::string text;
        for (const auto& page : stack->viewControllers()) text += (text.empty() ? "" : " ") + name(*page);
        return text.empty() ? "nothing" : text;
    }

    static std::string name(ui::ViewController& page) {
        // The comparison is for the exact class: a subclass of ui::ViewController counts as a page
        // of the app and becomes ".".
        bool isOfHost = typeid(page) == typeid(ui::ViewController);
        return (isOfHost ? page.title().value_or("untitled") : ".") + (doneItem(page) ? "*" : "");
    }

    // Opens a page of the host, like a tap in the page `from`.
    static void open(ui::ViewController& from, const std::string& title,
                     FlowPresentationContext context = FlowPresentationContext::automatic) {
        auto action = make<FlowAction>(FlowPage::createStation);
        action->setPageData(title);
        action->presentationContext = context;
        go(from, action);
    }
    static void go(ui::ViewController& from, const Ref<Action>& action) {
        perform(from, action, nullptr);
        ui::MainQueue::runFor(2);
    }

    FlowNavigationController& stack(Tab tab) const {
        // The cast to a reference throws std::bad_cast if the tab holds another kind of
        // controller, such as a split view.
        return dynamic_cast<FlowNavigationController&>(*tabs->viewControllers()[tab]);
    }
    FlowNavigationController& column(int index) const {
        auto& split = dynamic_cast<ui::SplitViewController&>(*tabs->viewControllers()[library]);
        return dynamic_cast<FlowNavigationController&>(*split.viewControllers()[index]);
    }
    // Something must be presented before this call, since the pointer is dereferenced unchecked.
    FlowNavigationController& over() const {
        return dynamic_cast<FlowNavigationController&>(*tabs->presentedViewController());
    }
};

}  // namespace quellan
