/*
 * Shows and measures a podcast's or an episode's lockup: artwork at the left, a column of texts
 * beside it and a row of buttons below the texts. The static methods compute the height without a
 * view, while apply() fills the subviews and layoutSubviews() places them. Both ways go through
 * TextColumn with the same order of lines, fonts and line limits, and have to stay in step, or a
 * cell gets a height that doesn't fit its content. The library status arrives separately through a
 * presenter, and its label reports when it appears or disappears, since that changes the height.
 */
#include "quellan/podcast/PodcastLockupView.h"

#include <algorithm>
#include <cmath>

#include "kit/base/LocalizedString.h"
#include "kit/models/LibraryLockups.h"
#include "kit/models/OfferDisplayProperties.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "platform/text/TextMeasure.h"
#include "quellan/flow/FlowController.h"
#include "quellan/offers/PodcastOfferButton.h"
#include "quellan/podcast/ContextActionButton.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

namespace {

constexpr Dimension artworkLabelSpacing{10, ui::TextStyle::caption2};
constexpr Dimension lineSpacing{1, ui::TextStyle::caption2};
constexpr int titleLines = 2, providerLines = 1, statusLines = 2;

// Used for measuring as well as by apply(), so that the measured title has the font of the shown
// one.
const ScaledFont& titleFont(const ui::TraitCollection& traits) {
    return isRegularPad(traits) ? FontUseCase::productLockupTitle : FontUseCase::podcastLockupTitle;
}

// The texts beside the artwork. Absent texts have no line.
struct Texts {
    std::optional<std::string> title, subtitle, provider;
};

// Lockups from the library have no need of an offer. For those of the store, a false result also
// guarantees that offerDisplayProperties is set, which isEpisode() relies on.
bool isEmpty(const Lockup& lockup) {
    if (isLibraryLockup(lockup)) return false;
    return !lockup.offerDisplayProperties || lockup.offerDisplayProperties->kind == OfferKind::none;
}

// Call it only for lockups that are not isEmpty(), since offerDisplayProperties is read without a
// check for those of the store.
bool isEpisode(const Lockup& lockup) {
    if (isLibraryLockup(lockup)) return dynamic_cast<const LibraryEpisodeLockup*>(&lockup);
    return lockup.offerDisplayProperties->kind == OfferKind::episode;
}

// The last subtitle is the provider, and the first one is shown only for episodes. From the
// subtitles "Show" and "Maker", an episode gets "Show" as subtitle and "Maker" as provider, while
// a podcast gets only "Maker". A single subtitle is the provider in both cases.
Texts textsOf(const Lockup& lockup) {
    Texts texts;
    if (lockup.title && !lockup.title->empty()) texts.title = lockup.title;
    if (!lockup.subtitles || lockup.subtitles->empty()) return texts;
    if (lockup.subtitles->size() > 1 && isEpisode(lockup)) texts.subtitle = lockup.subtitles->front();
    if (!lockup.subtitles->back().empty()) texts.provider = lockup.subtitles->back();
    return texts;
}

// A text of the column, which may wrap. Takes no space if `text` is nullopt.
struct LineConfig {
    ui::Font font;
    int maxLinesNumber;
    std::optional<std::string> text;

    // Needs a text; TextColumn checks for one before the call. The height is rounded up, so that a
    // fraction of a point can't cut off the last line.
    double height(double width) const {
        return text->empty() ? 0 : std::ceil(ui::textSize(*text, font, width, maxLinesNumber).height);
    }
};

// Layout of the lines beside the artwork, with the buttons below the last one.
struct TextColumn {
    // Each line gets a frame, even an absent one, so that callers can find frames by a fixed
    // index. For a width of 375, artwork 118 wide and spacings of 10 and 1, the column starts at
    // 128 and is 247 wide. A title 40 high, no subtitle and a provider 16 high then get the tops
    // 0, 41 and 41, and buttonsTop ends at 58.
    TextColumn(const std::vector<LineConfig>& lines, double width, const ui::TraitCollection& traits) {
        double x = start(traits), spacing = lineSpacing.value(traits);
        for (const LineConfig& line : lines) {
            ui::Rect frame{x, buttonsTop, width - x, line.text ? line.height(width - x) : 0};
            frames.push_back(frame);
            if (line.text) buttonsTop = frame.maxY() + spacing;
        }
    }

