#pragma once

#include "platform/layers/ShapeLayer.h"
#include "platform/views/ImageView.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

// The parts of the offer button that its configurations change.
class OfferButtonConfigurable {
public:
    virtual ~OfferButtonConfigurable() = default;

    virtual ui::ShapeLayer& effectShape() const = 0;  // drawn above the outline
    virtual ui::ShapeLayer& outlineShape() const = 0;
    virtual DynamicTypeLabel& label() const = 0;
    virtual ui::ImageView& imageView() const = 0;
    virtual bool isHighlighted() const = 0;
};

// A state of the offer button: text, spinner, progress or icon. Before apply(), all parts of the button are visible and
// without fill colors, or unchanged if the previous configuration has the same class.
class OfferButtonConfiguration : public ui::Object {
public:
    virtual void apply(OfferButtonConfigurable& button) = 0;
    virtual void unapply(OfferButtonConfigurable& button) {}
    // Also called when the highlight changes.
    virtual void layout(const ui::Rect& rect, OfferButtonConfigurable& button) = 0;
    virtual ui::Size intrinsicContentSize() const = 0;
};

// Animates the button's outline from its current path to that of another configuration.
void morphPath(ui::ShapeLayer& shape, const ui::Path& path);

}  // namespace quellan
