/*
 * Shows a title and a star control in one row and turns the user's ratings into HTTP requests.
 * ratingChanged() numbers a rating, makes an action from the template that apply() stored and
 * hands it to the nearest action runner; the success and failure reports lead back to
 * ratingEnded(), which decides what the stars show. The numbers keep late or out-of-order answers
 * from overriding newer ones. didMoveToWindow() clears the stars when the current user is not the
 * one who rated.
 */
#include "quellan/reviews/ProductTapToRateCollectionViewCell.h"

#include <algorithm>
#include <cmath>

#include "kit/actions/ClosureAction.h"
#include "kit/actions/HttpTemplateAction.h"
#include "kit/base/VLKLog.h"
#include "platform/services/OwnReviews.h"
#include "quellan/flow/FlowController.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/DividerView.h"

namespace quellan {

namespace {

constexpr double height = 52, titleBaseline = 32;
constexpr double separatorHeight = 0.5;
constexpr double leastGap = 10;  // between title and stars

}  // namespace

constinit const ModelViewClass ProductTapToRateCollectionViewCell::cellClass =
    modelViewClass<ProductTapToRateCollectionViewCell>("ProductTapToRateCollectionViewCell");

ui::Size ProductTapToRateCollectionViewCell::size(const TapToRate&, ui::Size fitting, bool,
                                                  const PageTraitEnvironment&) {
    return {fitting.width, height};
}

ProductTapToRateCollectionViewCell::ProductTapToRateCollectionViewCell()
    : titleLabel_(make<DynamicTypeLabel>(FontUseCase::tapToRateTitle)) {
    separatorView_->setBackgroundColor(DividerView::separatorColor);
    titleLabel_->setTextColor(ui::Color::lightGray());
    ratingControl_->addTarget(this, ui::ControlEvent::valueChanged, [this](ui::Control&) { ratingChanged(); });
    contentView().addSubviews({separatorView_, titleLabel_, ratingControl_});
}

void ProductTapToRateCollectionViewCell::apply(TapToRate& tapToRate, ModelViewLayoutAxis, bool, const Hints&,
                                               const PageTraitEnvironment&) {
    titleLabel_->setText(tapToRate.title);
    rateAction_ = tapToRate.rateAction;
    setNeedsLayout();
}

// Truncates a long title, so that there is enough width for five stars.
void ProductTapToRateCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::Rect area = marginRect(contentView());
    separatorView_->setFrame({area.x, area.y, area.width, separatorHeight});

    ui::Size title = titleLabel_->sizeThatFits(bounds().size());
    // The title gives way to the stars, which keep minimumWidth() plus the gap. If the area is 300
    // wide and the stars need 150, a title of 200 is cut to 140, while one of 100 keeps its width.
    // The lower bound keeps a very narrow row from giving a negative width.
    title.width = std::clamp(area.width - leastGap - StarRatingControl::minimumWidth(), 0.0, title.width);
    placeLabel(*titleLabel_, {area.x, area.y + titleBaseline}, title);

    double room = area.width - title.width - leastGap;
    double width = std::min(ratingControl_->sizeThatFits(area.size()).width, room);
    ratingControl_->setFrame({std::round(area.maxX() - width), area.y, width, area.height});
}

// Rating.

// If the user has changed, resets the stars and ignores pending requests. A rating that made the user sign in stays:
// it is still being sent.
void ProductTapToRateCollectionViewCell::didMoveToWindow() {
    CollectionViewCell::didMoveToWindow();
    bool isWaitingForSignIn = user_.empty() && isSending_;
    if (!window() || user_ == ui::OwnReviews::currentUser() || isWaitingForSignIn) return;
    // Ratings made so far have numbers up to lastNumber_, so an answer that still arrives fails
    // the comparison in ratingEnded() and cannot bring back the former user's stars.
    accepted_ = {lastNumber_, 0};
    isSending_ = false;
    ratingControl_->setAcceptedRating(0);
}

void ProductTapToRateCollectionViewCell::ratingChanged() {
    Rating rating{++lastNumber_, ratingControl_->rating()};
    isSending_ = true;
    // Stored before the request starts, because the user may sign in while it runs; an empty name
    // together with isSending_ marks that case for didMoveToWindow().
    user_ = ui::OwnReviews::currentUser();
    auto runner = nearestActionRunner(*this);
    auto action = runner ? makeAction(rating, runner) : nullptr;
    // Without a runner or a usable template the rating counts as failed at once, so the stars
    // return to the accepted rating.
    if (!action) return ratingEnded(rating, false);
    runner->perform(action, this, ActionRunner::Origin::followUp);
}

Ref<Action> ProductTapToRateCollectionViewCell::makeAction(Rating rating, const Weak<ActionRunner>& runner) {
    if (!rateAction_ || rateAction_->parameters.empty()) return nullptr;
    HttpTemplateSubstitutions substitutions;
    substitutions.setParameter(std::to_string(rating.stars), rateAction_->parameters.front());
    auto result = rateAction_->makeHttpAction(substitutions);
    if (auto error = std::get_if<Ref<ui::Error>>(&result)) {
        VLKLog("Could not create HTTP action from template, reason: " + (*error)->description(), LogType::error);
        return nullptr;
    }
    auto action = std::get<Ref<HttpAction>>(result);
    action->successAction = makeReport(rating, true, runner, action->successAction);
    action->failureAction = makeReport(rating, false, runner, action->failureAction);
    return action;
}

// Returns an action that passes the result of the request to ratingEnded() and then performs `next`.
Ref<Action> ProductTapToRateCollectionViewCell::makeReport(Rating rating, bool isAccepted,
                                                           const Weak<ActionRunner>& runner, const Ref<Action>& next) {
    auto report = make<ClosureAction>();
    // The row and the runner are held weakly, since the answer can come after either is gone; the
    // two steps are skipped independently.
    report->closure = [row = Weak<ProductTapToRateCollectionViewCell>(this), rating, isAccepted, runner,
                       next](const Sender& from) {
        if (auto self = row.lock()) self->ratingEnded(rating, isAccepted);
        if (auto nearest = runner.lock()) nearest->perform(next, from, ActionRunner::Origin::followUp);
    };
    return report;
}

// While a newer rating is being sent, the stars keep showing the newer one.
void ProductTapToRateCollectionViewCell::ratingEnded(Rating rating, bool isAccepted) {
    // If ratings 1 (three stars) and 2 (five stars) are both under way and 2 is accepted first,
    // the later answer for 1 is ignored, since 1 > 2 is false. If 2 fails instead, the stars show
    // those of 1 once that is accepted.
    if (isAccepted && rating.number > accepted_.number) {
        accepted_ = rating;
        if (user_.empty()) user_ = ui::OwnReviews::currentUser();  // the user has signed in for this rating
    }
    if (rating.number == lastNumber_) isSending_ = false;
    if (!isSending_) ratingControl_->setAcceptedRating(accepted_.stars);
}

}  // namespace quellan
