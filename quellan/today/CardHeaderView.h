#pragma once

#include <functional>

#include "platform/lists/ScrollView.h"
#include "quellan/today/TodayCardCollectionViewCell.h"
#include "quellan/video/ScrollViewDelegateCoordinator.h"

namespace quellan {

// Shows the today card at the top of its article. Not a part of the article's list, but in front of it.
class CardHeaderView : public ui::View {
public:
    CardHeaderView(Ref<AnyTodayCardCollectionViewCell> card, ui::Size size);

    AnyTodayCardCollectionViewCell& card() const { return *card_; }
    void setSizeProvider(std::function<ui::Size()> provider) { sizeProvider_ = std::move(provider); }
    void setScrollView(Weak<ui::ScrollView> scrollView) { scrollView_ = std::move(scrollView); }

    ui::Size intrinsicContentSize() override;
    void layoutSubviews() override;
    ui::View* hitTest(ui::Point point) override;
    bool wheelMoved(ui::Point distance) override;  // scrolls the article

private:
    const Ref<AnyTodayCardCollectionViewCell> card_;
    std::function<ui::Size()> sizeProvider_;
    Weak<ui::ScrollView> scrollView_;
};

// Scrolls the header together with the article's text. When the text is pulled down, the header does not move.
class CardScrollCoordinator : public ui::Object, public virtual ScrollCoordinatorProtocol {
public:
    CardScrollCoordinator(Ref<CardHeaderView> headerView, Ref<ui::ScrollView> scrollView);

    ui::EdgeInsets suggestedContentInset() const;  // so that the text begins below the header
    ui::Rect currentFrameOfHeaderView() const;
    void didScroll(ui::ScrollView& view) override;

private:
    const Ref<CardHeaderView> headerView_;
    const Ref<ui::ScrollView> scrollView_;
};

}  // namespace quellan
