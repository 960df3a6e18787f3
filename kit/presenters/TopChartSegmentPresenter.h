#pragma once

#include "kit/models/TopChartsPage.h"
#include "kit/presenters/BaseShelfPresenter.h"

namespace velmora {

// Presents one of the top charts. When the user selects another category, setSegment() replaces the chart.
class TopChartSegmentPresenter : public BaseShelfPresenter {
public:
    explicit TopChartSegmentPresenter(Ref<StoreDataProviderProtocol> store)
        : BaseShelfPresenter(std::move(store), nullptr, {}) {}

    void setSegment(const TopChartsPage::Segment& segment);

    const std::optional<std::string>& segmentTitle() const { return segmentTitle_; }  // title in the segmented control
    const std::optional<std::string>& headerTitle() const { return headerTitle_; }    // title above the chart's column

protected:
    Promise<Ref<Page>> firstPage() override;

private:
    std::optional<std::string> segmentTitle_, headerTitle_;
};

}  // namespace velmora
