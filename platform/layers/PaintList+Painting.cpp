#include "platform/layers/LayerParts.h"
#include "platform/layers/PaintList.h"
#include "platform/layers/RunningAnimation.h"

namespace ui {

void PaintList::paint(Canvas& canvas) const {
    for (auto step = steps_.rbegin(); step != steps_.rend(); ++step) {
        if (step->kind == Kind::groupStart) {
            canvas.beginGroup(step->area);
        } else if (step->kind == Kind::groupEnd) {
            Path mask;
            if (step->isMasked) mask = step->corners.path(step->rect);
            if (!step->isOnPixels) mask = mask.transformed(step->toCanvas);
            canvas.endGroup(step->alpha, step->mode, step->isMasked ? &mask : nullptr);
        } else if (step->kind != Kind::nothing) {
            paint(*step, canvas);
        }
    }
}

void PaintList::paint(const Step& step, Canvas& canvas) const {
    canvas.save();
    if (step.isClipped) canvas.clip(step.clip);
    if (!step.isOnPixels || step.kind == Kind::drawing) canvas.transform(step.toCanvas);
    canvas.setAlpha(step.alpha);
    canvas.setBlendMode(step.mode);
    canvas.setFillColor(step.color);
    switch (step.kind) {
        case Kind::shadow:
            drawShadow(step, canvas);
            break;
        case Kind::background:
            step.corners.isSquare() ? canvas.fill(step.rect) : canvas.fillRounded(step.rect, step.corners);
            break;
        case Kind::backdrop:
            canvas.drawBackdrop(step.rect, step.corners, *step.layer->backdrop());
            break;
        case Kind::contents:
            canvas.drawFitted(*step.layer->contents(), step.rect, step.part, step.corners, step.isResizing);
            break;
        case Kind::picture:
            canvas.drawPicture(*step.pixels, canvas.scale(), step.rect.origin());
            break;
        case Kind::drawing:
            step.layer->draw(canvas);
            break;
        case Kind::border:
            canvas.setStrokeColor(step.color);
            canvas.setLineWidth(shownValue(step.layer->animations_, "borderWidth", step.layer->borderWidth()));
            canvas.strokeRounded(step.rect, step.corners);
            break;
        default:
            break;
    }
    canvas.restore();
}

void PaintList::drawShadow(const Step& step, Canvas& canvas) const {
    ShadowLook look{step.color, step.layer->shadowRadius(), step.layer->shadowOffset()};
    const auto& path = step.layer->shadowPath();
    Path shape = path ? *path : step.corners.path(step.rect);
    canvas.drawShadow(path && step.isOnPixels ? shape.transformed(step.toCanvas) : shape, look, step.hidden);
}

}  // namespace ui
