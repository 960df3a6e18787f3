/*
 * Builds a page that shows the platform's controls in their various states. Small functions make
 * one example or a group of them with fixed contents, and controlsPage() sorts these into cards.
 * The containers from Examples.h ask every control for its size, so those without a fitting size
 * of their own override sizeThatFits(). Controls built on Growing take their font again whenever
 * the traits change.
 */
#include "host/screens/parts/Parts.h"
#include "platform/base/Bundle.h"
#include "platform/controls/ActivityIndicator.h"
#include "platform/controls/Button.h"
#include "platform/controls/PageControl.h"
#include "platform/controls/ProgressBar.h"
#include "platform/controls/SegmentedControl.h"
#include "platform/controls/Switch.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextField.h"
#include "platform/views/ContentUnavailableView.h"
#include "platform/views/ImageView.h"

namespace host {

using namespace ui;

namespace {

// A template image is drawn in the tint colour, which is how the magnifying glass below gets its
// grey.
Ref<Image> icon(std::string_view name) { return Image::required(name, Bundle::main())->asTemplate(); }

// A control whose letters grow with the text size.
template <class Control, auto setFont>
class Growing : public Control {
public:
    // The font is taken here as well, since traitCollectionDidChange() tells of later changes and
    // not of the first traits.
    Growing() { takeFont(); }

    void traitCollectionDidChange(const TraitCollection* previous) override {
        Control::traitCollectionDidChange(previous);
        takeFont();
    }

private:
    // How the font is set is a template argument, because a button hands it to its title label
    // while a field takes it itself.
    void takeFont() { setFont(*this, Font::preferred(TextStyle::body, this->traitCollection())); }
};

// Buttons.

Ref<Button> textButton() {
    auto button = make<Growing<Button, [](Button& button, Font font) { button.titleLabel().setFont(font); }>>();
    button->setTitle("Add");
    button->setTitle("Added", ControlState::selected);
    return button;
}

Ref<Button> filledButton() {
    auto button = make<Button>();
    button->setTitle("Play");
    button->setTitle("Pause", ControlState::selected);
    button->setTitleColor(Color::white());
    // A fixed size: unlike textButton(), this one does not follow the text size.
    button->titleLabel().setFont(Font::system(15, FontWeight::semibold));
    button->setBackgroundImage(icon("ButtonPlate"));
    button->setContentInsets({7, 12, 7, 12});
    return button;
}

Ref<Button> iconButton() {
    auto button = make<Button>();
    button->setImage(icon("UniversalAddControlAdd"));
    button->setImage(icon("UniversalAddControlDownloadCloud"), ControlState::selected);
    return button;
}

// Takes the function and not a button, because a view has one superview and one state at a time,
// so each state needs a button of its own. The parameter hides ui::make, hence the qualified call
// below.
Ref<View> inAllStates(Ref<Button> (*make)()) {
    Ref<Button> normal = make(), pressed = make(), selected = make(), disabled = make();
    pressed->setHighlighted(true);
    selected->setSelected(true);
    disabled->setEnabled(false);
    return ui::make<Grid>(
        60,
        std::vector<Example>{{"Normal", normal}, {"Pressed", pressed}, {"Selected", selected}, {"Disabled", disabled}});
}

// Fields.

class BoxedField : public Growing<TextField, [](TextField& field, Font font) { field.setFont(font); }> {
public:
    BoxedField(const std::string& text, const std::string& placeholder) {
        // The text may be empty, as for the search field, and then the placeholder shows.
        setText(text);
        setPlaceholder(AttributedString(placeholder));
        setBackgroundColor(Color::white(0.93));
        setContinuousCornerRadius(10);
    }

