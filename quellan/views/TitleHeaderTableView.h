#pragma once

#include <list>

#include "platform/lists/TableViewCell.h"
#include "quellan/views/AccessorySlot.h"
#include "quellan/views/AccessoryType.h"
#include "quellan/views/TableTitle.h"

namespace quellan {

// The title of a section as its header, with accessories.
class TitleHeaderTableView : public TableTitle<ui::TableHeaderFooterView> {
public:
    static const ui::CellClass cellClass;
    static constexpr std::string_view largeReuseIdentifier = "Velmora.TitleHeaderTableView.large";

    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }  // only left and right are used
    void setSeparatorInset(const ui::EdgeInsets& inset);

    // Adds an accessory before the existing ones. A tap runs the actions of all accessories with the same identifier.
    void addAccessory(const AccessoryType& type, std::function<void()> action = {});
    void clearAccessories();
    std::vector<Ref<ui::View>> accessoryViews() const;  // starting at the end of the line
    bool accessoryViewsHidden() const { return accessoryViewsHidden_; }
    void setAccessoryViewsHidden(bool hidden);

    void layoutSubviews() override;
    void prepareForReuse() override;

private:
    struct Accessory {
        Accessory(ui::View& header, std::string identifier, std::function<void()> action)
            : identifier(std::move(identifier)), action(std::move(action)), slot(header) {}

        std::string identifier;
        std::function<void()> action;
        AccessorySlot slot;
    };

    void didTapAccessory(const std::string& identifier);

    std::list<Accessory> accessories_;
    ui::EdgeInsets separatorInset_;
    bool accessoryViewsHidden_ = false;
};

}  // namespace quellan