    static double start(const ui::TraitCollection& traits) {
        return PodcastLockupView::artworkSize(traits).width + artworkLabelSpacing.value(traits);
    }

    std::vector<ui::Rect> frames;
    double buttonsTop = 0;
};

// The height of the row of buttons, measured while the offer button offers to add a podcast.
double buttonsHeight() {
    // The buttons for measuring are made on the first call and kept, as heights are needed for
    // cells that don't exist yet and making new buttons each time would be wasteful.
    static const auto sizingOfferButton = [] {
        auto button = make<PodcastOfferButton>(true);
        button->setAddableTitle(localizedString("PRODUCT_SUBSCRIBED"));
        button->apply({PodcastOfferButton::State::addable}, false);
        return button;
    }();
    static const auto sizingContextActionButton = makeContextActionButton();
    return std::ceil(
        std::max(sizingOfferButton->sizeThatFits({}).height, sizingContextActionButton->sizeThatFits({}).height));
}

// A hidden label counts as absent, whatever text it holds, and so takes no space in the column.
std::optional<std::string> shownText(const ui::Label& label) { return label.isHidden() ? std::nullopt : label.text(); }

void show(DynamicTypeLabel& label, const std::optional<std::string>& text, const FontUseCase& useCase) {
    label.setHidden(!text);
    label.setText(text);
    label.setFontUseCase(useCase);
}

}  // namespace

// Library status.

void LibraryStatusLabel::follow(const Lockup& lockup) {
    auto library = hostLibrary();
    // Without a library there is no status to follow, so the status of an earlier lockup is
    // removed as well.
    if (!library) return clear();
    auto presenter = make<LockupLibraryStatusPresenter>(lockup, library->podcastStateController());
    presenter->setView(this);
    presenter_ = std::move(presenter);
}

void LibraryStatusLabel::clear() {
    // The presenter is released first, then the label is emptied and hidden. If it was visible,
    // this calls the appearance handler.
    presenter_ = nullptr;
    setInLibrary({});
}

void LibraryStatusLabel::setInLibrary(const std::optional<std::string>& text) {
    bool wasHidden = isHidden();
    setText(text);
    setHidden(!text);
    // The handler is called through a copy, because it may set another handler while it runs. A
    // new text in a label that stays visible doesn't call it.
    auto handler = appearanceHandler_;
    if (wasHidden != isHidden() && handler) handler();
}

bool isLibraryLockup(const Lockup& lockup) {
    return dynamic_cast<const LibraryShowLockup*>(&lockup) || dynamic_cast<const LibraryEpisodeLockup*>(&lockup);
}

// Measuring.

ui::Size PodcastLockupView::artworkSize(const ui::TraitCollection& traits) {
    double width = isRegularPad(traits) ? 190 : 118;
    return {width, iconHeight(ArtworkStyle::roundedRect, width)};
}

double PodcastLockupView::contentHeight(const Lockup& lockup, double width, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    double artwork = artworkSize(traits).height;
    // An empty lockup shows no texts, so the artwork alone determines the height.
    if (isEmpty(lockup)) return artwork;

    ui::Font title = titleFont(traits).font(traits), subtitle = FontUseCase::productLockupSubtitle.font(traits);
    // The status is asked for directly here, as there is no label to follow it. The result holds
    // only until the status changes, after which the height must be computed again.
    auto library = hostLibrary();
    auto status = library ? LockupLibraryStatusPresenter::libraryStatusTitle(lockup, library->podcastStateController())
                          : std::nullopt;
    Texts texts = textsOf(lockup);
    // The order, fonts and line limits must match those in layoutSubviews(). Provider and status
    // both have the subtitle font, like the button and the label that show them.
    TextColumn column({{title, titleLines, texts.title},
                       {subtitle, titleLines, texts.subtitle},
                       {subtitle, providerLines, texts.provider},
                       {subtitle, statusLines, status}},
                      width, traits);
    // Short texts leave the height to the artwork. With artwork 118 high, a column ending at 58
    // and buttons 30 high, the result is 118; if the column ends at 100, it is 130.
    return std::ceil(std::max(artwork, column.buttonsTop + buttonsHeight()));
}

