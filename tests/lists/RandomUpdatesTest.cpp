#include <random>

#include "platform/layers/Animation.h"
#include "tests/lists/SampleList.h"

namespace ui {
namespace {

// Changes of all kinds at once, and a page that must find its own items on the screen after each of them.
class RandomUpdatesTest : public ListTest {
protected:
    int upTo(int count) { return int(random_() % unsigned(count)); }
    bool isOneIn(int count) { return upTo(count) == 0; }
    std::string newItem() { return std::to_string(items_++); }
    static double height(const std::string& item) { return 5 + std::stoi(item) * 7 % 40; }

    std::vector<std::string>& anySection(std::vector<std::vector<std::string>>& sections) {
        return sections[upTo(int(sections.size()))];
    }
    static void insert(std::vector<std::string>& section, int place, const std::string& item) {
        section.insert(section.begin() + place, item);
    }

    void update() {
        const auto before = page->items;
        std::vector<std::vector<std::string>> after;
        std::map<std::string, IndexPath> moved;
        std::set<std::string> inserted;
        std::set<int> deletedSections;
        std::vector<IndexPath> deleted, reloaded;
        for (int section = 0; section < int(before.size()); ++section) {
            if (section > 0 && isOneIn(6)) {
                deletedSections.insert(section);
                continue;
            }
            after.emplace_back();
            for (int item = 0; item < int(before[section].size()); ++item) {
                const std::string& name = before[section][item];
                int fate = upTo(10);
                if (fate == 0) deleted.push_back({section, item});
                if (fate == 1) moved[name] = {section, item};
                if (fate == 2) reloaded.push_back({section, item});
                if (fate > 1) after.back().push_back(name);
            }
        }
        for (int count = upTo(4); count > 0; --count) inserted.insert(newItem());
        auto coming = inserted;
        for (const auto& [name, from] : moved) coming.insert(name);
        for (const auto& name : coming) {
            auto& section = anySection(after);
            insert(section, upTo(int(section.size()) + 1), name);
        }
        std::optional<int> insertedSection;
        if (isOneIn(3)) {
            insertedSection = upTo(int(after.size()) + 1);
            after.insert(after.begin() + *insertedSection, {newItem(), newItem()});
        }

        list->performBatchUpdates([&] {
            page->items = after;
            list->deleteSections(deletedSections);
            list->deleteItems(deleted);
            list->reloadItems(reloaded);
            if (insertedSection) list->insertSections({*insertedSection});
            for (int section = 0; section < int(after.size()); ++section) {
                for (int item = 0; item < int(after[section].size()); ++item) {
                    const std::string& name = after[section][item];
                    if (inserted.contains(name)) list->insertItems({{section, item}});
                    if (moved.contains(name)) list->moveItem(moved[name], {section, item});
                }
            }
        });
    }

    void expectItemsInPlace() {
        double y = 0;
        for (int section = 0; section < int(page->items.size()); ++section) {
            for (int item = 0; item < int(page->items[section].size()); ++item) {
                const std::string& name = page->items[section][item];
                Rect frame{0, y, 100, height(name)};
                y = frame.maxY();
                auto cell = as<SampleCell>(list->cellForItem({section, item}));
                ASSERT_EQ(cell != nullptr, frame.intersects(list->bounds())) << text({section, item});
                if (!cell) continue;
                ASSERT_EQ(cell->name, name) << text({section, item});
                ASSERT_EQ(cell->frame(), frame) << text({section, item});
                ASSERT_EQ(cell->alpha(), 1) << text({section, item});
            }
        }
        ASSERT_EQ(list->contentSize().height, y);
    }

    void start(unsigned seed) {
        random_.seed(seed);
        startWith("");
        page->items = {{}, {}, {}};
        for (int count = 20; count > 0; --count) anySection(page->items).push_back(newItem());
        page->size = [this](IndexPath path) { return Size{100, height(page->items[path.section][path.item])}; };
        show();
    }

private:
    std::mt19937 random_;
    int items_ = 0;
};

TEST_F(RandomUpdatesTest, TheListShowsWhatItsPageHolds) {
    for (unsigned seed = 0; seed < 40; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        start(seed);
        for (int step = 0; step < 25; ++step) {
            if (isOneIn(3)) list->setContentOffset({0, double(upTo(int(list->contentSize().height) + 1))});
            isOneIn(3) ? withoutAnimation([&] { update(); }) : update();
            if (isOneIn(2)) MainQueue::runFor(0.1);  // the next ones come while rows are on their way
            settle();
            ASSERT_NO_FATAL_FAILURE(expectItemsInPlace()) << "step " << step;
        }
    }
}

}  // namespace
}  // namespace ui
