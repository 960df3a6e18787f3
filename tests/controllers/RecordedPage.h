#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/controllers/ViewController.h"
#include "tests/support/WindowTest.h"

namespace ui {

using Record = std::vector<std::string>;

// Writes down what it is told, in the order of all pages that share its record.
template <class Base>
class Recorded : public Base {
public:
    template <class... Arguments>
    Recorded(std::string name, Record& record, Arguments&&... arguments)
        : Base(std::forward<Arguments>(arguments)...), name_(std::move(name)), record_(record) {}

    void viewDidLoad() override {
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
    std::function<void()> onLoad;  // as by a page that finds out in viewDidLoad that another one should be shown

private:
    std::string name_;
    Record& record_;
};

using RecordedPage = Recorded<ViewController>;

// A test that compares what pages were told.
class PageTest : public WindowTest {
protected:
    ~PageTest() override { window->setRootViewController({}); }

    Ref<RecordedPage> page(std::string name) { return make<RecordedPage>(std::move(name), record); }
    Record told() { return std::exchange(record, {}); }

    Record record;
};

}  // namespace ui
