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

bool isRegularPad(const ui::TraitCollection& traits);  // a tablet whose window is wide enough for several columns

// The empty space on each side of a page's content. 0 unless the page is wider than the largest supported content.
double spaceBesideContent(double pageWidth);

// Provides the sizes by which a page lays out its content: margins, columns, and the cards of the Today page.
class PageTraitEnvironment : public virtual ui::TraitEnvironment {
public:
    virtual ui::Size pageContainerSize() const = 0;
    virtual ui::EdgeInsets pageMarginInsets() const;               // from the edges of the page to its content
    ui::EdgeInsets contentMarginInsets() const;                    // pageMarginInsets() without spaceBesideContent()
    double pageGap() const { return contentMarginInsets().left; }  // between large items that are side by side
    virtual double pageColumnMargin() const;
    virtual double pageColumnWidth() const;

    virtual ui::EdgeInsets todayPageMarginInsets() const { return pageMarginInsets(); }
    virtual double todayPageColumnMargin() const;
    virtual double todayPageRowMargin() const;
    virtual ui::Size todayPageCardSize(TodayCardSizeCategory category) const;
    virtual ui::EdgeInsets todayPageCardLayoutMargins() const;

    virtual Ref<const SnapshotPageTraitEnvironment> snapshotPageTraitEnvironment() const = 0;
};

// A PageTraitEnvironment with constant size and traits, such as those of a page after a coming transition.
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

// A page that is its own PageTraitEnvironment, with margins and columns for its current size and traits.
template <class Controller>
class MeasuredPage : public Controller, public virtual PageTraitEnvironment {
public:
    using Controller::Controller;

    // Off screen, the page's view keeps its old size: returns the size passed to viewWillTransition() instead.
    ui::Size pageContainerSize() const override {
        const auto& view = this->view();
        return announcedSize_ && !view.window() ? *announcedSize_ : view.bounds().size();
    }
    Ref<const SnapshotPageTraitEnvironment> snapshotPageTraitEnvironment() const override {
        return snapshotPageTraitEnvironment(pageContainerSize());
    }
    // Returns the environment for a size that the page will get in a transition, with the page's present traits. Call
    // this again if the traits change, too.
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
    virtual void pageSizeDidChange() {}  // called during transitions, to update content that depends on the page's size

private:
    std::optional<ui::Size> announcedSize_;
};

// Returns the width for an article that is presented by this page, which may also be a page of the host.
double presentedArticleWidth(const ui::ViewController& presenting);

}  // namespace quellan
