#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/SegmentedControl.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// Contains several pages, its segments, and shows the page selected by a control in the header. On a tablet, shows all
// pages side by side instead if there are at most three.
class SegmentedViewController : public PresenterPage<ui::ViewController> {
public:
    static constexpr int noSelectedIndex = ui::SegmentedControl::none;
    static constexpr int columnarMaxCount = 3;

    struct Segment {
        std::optional<std::string> title;
        std::function<Ref<ui::ViewController>()> viewControllerLoader;
        Ref<ui::ViewController> viewController = {};  // null until first needed; reset by memory warnings if hidden
    };

    bool isColumnar() const { return isColumnar(traitCollection()); }
    bool isColumnar(const ui::TraitCollection& traits) const;

    const std::vector<Segment>& segments() const { return segments_; }
    void setSegments(std::vector<Segment> segments, int selectedIndex = noSelectedIndex);  // by default keeps the index
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);
    const Ref<ui::ViewController>& viewController(int segment);  // creates the page if necessary

    const Ref<ui::View>& headerView() const { return headerView_; }  // displayed above the control
    void setHeaderView(Ref<ui::View> view);
    PaletteBackgroundView& headerBackgroundView() const { return *headerBackgroundView_; }
    ui::SegmentedControl& selectorControl() const { return *selectorControl_; }

    ui::ScrollView* contentScrollView() override;
    void viewDidLoad() override;
    void viewWillLayoutSubviews() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void didReceiveMemoryWarning() override;
    ui::Size sizeForChild(ui::ViewController& child, ui::Size parentSize) override;

protected:
    SegmentedViewController(Ref<BasePresenter> presenter, Ref<ArtworkLoader> artworkLoader);

    ui::TraitCollection traitsForChild(const ui::ViewController& child, const ui::TraitCollection& own) const override;

private:
    using Pages = std::vector<Ref<ui::ViewController>>;

    void showSegments();
    void show(Pages pages);
    double columnWidth(double width) const;
    double layOutHeader();

    const Ref<PaletteBackgroundView> headerBackgroundView_ = PaletteBackgroundView::navigationBarStyled();
    const Ref<ui::SegmentedControl> selectorControl_ = make<ui::SegmentedControl>();
    Ref<ui::View> headerView_;
    std::vector<Segment> segments_;
    int selectedIndex_ = noSelectedIndex;
    Pages shownPages_;  // the selected page, or the pages of all columns
};

// Returns the nearest SegmentedViewController that contains the page, or null.
SegmentedViewController* segmentedViewController(const ui::ViewController& page);

}  // namespace quellan
