#pragma once

#include <optional>
#include <string>

#include "platform/lists/CellClass.h"
#include "platform/views/View.h"

namespace ui {

struct LayoutAttributes;

// The base class of a list's cells, headers, footers and decorations. Can also be used itself, as an empty view.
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
