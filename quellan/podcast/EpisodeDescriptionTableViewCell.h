#pragma once

#include <functional>

#include "platform/lists/TableViewCell.h"
#include "quellan/podcast/DescriptionView.h"
#include "quellan/shelves/ContainerCell.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace quellan {

// An episode's description, whole, as a row of a table.
class EpisodeDescriptionTableViewCell : public ContainerCell<ui::TableViewCell, DescriptionView>,
                                        public virtual ui::TextViewDelegate {
public:
    static const ui::CellClass cellClass;

    static double heightFor(const ui::AttributedString& description, double width, const PageTraitEnvironment& page);

    EpisodeDescriptionTableViewCell();

    void apply(const ui::AttributedString& description, const PageTraitEnvironment& page);

    // Gets the address of a tapped link, and answers whether the system shall open it. Without one nothing opens.
    void setInteractionHander(std::function<bool(const std::string& url)> handler) {
        interactionHander_ = std::move(handler);
    }

    bool shouldOpenLink(ui::TextView& view, const std::string& url) override;

private:
    std::function<bool(const std::string& url)> interactionHander_;
};

}  // namespace quellan