    Size sizeThatFits(Size available) override { return {available.width, font().lineHeight() + 16}; }
    Rect textRect(const Rect& bounds) override {
        // The text is inset by 10 at both ends, but by 6 on the left when a left view stands
        // there. That view itself is moved in by 10 in leftViewRect().
        return TextField::textRect(bounds).inset({0, leftView() ? 6.0 : margin, 0, margin});
    }
    Rect leftViewRect(const Rect& bounds) override { return TextField::leftViewRect(bounds).offset(margin, 0); }

private:
    static constexpr double margin = 10;
};

// Is typed into as soon as it can be seen.
class EditedField : public BoxedField {
public:
    using BoxedField::BoxedField;

    // Also called when the field leaves its window, hence the check. Without a window a view
    // cannot become first responder, so the constructor would be too early.
    void didMoveToWindow() override {
        BoxedField::didMoveToWindow();
        if (window()) becomeFirstResponder();
    }
};

Ref<View> fields() {
    auto search = make<BoxedField>("", "Shows, episodes and people");
    auto glass = make<ImageView>(icon("SearchMagnifyingGlass"));
    glass->setTintColor(Color::white(0.45));
    search->setLeftView(glass);
    auto edited = make<EditedField>("Night train", "Title");
    auto secret = make<BoxedField>("open sesame", "Password");
    secret->setSecure(true);
    auto disabled = make<BoxedField>("Cannot be changed", "");
    disabled->setEnabled(false);
    return make<Column>(10, Views{search, edited, secret, disabled});
}

// Small ones.

Ref<View> switches() {
    auto off = make<Switch>(), on = make<Switch>(), disabled = make<Switch>();
    on->setOn(true);
    // Switched on before it is disabled, so that it can be told from the one that is merely off.
    disabled->setOn(true);
    disabled->setEnabled(false);
    return make<Grid>(60, std::vector<Example>{{"Off", off}, {"On", on}, {"Disabled", disabled}});
}

Ref<View> segments() {
    auto control = make<SegmentedControl>(std::vector<std::string>{"Shows", "Episodes", "Saved"});
    control->setSelectedIndex(1);
    return control;
}

Ref<View> pages() {
    auto control = make<PageControl>();
    control->setNumberOfPages(5);
    control->setCurrentPage(1);
    return control;
}

Ref<View> wheel() {
    auto indicator = make<ActivityIndicator>();
    indicator->start();
    return indicator;
}

// NamedRow gives a view the width it asks for and leaves the rest to the name. With 140 for the
// bar, a row of 300 keeps 300 - 140 - 16 = 144 for the name.
class ShortBar : public ProgressBar {
public:
    explicit ShortBar(float progress) { setProgress(progress); }

    // The height is still the bar's own.
    Size sizeThatFits(Size available) override { return {140, ProgressBar::sizeThatFits(available).height}; }
};

class EmptyPage : public ContentUnavailableView {
public:
    EmptyPage() {
        setTitle("No Connection");
        setMessage("Saved episodes can still be played.");
        setButtonTitle("Try Again");
    }

    // Cards measure their rows with unlimited height, so a fixed one is given here in place of
    // filling whatever is available.
    Size sizeThatFits(Size available) override { return {available.width, 200}; }
};

}  // namespace

// The order counts: on two columns, Page puts each card where the column is shortest so far.
Ref<Page> controlsPage() {
    return make<Page>(Views{
        make<Card>("Buttons", Views{inAllStates(textButton), inAllStates(filledButton), inAllStates(iconButton)}),
        make<Card>("Text fields", Views{fields()}),
        make<Card>("Choices",
                   Views{switches(), make<Column>(0, Views{segments()}), make<NamedRow>(Example{"Pages", pages()})}),
        make<Card>("Progress", Views{make<NamedRow>(Example{"Just begun", make<ShortBar>(0.15F)}),
                                     make<NamedRow>(Example{"Nearly there", make<ShortBar>(0.8F)}),
                                     make<NamedRow>(Example{"On its way", wheel()})}),
        make<Card>("Nothing to show", Views{make<EmptyPage>()}),
    });
}

}  // namespace host
