#pragma once

#include <list>

#include "platform/lists/TableViewCell.h"
#include "quellan/views/AccessorySlot.h"
#include "quellan/views/AccessoryType.h"
#include "quellan/views/TableTitle.h"

namespace quellan {

// A section's title as its header, with room for accessories.
class TitleHeaderTableView : public TableTitle<ui::TableHeaderFooterView> {
public:
    static const ui::CellClass cellClass;
    static constexpr std::string_view largeReuseIdentifier = "Velmora.TitleHeaderTableView.large";

    const ui::EdgeInsets& separatorInset() const { return separatorInset_; }  // left and right count
    void setSeparatorInset(const ui::EdgeInsets& inset);

    // Before those already there. A tap on one runs the actions of all that have the same identifier.
    void addAccessory(const AccessoryType& type, std::function<void()> action = {});
    void clearAccessories();
    std::vector<Ref<ui::View>> accessoryViews() const;  // from the end of the line inwards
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
