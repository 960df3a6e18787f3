#pragma once

#include <functional>

#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/DescriptionView.h"
#include "quellan/shelves/ContainerCell.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// A row with the whole description of an episode.
class EpisodeDescriptionTableViewCell : public ContainerCell<ui::TableViewCell, DescriptionView>,
                                        public virtual ui::TextViewDelegate {
public:
    static const ui::CellClass cellClass;

    static double heightFor(const ui::AttributedString& description, double width, const PageTraitEnvironment& page);

    EpisodeDescriptionTableViewCell();

    void apply(const ui::AttributedString& description, const PageTraitEnvironment& page);

    // Called with the URL of a tapped link; returns whether the system should open it. null: links do nothing.
    void setInteractionHander(std::function<bool(const std::string& url)> handler) {
        interactionHander_ = std::move(handler);
    }

    bool shouldOpenLink(ui::TextView& view, const std::string& url) override;

private:
    std::function<bool(const std::string& url)> interactionHander_;
};

}  // namespace quellan
