/*
 * Shows what layers can draw: corners, borders, shadows, gradients, strokes, transforms, group
 * opacity and blurred panes. Most samples are tiles of one size, made by a helper that hands the
 * new view's layer to a function for its settings. The tiles are then captioned in grids, and the
 * grids put in cards. The glass sample is a view of its own that spans its card and places its
 * panes itself.
 */
#include <numbers>

#include "host/screens/parts/Artwork.h"
#include "host/screens/parts/Parts.h"
#include "platform/layers/GradientLayer.h"
#include "platform/layers/ShapeLayer.h"
#include "platform/views/ImageView.h"
#include "platform/views/VisualEffectView.h"

namespace host {

using namespace ui;

namespace {

// The grids add 12 to this for their columns, which makes 88.
constexpr double side = 76;
constexpr Rect tile(0, 0, side, side);
constexpr Color ink{0.16, 0.21, 0.36}, coral{0.96, 0.42, 0.36}, sand{1, 0.82, 0.55};

using Change = std::function<void(Layer&)>;

Ref<View> plate(Color color, const Change& change) {
    // Not clipped, unlike the pictures, since a shadow falls outside the bounds and would be cut
    // off.
    auto view = make<View>(tile);
    view->setBackgroundColor(color);
    change(view->layer());
    return view;
}

Ref<View> picture(int number, const Change& change) {
    auto view = make<ImageView>(cover(number, side));
    // Without clipping, the picture would be drawn over the corners that the change rounds.
    view->setClipsToBounds(true);
    change(view->layer());
    return view;
}

Ref<View> grid(std::vector<Example> examples) { return make<Grid>(side + 12, std::move(examples)); }

Ref<View> corners() {
    auto plain = [](Layer& layer) { layer.setCornerRadius(20); };
    auto continuous = [](Layer& layer) { layer.setContinuousCornerRadius(20); };
    auto leaf = [](Layer& layer) {
        layer.setCornerRadius(28);
        // Only two opposite corners take the radius of 28; the other two stay square.
        layer.setMaskedCorners(Corners::topLeft | Corners::bottomRight);
    };
    // Half the side, here 38, leaves no straight edge and so turns the square tile into a circle.
    auto circle = [](Layer& layer) { layer.setCornerRadius(side / 2); };
    return grid({{"Round", plate(ink, plain)},
                 {"Continuous", plate(ink, continuous)},
                 {"Two of them", plate(ink, leaf)},
                 {"Picture", picture(0, continuous)},
                 {"Circle", picture(1, circle)},
                 {"Leaf", picture(2, leaf)}});
}

Ref<View> borders() {
    auto border = [](double width, Color color, double radius) {
        // Captures by value, because the function is called after the arguments of this one are
        // gone.
        return [=](Layer& layer) {
            layer.setBorderWidth(width);
            layer.setBorderColor(color);
            layer.setContinuousCornerRadius(radius);
        };
    };
    // A white level of 0 is black, so this is black at two fifths, drawn half a point wide.
    return grid({{"Hairline", plate(Color::white(), border(0.5, Color::white(0, 0.4), 16))},
                 {"Four points", plate(sand, border(4, coral, 16))},
                 {"Picture", picture(3, border(0.5, Color::white(0, 0.2), 16))}});
}

Ref<View> shadows() {
    auto shadow = [](Color color, double opacity, double radius, double drop) {
        return [=](Layer& layer) {
            layer.setShadowColor(color);
            layer.setShadowOpacity(opacity);
            layer.setShadowRadius(radius);
            // A positive drop moves the shadow down; the "Far" plate has it 7 points below with a
            // radius of 9.
            layer.setShadowOffset({0, drop});
            layer.setContinuousCornerRadius(16);
        };
    };
    return grid({{"Close", plate(Color::white(), shadow(Color::black(), 0.25, 2, 1))},
                 {"Far", plate(Color::white(), shadow(Color::black(), 0.2, 9, 7))},
                 {"Coloured", plate(coral, shadow(coral, 0.6, 8, 6))}});
}

// The points are given in parts of the tile, from 0 to 1 each way: {0.5, 0} to {0.5, 1} runs
// straight down. Colours and locations belong together by position, so both lists need the same
// length, with the locations rising.
Ref<View> gradient(std::vector<Color> colors, std::vector<double> locations, Point start, Point end) {
    auto layer = make<GradientLayer>();
    layer->setColors(std::move(colors));
    layer->setLocations(std::move(locations));
    layer->setStartPoint(start);
    layer->setEndPoint(end);
    layer->setContinuousCornerRadius(16);
    layer->setMasksToBounds(true);
    // The view takes the gradient as its own layer, which then follows the size of the view.
    return make<View>(tile, layer);
}

Ref<View> fadedPicture() {
    Ref<View> view = picture(4, [](Layer& layer) { layer.setContinuousCornerRadius(16); });
    // The upper 30 per cent of the picture stays clear; from there the black grows to 0.8 at the
    // lower edge. The gradient is as large as the picture and has the same radius, so the corners
    // coincide.
    view->addSubview(gradient({Color::white(0, 0), Color::white(0, 0.8)}, {0.3, 1}, {0.5, 0}, {0.5, 1}));
    return view;
}

Ref<View> gradients() {
    // In the second sample the line runs from the lower left corner to the upper right, with coral
    // reached at 60 per cent of the way.
    return grid({{"Down", gradient({sand, coral}, {0, 1}, {0.5, 0}, {0.5, 1})},
                 {"Across, in three", gradient({ink, coral, sand}, {0, 0.6, 1}, {0, 1}, {1, 0})},
                 {"Over a picture", fadedPicture()}});
}

Ref<View> ring() {
    auto layer = make<ShapeLayer>();
    // A stroke lies half on each side of its path. With a width of 8 it reaches 4 points outwards,
    // so an inset of 5 keeps it inside the tile with one point to spare.
    layer->setPath(Path::ellipse(tile.inset(5, 5)));
    layer->setStrokeColor(coral);
    layer->setLineWidth(8);
    layer->setRoundCaps(true);
    // Draws the first 70 per cent of the ellipse, about 252 degrees, and leaves the rest open.
    layer->setStrokeEnd(0.7);
    return make<View>(tile, layer);
}

Ref<View> turned() {
    // The grid sets the frame of the holder and not of the turned view, as a frame does not go
    // together with a transform.
    auto holder = make<View>(tile);
    Ref<View> view = picture(5, [](Layer& layer) { layer.setContinuousCornerRadius(10); });
    // Scaled to 57 points and turned by 15 degrees, the picture takes up about 70 points each way,
    // so it still fits the tile of 76.
    view->setTransform(Transform::scale(0.75, 0.75).then(Transform::rotation(std::numbers::pi / 12)));
    holder->addSubview(view);
    return holder;
}

// Two plates that fade as one: the lower does not show through the upper.
Ref<View> faded() {
    auto holder = make<View>(tile);
    // Each plate is two thirds of the side, about 51 points. The second starts at a third, about
    // 25, so it ends at the tile's edge and covers a quarter of the first.
    for (auto [color, place] : {std::pair{ink, 0.0}, std::pair{coral, side / 3}}) {
        auto view = make<View>(Rect(place, place, side * 2 / 3, side * 2 / 3));
        view->setBackgroundColor(color);
        view->setContinuousCornerRadius(12);
        holder->addSubview(view);
    }
    // Set on the holder, not on the plates, so that they are first drawn together and then faded.
    holder->setAlpha(0.5);
    return holder;
}

// A picture with one pane for each blur effect on it. The panes are made once, and their frames
// follow from the bounds at every layout.
class GlassOverPicture : public View {
public:
    GlassOverPicture() : picture_(make<ImageView>(cover(6, 460))) {
        picture_->setContentMode(ContentMode::aspectFill);
        picture_->setClipsToBounds(true);
        addSubview(picture_);
        for (auto [name, effect] :
             {std::pair{"Light", VisualEffect::light}, std::pair{"Regular", VisualEffect::regular},
              std::pair{"Extra light", VisualEffect::extraLight}}) {
            auto pane = make<VisualEffectView>(effect);
            pane->setContinuousCornerRadius(14);
            pane->setClipsToBounds(true);
            auto label = make<Label>();
            label->setText(name);
            label->setFont(Font::system(13, FontWeight::semibold));
            label->setTextAlignment(TextAlignment::center);
            // The label gets no frame here; it grows with the content view once the pane is laid
            // out.
            label->setAutoresizing({true, true});
            // Whatever is to stand on the blur belongs in the content view, not in the effect view
            // itself.
            pane->contentView().addSubview(label);
            addSubview(pane);
            panes_.push_back(pane);
        }
    }