bool PodcastLockupView::cutsTitle(const Lockup& lockup, double width, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    ui::Font font = titleFont(traits).font(traits);
    std::string title = lockup.title.value_or("");
    width -= TextColumn::start(traits);
    return ui::textSize(title, font, width, titleLines + 1).height >
           ui::textSize(title, font, width, titleLines).height;
}

// View.

PodcastLockupView::PodcastLockupView(const ui::Rect& frame)
    : View(frame),
      artworkView_(ArtworkView::iconArtworkView()),
      headline1_(make<DynamicTypeLabel>(FontUseCase::productLockupTitle, titleLines)),
      headline2_(make<DynamicTypeLabel>(FontUseCase::productLockupTitle, titleLines)),
      libraryStatusLabel_(
          make<LibraryStatusLabel>(FontUseCase::productLockupSubtitle, statusLines, ui::LineBreak::wordWrap)),
      providerButton_(make<DynamicTypeButton>(FontUseCase::productLockupSubtitle)),
      contextActionButton_(makeContextActionButton()),
      offerButton_(make<PodcastOfferButton>(true)) {
    for (const Ref<DynamicTypeLabel>& text :
         std::initializer_list<Ref<DynamicTypeLabel>>{headline1_, headline2_, libraryStatusLabel_})
        text->setTextAlignment(ui::TextAlignment::left);
    libraryStatusLabel_->setTextColor(Theme::secondaryTextColor);
    providerButton_->setContentHorizontalAlignment(ui::HorizontalAlignment::left);
    providerButton_->setAbsorbsDoubleTaps(true);  // otherwise the second tap would hit the page that opens
    auto& offer = offerButton_->actionButton();
    offer.setLayoutDirectionOverride(ui::LayoutDirection::leftToRight);
    offer.setContentHorizontalAlignment(ui::HorizontalAlignment::left);
    addSubviews({artworkView_, contextActionButton_});
    for (const Ref<ui::View>& part : std::initializer_list<Ref<ui::View>>{headline1_, headline2_, libraryStatusLabel_,
                                                                          providerButton_, offerButton_}) {
        // The texts have nothing to show before the first apply(), which then shows those that the
        // lockup has.
        part->setHidden(true);
        addSubview(part);
    }
    // The view owns the button and the button owns this handler, so a strong reference to the view
    // would keep both alive forever.
    offerButton_->setLayoutInvalidationHandler([self = Weak<PodcastLockupView>(this)] {
        if (auto view = self.lock()) view->setNeedsLayout();
    });
    providerButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        // The copy keeps the handler alive during the call, even if it sets another one, for
        // example by reloading the cell.
        if (auto handler = providerTapHandler_) handler(*providerButton_);
    });
    contextActionButton_->addTarget(this, ui::ControlEvent::touchUpInside, [this](ui::Control&) {
        if (auto handler = contextActionTapHandler_) handler(*contextActionButton_);
    });
}

void PodcastLockupView::setProviderTapHandler(TapHandler handler) {
    providerTapHandler_ = std::move(handler);
    updateProviderButton();
}

void PodcastLockupView::updateProviderButton() {
    // Without a handler the provider looks like plain secondary text and ignores touches. With
    // one, the override of the color is removed.
    providerButton_->setTitleColor(providerTapHandler_ ? std::nullopt : std::optional(Theme::secondaryTextColor));
    providerButton_->setUserInteractionEnabled(bool(providerTapHandler_));
}

void PodcastLockupView::setContextActionTapHandler(TapHandler handler) {
    contextActionTapHandler_ = std::move(handler);
    contextActionButton_->setHidden(!contextActionTapHandler_);
}

// Content.

