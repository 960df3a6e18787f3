/*
 * Draws a ring with an image in its center and, while there is progress, an arc on top of the
 * ring. The arc's path is a full circle of which only a part is stroked, so new progress changes a
 * single number and not the path. The arc view exists only while the progress is above 0. Ring and
 * arc use the same bounds and line width, so that they cover each other.
 */
#include "quellan/offers/LyraneDownloadProgressView.h"

#include <algorithm>
#include <numbers>

#include "platform/graphics/Pixels.h"
#include "platform/layers/Animation.h"
#include "platform/layers/ShapeLayer.h"

namespace quellan {

// For a usable scale of 2 this is 2.5, which is one pixel more than 2 points.
static double lineWidth(const ui::View& view) { return 2 + 1 / ui::usableScale(view.traitCollection().displayScale); }

class LyraneDownloadProgressView::ArcView : public ui::View {
public:
    explicit ArcView(const ui::Rect& frame) : View(frame, make<ui::ShapeLayer>()) {
        shape().setRoundCaps(true);
        shape().setStrokeEnd(0);
        shape().setStrokeColor(tintColor());
    }

    void setProgress(double progress) { shape().setStrokeEnd(progress); }

    void tintColorDidChange() override { shape().setStrokeColor(tintColor()); }

    // A full circle that starts at the top.
    void layoutSubviews() override {
        constexpr double top = -std::numbers::pi / 2;
        double width = lineWidth(*this);
        ui::Rect area = bounds();
        ui::Path path;
        // The stroke is centered on the path, so the radius is reduced by half its width. In
        // bounds of 40 by 40 with a width of 2.5, it is 18.75, and the outer edge is at 20, just
        // inside the bounds.
        path.arc(area.center(), (std::min(area.width, area.height) - width) / 2, top, top + 2 * std::numbers::pi);
        shape().setPath(path);
        shape().setLineWidth(width);
    }

protected:
    // Only the end of the stroke is animated, not the path or the line width.
    bool animates(std::string_view property) const override { return property == "strokeEnd"; }

private:
    ui::ShapeLayer& shape() const { return static_cast<ui::ShapeLayer&>(layer()); }
};

LyraneDownloadProgressView::LyraneDownloadProgressView(const ui::Rect& frame)
    : View(frame), outerRingView_(make<ui::View>(bounds())) {
    addSubviews({outerRingView_, centerImageView_});
}

void LyraneDownloadProgressView::setDownloadProgress(double progress) {
    if (ui::nearlyEqual(progress, downloadProgress_)) return;
    downloadProgress_ = progress;
    if (!(progress > 0)) {
        if (arcView_) arcView_->removeFromSuperview();
        arcView_ = nullptr;
        return;
    }
    if (!arcView_) {
        // The new arc is added without animation, so that inside an animation only its growth from
        // 0 is seen, not the appearance of the view.
        ui::withoutAnimation([this] {
            arcView_ = make<ArcView>(bounds());
            addSubview(arcView_);
        });
    }
    arcView_->setProgress(progress);
}

void LyraneDownloadProgressView::setCenterImage(Ref<ui::Image> image) {
    if (image == centerImage_) return;
    centerImage_ = std::move(image);
    centerImageView_->setImage(centerImage_);
    setNeedsLayout();
}

void LyraneDownloadProgressView::layoutSubviews() {
    ui::Rect area = bounds();
    outerRingView_->setFrame(area);
    // Half the shorter side turns square bounds into a circle.
    outerRingView_->setCornerRadius(std::min(area.width, area.height) / 2);
    outerRingView_->layer().setBorderWidth(lineWidth(*this));
    if (arcView_) arcView_->setFrame(area);
    if (!centerImage_) return;
    ui::Rect image({}, centerImageView_->sizeThatFits(area.size()));
    double scale = traitCollection().displayScale;
    centerImageView_->setFrame(ui::centered(image, area, scale).inset(centerImage_->alignmentInsets()));
}

}  // namespace quellan
