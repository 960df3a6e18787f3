#pragma once

#include <cmath>
#include <string>
#include <utility>

#include "platform/layers/Layer.h"

namespace ui {

// Properties that most layers don't use.
struct Layer::Extras {
    Transform transform;
    std::optional<Color> backgroundColor;
    BlendMode blendMode = BlendMode::normal;

    double cornerRadius = 0, continuousCornerRadius = 0;
    Corners maskedCorners = Corners::all;
    std::optional<Color> borderColor;
    double borderWidth = 0;

    std::optional<Color> shadowColor;
    double shadowOpacity = 0, shadowRadius = 0;
    Size shadowOffset;
    std::optional<Path> shadowPath;

    Ref<Image> contents;
    std::optional<Color> contentsTint;
    Rect contentsRect{0, 0, 1, 1};

    std::vector<std::pair<std::string, double>> numbers;
};

// A property that PaintList applies to every layer, so that animating it needs no draw() unless the layer overrides
// drawsWith(). Subclasses can have other animated properties, which they draw.
struct PaintedProperty {
    std::string_view name;
    AnimatedValue (*modelValue)(const Layer& layer);
    bool isPlacement;    // changes how the layer's image is placed and faded, but not the image
    bool animatesViews;  // animate() animates the property for every view, without asking LayerOwner::animates()
};

template <auto getter>
AnimatedValue modelValue(const Layer& layer) {
    return (layer.*getter)();
}
template <std::optional<Color> (Layer::*getter)() const>
AnimatedValue modelColor(const Layer& layer) {
    return (layer.*getter)().value_or(Color::clear());
}

inline double rotation(const Transform& transform) { return std::atan2(transform.b, transform.a); }

inline constexpr PaintedProperty paintedProperties[] = {
    // name, modelValue, isPlacement, animatesViews
    {"position", modelValue<&Layer::position>, true, true},
    {"transform", modelValue<&Layer::transform>, true, true},
    {"transform.rotation.z", [](auto& layer) -> AnimatedValue { return rotation(layer.transform()); }, true, false},
    {"opacity", modelValue<&Layer::opacity>, true, true},
    {"bounds", modelValue<&Layer::bounds>, false, true},
    {"backgroundColor", modelColor<&Layer::backgroundColor>, false, true},
    {"cornerRadius", modelValue<&Layer::cornerRadius>, false, true},
    {"continuousCornerRadius", modelValue<&Layer::continuousCornerRadius>, false, true},
    {"borderColor", modelColor<&Layer::borderColor>, false, false},
    {"borderWidth", modelValue<&Layer::borderWidth>, false, false},
    {"shadowColor", modelColor<&Layer::shadowColor>, false, false},
    {"shadowOpacity", modelValue<&Layer::shadowOpacity>, false, false},
    {"shadowRadius", modelValue<&Layer::shadowRadius>, false, false},
    {"shadowOffset", modelValue<&Layer::shadowOffset>, false, false},
    {"shadowPath", [](auto& layer) -> AnimatedValue { return layer.shadowPath().value_or(Path()); }, false, false},
    {"contentsRect", modelValue<&Layer::contentsRect>, false, false},
    {"contentsTint", modelColor<&Layer::contentsTint>, false, false},
    {"crossDissolve", [](auto&) -> AnimatedValue { return 0.0; }, false, false},
};

// Returns null for the properties of subclasses.
constexpr const PaintedProperty* paintedProperty(std::string_view name) {
    for (const PaintedProperty& each : paintedProperties) {
        if (each.name == name) return &each;
    }
    return nullptr;
}

constexpr bool isPlacement(std::string_view name) {
    const PaintedProperty* property = paintedProperty(name);
    return property && property->isPlacement;
}

// Returns the name. The compiler rejects names that are missing in the table.
consteval std::string_view painted(std::string_view name) {
    for (const PaintedProperty& each : paintedProperties) {
        if (each.name == name) return name;
    }
    throw "paintedProperties has no row for this name";
}

// Bitmaps that PaintList caches. Areas are relative to the origin of the bounds, so that scrolling doesn't change them.
struct Layer::Cache {
    struct Entry {
        Ref<Bitmap> pixels;
        Rect area;
        double scale = 0;
    };

    Entry drawing;   // the result of draw()
    Size drawnSize;  // size of the bounds when `drawing` was drawn
    Entry whole;     // the layer with its sublayers
};

}  // namespace ui
