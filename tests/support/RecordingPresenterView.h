/*
 * Plays the page for many kinds of presenters at once, writing nearly every call as a line of
 * text. These calls go through note(), which also checks the thread and asks the presenter for all
 * its sections, so a presenter must have consistent data at each call and not just at the end.
 * Calls that load or reload shelves also check that the content types were announced. The checks
 * are non-fatal expectations, so a test goes on after a failure. Tests usually read the lines with
 * takeCalls().
 */
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "kit/actions/Action.h"
#include "kit/presenters/ArticlePagePresenter.h"
#include "kit/presenters/EpisodesPresenter.h"
#include "kit/presenters/ListenNowEpisodesTablePresenter.h"
#include "kit/presenters/PodcastDetailPresenter.h"
#include "kit/presenters/PodcastProductPresenter.h"
#include "kit/presenters/ProductPresenter.h"
#include "kit/presenters/QuellanSearchResultsPresenter.h"
#include "kit/presenters/RecentlyUpdatedPresenter.h"
#include "kit/presenters/SearchResultsPresenter.h"
#include "kit/presenters/SearchTermsPresenter.h"
#include "kit/presenters/ShowsPresenter.h"
#include "kit/presenters/StationDetailPresenter.h"
#include "platform/base/Cases.h"

namespace velmora {

// A page that records the calls of its presenter. Each call also checks what a real page relies on: loading starts and
// ends in turn, sections have as many models as rows, and prepareToDisplay() has announced their content types.
// showLoading() is in the .cpp file, so that the virtual functions are compiled only there.
class RecordingPresenterView : public ui::Object,
                               public virtual ArticlePagePresenterView,
                               public virtual RecentlyUpdatedPresenterView,
                               public virtual ShowsPresenterView,
                               public virtual EpisodesPresenterView,
                               public virtual StationDetailPresenterView,
                               public virtual PodcastDetailPresenterView,
                               public virtual PodcastProductPresenterView,
                               public virtual ProductPresenterView,
                               public virtual ListenNowEpisodesTableView,
                               public virtual SearchTermsPresenterView,
                               public virtual SearchResultsPresenterView,
                               public virtual QuellanSearchResultsPresenterView {
public:
    using Calls = std::vector<std::string>;

    Calls calls;                     // such as "showLoading", "prepareToDisplay artwork brick", "reloadItem 0.1"
    // PresenterTest::present() sets this after setView(), so the calls that a first presenter
    // makes during setView() are recorded without a check of its sections.
    Weak<ShelfPresenter> presenter;  // its sections are checked, unless it is null
    Sender cell;                     // returned by senderAt()
    Ref<Action> lastAction;
    Ref<ui::Object> lastSender;  // the sender of lastAction
    // The answer of isListEditing(). The test sets it; setListEditing() only records its call.
    bool isEditing = false;
    // Runs at the end of the longer processLockup(), if set, so that a test can act in the middle
    // of the presenter's work.
    std::function<void()> whenProcessingLockup;

    // Leaves an empty list, so that each check covers only the calls since the previous one.
    Calls takeCalls() { return std::exchange(calls, {}); }

    void showLoading() override;
    void hideLoading() override {
        // The flag is cleared even if the expectation fails, so one missing showLoading() is
        // reported once.
        EXPECT_TRUE(std::exchange(isLoading_, false)) << "hideLoading() is called without showLoading()";
        note("hideLoading");
    }
    void showUpdateError(const Ref<ui::Error>& error) override {
        // An error may only be shown when loading has ended, so hideLoading() must come first.
        EXPECT_FALSE(isLoading_);
        note("showUpdateError " + error->description());
    }
    void hideRefreshingIndicator() override { note("hideRefreshingIndicator"); }

    void showNextPageLoading() override { note("showNextPageLoading"); }
    void hideNextPageLoading() override { note("hideNextPageLoading"); }
    void showNextPageError(const Ref<ui::Error>& error) override { note("showNextPageError " + error->description()); }

    void perform(Ref<Action> action, Sender sender) override {
        // Both fields are set before note(), and keep only the latest action; earlier ones remain
        // just as texts.
        lastAction = action;
        lastSender = sender;
        // An action without a title is recorded by its class name.
        note("perform " + action->title.value_or(ui::className(action)));
    }

    void prepareToDisplay(const ShelfContentTypeSet& types) override {
        // Types add up over all calls, so a presenter may announce only the new ones later.
        preparedTypes_.insert(types.begin(), types.end());
        std::string call = "prepareToDisplay";
        for (auto type : types) call += " " + std::string(name(type));
        note(call);
    }
    void configure(PagePresentationOptions options) override { note("configure"); }
    void reloadData() override {
        note("reloadData");
        // The types must have been announced by now, so prepareToDisplay() has to come before the
        // reload.
        expectPreparedTypes();
    }
    void reloadItem(ui::IndexPath path) override { note("reloadItem " + text(path)); }
    void reloadShelves(const IndexSet& sections) override {
        note("reloadShelves" + text(sections));
        expectPreparedTypes();
    }
    void showShelfError(const Ref<ui::Error>& error, int section) override {
        note("showShelfError " + std::to_string(section) + " " + error->description());
    }
    Sender senderAt(ui::IndexPath path) override {
        // The path is recorded but does not affect the result: each path gets the same `cell`.
        note("senderAt " + text(path));
        return cell;
    }

    void performUpdates(const CollectionPresenterViewUpdates& updates, std::function<void()> applyData,
                        std::function<void()> completion) override {
        // Moving 0.1 to 0.3 and removing 1.0 gives "performUpdates move 0.1 0.3 remove 1.0".
        std::string call = "performUpdates";
        for (const auto& update : updates.updates) call += " " + text(update);
        // The new data must be in place before note(), which checks the presenter's sections.
        // Calls that applyData() itself makes are therefore listed before "performUpdates".
        applyData();
        note(call);
        // Runs after note(), so calls made by the completion follow "performUpdates" in the list.
        if (completion) completion();
    }
    void setListEditing(bool isEditing) override { note(isEditing ? "setListEditing" : "setListEditing off"); }
    void setListReordering(bool isReordering) override {
        note(isReordering ? "setListReordering" : "setListReordering off");
    }

    // Like the next three methods, this leaves isAnimated out of the text, so tests cannot tell
    // the two cases apart.
    void insertSections(const IndexSet& sections, bool isAnimated) override { note("insertSections" + text(sections)); }
    void deleteSections(const IndexSet& sections, bool isAnimated) override { note("deleteSections" + text(sections)); }
    void deleteItem(ui::IndexPath path, bool isAnimated) override { note("deleteItem " + text(path)); }
    void deselectItems(const std::vector<ui::IndexPath>& paths, bool isAnimated) override {
        note("deselectItems" + text(paths));
    }

    bool isListEditing() const override { return isEditing; }
    void reloadSections(const IndexSet& sections) override { note("reloadSections" + text(sections)); }
    void reloadSection(int section) override { note("reloadSection " + std::to_string(section)); }
    void processLockup(const std::string& tolmId, const Ref<Artwork>& icon) override {
        // Both overloads record the same text, but only the longer one runs
        // `whenProcessingLockup`.
        note("processLockup " + tolmId);
    }
    void processLockup(const std::string& tolmId, const Ref<Artwork>& icon, const Ref<Action>& offer,
                       const Ref<OfferDisplayProperties>& displayProperties) override {
        note("processLockup " + tolmId);
        if (whenProcessingLockup) whenProcessingLockup();
    }
    void loadRemainingSections(const IndexSet& sectionsToInsert, const IndexSet& sectionsToReload,
                               const std::vector<int>& sectionsToMoveFrom,
                               const std::vector<int>& sectionsToMoveTo) override {
        // Inserting section 1 and reloading section 0 gives "loadRemainingSections 1 reload 0".
        // Moved sections are not in the text.
        note("loadRemainingSections" + text(sectionsToInsert) + " reload" + text(sectionsToReload));
        expectPreparedTypes();
    }
    void prepareToDisplayCard(const Ref<TodayCard>& card) override { note("prepareToDisplayCard"); }
    void reloadTable() override { note("reloadTable"); }
    void deleteTableItem(int row) override { note("deleteTableItem " + std::to_string(row)); }

    void showNoResults(const std::string& term) override { note("showNoResults " + term); }
    void showResults(const std::vector<ui::IndexPath>& paths) override { note("showResults" + text(paths)); }
    void searchCompleted() override { note("searchCompleted"); }
    bool isAutoPlayEnabled() const override { return false; }
    void setAutoPlayEnabled(bool isEnabled) override { note("setAutoPlayEnabled"); }

protected:
    // Each recorded call must pass through here to be checked. The presenter is asked for its
    // sections during the call, so its data must already match what it tells the view.
    void note(std::string call) {
        // Adds the call to the message of each failure below. This must come before `call` is
        // moved into the list.
        SCOPED_TRACE(call);
        EXPECT_TRUE(ui::MainQueue::isCurrent());
        calls.push_back(std::move(call));
        expectSoundSections();
    }

private:
    // The section comes first: item 5 of section 2 is "2.5".
    static std::string text(ui::IndexPath path) {
        return std::to_string(path.section) + "." + std::to_string(path.item);
    }
    static std::string text(const std::vector<ui::IndexPath>& paths) {
        std::string text;
        // The class name is needed because the local string `text` hides the functions of that
        // name.
        for (auto path : paths) text += " " + RecordingPresenterView::text(path);
        return text;
    }
    static std::string text(const IndexSet& sections) {
        // Each number gets a leading space, so callers append the result directly and an empty set
        // adds nothing.
        std::string text;
        for (int section : sections) text += " " + std::to_string(section);
        return text;
    }
    static std::string text(const CollectionPresenterViewUpdate& update) {
        using Update = CollectionPresenterViewUpdate;
        // std::visit needs a case for each alternative, so a new kind of update does not compile
        // until it has a text here.
        return std::visit(
            ui::Cases{[](const Update::Move& move) { return "move " + text(move.from) + " " + text(move.to); },
                      [](const Update::Insert& insert) { return "insert " + text(insert.path); },
                      [](const Update::Remove& remove) { return "remove " + text(remove.path); },
                      [](const Update::Reload& reload) { return "reload " + text(reload.path); }},
            update.value);
    }

    void expectSoundSections() const {
        auto source = presenter.lock();
        // Without a living presenter there is nothing to compare, and the call is only recorded.
        if (!source) return;
        int sections = source->sectionCount();
        for (int section = 0; section < sections; ++section) {
            int rows = source->numberOfRows(section);
            for (int row = 0; row < rows; ++row) {
                // Each row needs a model that suits the content type of its section.
                EXPECT_TRUE(accepts(source->contentType(section), source->model({section, row})));
            }
            // The row after the last must have no model: a section with 2 rows has models at 0 and
            // 1, and null at 2.
            EXPECT_FALSE(source->model({section, rows}));
            // A section may be empty only if its shelf is hidden.
            EXPECT_TRUE(rows > 0 || source->isShelfHidden(section));
            EXPECT_GE(source->rowsPerColumn(section), 1);
        }
        // The same limit holds for sections: with 3 of them, section 3 must report no rows and no
        // model instead of failing.
        EXPECT_EQ(source->numberOfRows(sections), 0);
        EXPECT_FALSE(source->model({sections, 0}));
    }

    // Checks all sections of the presenter, not just those being reloaded.
    void expectPreparedTypes() const {
        auto source = presenter.lock();
        // With no presenter the condition is false at once, so the loop does not run.
        for (int section = 0; source && section < source->sectionCount(); ++section) {
            // Sections without a shelf are exempt from the announcement.
            if (!source->shelf(section)) continue;
            EXPECT_TRUE(preparedTypes_.contains(source->contentType(section))) << name(source->contentType(section));
        }
    }

    // Shared by showLoading(), hideLoading() and showUpdateError(); it starts as false, so the
    // first of a pair must be showLoading().
    bool isLoading_ = false;
    ShelfContentTypeSet preparedTypes_;
};

}  // namespace velmora
