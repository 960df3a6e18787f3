/*
 * Turns the life cycle of pages into strings such as "root load", so that a test can state the
 * expected calls as a plain list. The fixture owns the list and the pages hold a reference to it,
 * so no page may be called back after the fixture is gone. Pages append from within their
 * callbacks, which keeps the real order of calls.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/controllers/ViewController.h"
#include "tests/support/WindowTest.h"

namespace ui {

using Record = std::vector<std::string>;

// Records the callbacks of a page. Several pages can share a record, to test their order.
template <class Base>
class Recorded : public Base {
public:
    template <class... Arguments>
    Recorded(std::string name, Record& record, Arguments&&... arguments)
        : Base(std::forward<Arguments>(arguments)...), name_(std::move(name)), record_(record) {}

    void viewDidLoad() override {
        // Noted before the hook runs, so that whatever the hook causes comes after "load" in the
        // record.
        note("load");
        if (onLoad) onLoad();
    }
    void viewWillAppear(bool animated) override { note(animated ? "will-appear animated" : "will-appear"); }
    void viewDidAppear(bool animated) override { note("did-appear"); }
    void viewWillDisappear(bool animated) override { note("will-disappear"); }
    void viewDidDisappear(bool animated) override { note("did-disappear"); }
    void traitCollectionDidChange(const TraitCollection* previous) override {
        note(previous ? "traits" : "first traits");
    }
    void viewDidLayoutSubviews() override {
        Base::viewDidLayoutSubviews();
        if (notesLayout) note("layout");
    }

    void note(const std::string& what) { record_.push_back(name_ + " " + what); }

    bool notesLayout = false;
    std::function<void()> onLoad;  // called by viewDidLoad()

private:
    std::string name_;
    Record& record_;
};

using RecordedPage = Recorded<ViewController>;

// Base of tests that compare the recorded callbacks of pages.
class PageTest : public WindowTest {
protected:
    // This body runs before the record is destroyed, so a page that is still shown can record its
    // disappearance.
    ~PageTest() override { window->setRootViewController({}); }

    Ref<RecordedPage> page(std::string name) { return make<RecordedPage>(std::move(name), record); }
    Record told() { return std::exchange(record, {}); }

    Record record;
};

}  // namespace ui
