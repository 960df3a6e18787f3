#pragma once

#include <optional>

#include "platform/controllers/TransitionCoordinator.h"
#include "platform/graphics/Geometry.h"
#include "platform/views/Traits.h"
#include "quellan/Kit.h"
#include "quellan/theme/TodayCardSizeCategory.h"

namespace ui {
class ViewController;
}

namespace quellan {

class SnapshotPageTraitEnvironment;

bool isRegularPad(const ui::TraitCollection& traits);  // a tablet with room for several columns

// On each side of a page that is wider than its content can be. The content stays in the middle.
double spaceBesideContent(double pageWidth);

// What a page's content is measured by: its size, margins and columns, and the cards of the today page.
class PageTraitEnvironment : public virtual ui::TraitEnvironment {
public:
    virtual ui::Size pageContainerSize() const = 0;
    virtual ui::EdgeInsets pageMarginInsets() const;               // from the edges of the page to its content
    ui::EdgeInsets contentMarginInsets() const;                    // for what begins where the widest content does
    double pageGap() const { return contentMarginInsets().left; }  // between large things that stand side by side
    virtual double pageColumnMargin() const;
    virtual double pageColumnWidth() const;

    virtual ui::EdgeInsets todayPageMarginInsets() const { return pageMarginInsets(); }
    virtual double todayPageColumnMargin() const;
    virtual double todayPageRowMargin() const;
    virtual ui::Size todayPageCardSize(TodayCardSizeCategory category) const;
    virtual ui::EdgeInsets todayPageCardLayoutMargins() const;

    virtual Ref<const SnapshotPageTraitEnvironment> snapshotPageTraitEnvironment() const = 0;
};

// The same for a size and traits that stay as they are, such as those a page is about to get.
class SnapshotPageTraitEnvironment : public ui::Object, public virtual PageTraitEnvironment {
public:
    SnapshotPageTraitEnvironment(ui::Size containerSize, const ui::DirectionalEdgeInsets& safeAreaLayoutMargin,
                                 const ui::TraitCollection& traits);

    ui::Size containerSize() const { return containerSize_; }
    const ui::DirectionalEdgeInsets& safeAreaLayoutMargin() const { return safeAreaLayoutMargin_; }
    ui::TraitCollection traitCollection() const override { return traits_; }

    ui::Size pageContainerSize() const override { return containerSize_; }
    ui::EdgeInsets pageMarginInsets() const override;
    Ref<const SnapshotPageTraitEnvironment> snapshotPageTraitEnvironment() const override;

private:
    ui::Size containerSize_;
    ui::DirectionalEdgeInsets safeAreaLayoutMargin_;
    ui::TraitCollection traits_;
};

// A page that measures itself: all numbers are those of the moment.
template <class Controller>
class MeasuredPage : public Controller, public virtual PageTraitEnvironment {
public:
    using Controller::Controller;

    // Out of sight a page only hears of a new size. Its view takes it when it comes back.
    ui::Size pageContainerSize() const override {
        const auto& view = this->view();
        return announcedSize_ && !view.window() ? *announcedSize_ : view.bounds().size();
    }
    Ref<const SnapshotPageTraitEnvironment> snapshotPageTraitEnvironment() const override {
        return snapshotPageTraitEnvironment(pageContainerSize());
    }
    // For a size that the page is about to get.
    Ref<const SnapshotPageTraitEnvironment> snapshotPageTraitEnvironment(ui::Size containerSize) const {
        return make<SnapshotPageTraitEnvironment>(containerSize, ui::DirectionalEdgeInsets{}, this->traitCollection());
    }

    void viewWillTransition(ui::Size size, ui::TransitionCoordinator& coordinator) override {
        Controller::viewWillTransition(size, coordinator);
        announcedSize_ = size;
        coordinator.animateAlongside([self = Weak<MeasuredPage>(this)] {
            if (auto page = self.lock()) page->pageSizeDidChange();
        });
    }

protected:
    virtual void pageSizeDidChange() {}  // time to show anew what goes by the numbers above

private:
    std::optional<ui::Size> announcedSize_;
};

// How wide an article is that this page presents. The page may be the host's own.
double presentedArticleWidth(const ui::ViewController& presenting);

}  // namespace quellan
