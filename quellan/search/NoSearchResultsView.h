#pragma once

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace quellan {

class DynamicTypeLabel;
class TitleHeaderView;

// Says that the store has found nothing for a term.
class NoSearchResultsView : public ui::View {
public:
    explicit NoSearchResultsView(const std::string& term);

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    const Ref<TitleHeaderView> title_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
};

}  // namespace quellan
