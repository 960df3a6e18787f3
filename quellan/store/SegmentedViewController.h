#pragma once

#include "platform/controllers/ViewController.h"
#include "platform/controls/SegmentedControl.h"
#include "quellan/views/PaletteBackgroundView.h"
#include "quellan/views/PresenterPage.h"

namespace quellan {

// A page of several pages, its segments. A control in the header chooses the one to see; on a tablet up to three stand
// side by side instead.
class SegmentedViewController : public PresenterPage<ui::ViewController> {
public:
    static constexpr int noSelectedIndex = ui::SegmentedControl::none;
    static constexpr int columnarMaxCount = 3;

    struct Segment {
        std::optional<std::string> title;
        std::function<Ref<ui::ViewController>()> viewControllerLoader;
        Ref<ui::ViewController> viewController = {};  // from the first time it is shown on
    };

    bool isColumnar() const { return isColumnar(traitCollection()); }
    bool isColumnar(const ui::TraitCollection& traits) const;

    const std::vector<Segment>& segments() const { return segments_; }
    void setSegments(std::vector<Segment> segments, int selectedIndex = noSelectedIndex);  // none: the present one
    int selectedIndex() const { return selectedIndex_; }
    void setSelectedIndex(int index);
    const Ref<ui::ViewController>& viewController(int segment);  // made when it is first asked for

    const Ref<ui::View>& headerView() const { return headerView_; }  // above the control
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
    Pages shownPages_;  // the selected one, or all columns
};

// The nearest one above a page.
SegmentedViewController* segmentedViewController(const ui::ViewController& page);

}  // namespace quellan