    Size sizeThatFits(Size available) override { return {available.width, 200}; }

    void layoutSubviews() override {
        constexpr double gap = 12;
        Rect bounds = this->bounds();
        picture_->setFrame(bounds);
        // There is one gap more than there are panes. At a width of 348 the three panes are (348 -
        // 12) / 3 - 12 = 100 wide and start at 12, 124 and 236, which leaves 12 at the right as
        // well.
        double width = (bounds.width - gap) / panes_.size() - gap, height = bounds.height / 2;
        for (size_t i = 0; i < panes_.size(); ++i)
            panes_[i]->setFrame({gap + i * (width + gap), (bounds.height - height) / 2, width, height});
    }

private:
    Ref<ImageView> picture_;
    // From left to right, in the order of the effects above.
    Views panes_;
};

}  // namespace

Ref<Page> layersPage() {
    auto glass = make<Card>("Glass", Views{make<GlassOverPicture>()});
    // Without row margins the picture reaches the edges of the card.
    glass->setRowMargins({});
    return make<Page>(Views{
        make<Card>("Corners", Views{corners()}),
        make<Card>("Borders", Views{borders()}),
        make<Card>("Shadows", Views{shadows()}),
        glass,
        make<Card>("Gradients", Views{gradients()}),
        make<Card>("Shapes and groups",
                   Views{grid({{"Part of a ring", ring()}, {"Turned", turned()}, {"Faded as one", faded()}})}),
    });
}

}  // namespace host
