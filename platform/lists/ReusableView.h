#pragma once

#include <optional>
#include <string>

#include "platform/lists/CellClass.h"
#include "platform/views/View.h"

namespace ui {

struct LayoutAttributes;

// What a list shows and uses again: cells, headers, footers and decorations. Usable as it is, empty.
class ReusableView : public View {
public:
    static const CellClass cellClass;

    const std::optional<std::string>& reuseIdentifier() const { return reuseIdentifier_; }

    virtual void prepareForReuse() {}
    virtual void applyLayoutAttributes(const LayoutAttributes& attributes);  // sets frame, alpha and hidden

private:
    friend class ReusePool;

    std::optional<std::string> reuseIdentifier_;
};

}  // namespace ui
