#pragma once

#include "kit/models/TopChartsPage.h"
#include "kit/presenters/BaseShelfPresenter.h"

namespace velmora {

// Presents one of the top charts. It is filled anew when the user chooses another category.
class TopChartSegmentPresenter : public BaseShelfPresenter {
public:
    explicit TopChartSegmentPresenter(Ref<StoreDataProviderProtocol> store)
        : BaseShelfPresenter(std::move(store), nullptr, {}) {}

    void setSegment(const TopChartsPage::Segment& segment);

    const std::optional<std::string>& segmentTitle() const { return segmentTitle_; }  // to choose it by
    const std::optional<std::string>& headerTitle() const { return headerTitle_; }    // above it, beside others

protected:
    Promise<Ref<Page>> firstPage() override;

private:
    std::optional<std::string> segmentTitle_, headerTitle_;
};

}  // namespace velmora