void PodcastLockupView::apply(const Lockup& lockup, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    // The function needs its namespace here, because the new variable already hides it within its
    // own initializer.
    bool isEmpty = quellan::isEmpty(lockup);
    // textsOf() must not be called for an empty lockup, whose offer properties may be missing.
    Texts texts = isEmpty ? Texts() : textsOf(lockup);
    show(*headline1_, texts.title, titleFont(traits));
    show(*headline2_, texts.subtitle, FontUseCase::productLockupSubtitle);
    providerButton_->setHidden(!texts.provider);
    providerButton_->setTitle(texts.provider);
    updateProviderButton();
    fetchArtwork(isEmpty ? nullptr : lockup.artwork, traits);
    // An empty lockup must also stop following the previous one, or a later change of that
    // podcast's status would show up here.
    isEmpty ? libraryStatusLabel_->clear() : libraryStatusLabel_->follow(lockup);
    offerButton_->apply(lockup.offerDisplayProperties, lockup.buttonAction);
    setNeedsLayout();
}

// Images that are available at once don't fade in, or each reload would flicker.
void PodcastLockupView::fetchArtwork(const Ref<Artwork>& artwork, const ui::TraitCollection& traits) {
    artworkView_->setImage(nullptr, false);
    // The number goes up even if there is nothing to load, so that an image still on its way for
    // the previous lockup is dropped.
    int request = ++artworkRequest_;
    if (!artwork || !artwork->imageProvider) return;
    // Tells an image delivered during the call of imageProvider from a later one. The flag is
    // still true for the first, which appears without animation, and false for the second, which
    // fades in.
    isRequestingArtwork_ = true;
    artwork->imageProvider(artworkSize(traits), [self = Weak<PodcastLockupView>(this), request](Ref<ui::Image> image) {
        auto view = self.lock();
        // The view may be gone or show another lockup by now. If request 1 answers after request 2
        // has started, 1 != 2 and its image is ignored.
        if (!view || view->artworkRequest_ != request) return;
        view->artworkView_->setImage(std::move(image), !view->isRequestingArtwork_);
    });
    isRequestingArtwork_ = false;
}

// Layout. Not mirrored in right-to-left languages: all texts start at the artwork.

void PodcastLockupView::layoutSubviews() {
    ui::TraitCollection traits = traitCollection();
    artworkView_->setFrame({{}, artworkSize(traits)});
    auto provider = providerButton_->isHidden() ? std::nullopt : providerButton_->title();
    // Takes the texts from the subviews rather than from the lockup, so a library status that
    // arrived after apply() is included. The indexes of the frames below follow this order.
    TextColumn column({{headline1_->font(), titleLines, shownText(*headline1_)},
                       {headline2_->font(), titleLines, shownText(*headline2_)},
                       {providerButton_->titleLabel().font(), providerLines, provider},
                       {libraryStatusLabel_->font(), statusLines, shownText(*libraryStatusLabel_)}},
                      bounds().width, traits);
    headline1_->setFrame(column.frames[0]);
    headline2_->setFrame(column.frames[1]);
    providerButton_->setFrame(column.frames[2]);
    libraryStatusLabel_->setFrame(column.frames[3]);

    // The button is as wide as the column, but only its text and a small area beside it are touchable.
    constexpr double spaceForFinger = 10;
    double touchableWidth = providerButton_->sizeThatFits(bounds().size()).width + spaceForFinger;
    // A negative margin at the right shrinks the touchable area. In a column 247 wide, a text of
    // 80 gives 90 - 247 = -157, which leaves 90 touchable. A text of 240 would give 3, which is
    // limited to 0 so that the area never extends beyond the button.
    providerButton_->setTouchOutsideMargin({0, 0, 0, std::min(touchableWidth - column.frames[2].width, 0.0)});

    auto placeButton = [&](ui::View& button, bool isAtRight) {
        ui::Size size = button.sizeThatFits(bounds().size());
        size = {std::ceil(size.width), std::ceil(size.height)};
        double x = isAtRight ? bounds().width - size.width : column.frames[0].x;
        // Buttons stand at the bottom edge unless the texts reach further down. In a view 118
        // high, a button 30 high is at 88 if the texts end at 58, but at 100 if they end there.
        button.setFrame({{x, std::max(column.buttonsTop, bounds().height - size.height)}, size});
    };
    placeButton(*offerButton_, false);
    placeButton(*contextActionButton_, true);
}

}  // namespace quellan
