/*
 * Shows how labels and text views set text: cut or wrapped, aligned, shrunk, disabled, with mixed
 * attributes, with links and in several scripts. One sentence serves for the samples of fitting
 * and alignment, so that they differ only in the setting shown. Small helpers make the label or
 * text view, most are put under a caption, and the page sorts them into cards.
 */
#include "host/screens/parts/Parts.h"
#include "platform/base/Bundle.h"
#include "platform/text/TextView.h"

namespace host {

using namespace ui;

namespace {

constexpr const char* story =
    "On the night train north, a sound engineer records the rails, the kitchen and the sleepers, and hears the country "
    "change from one hour to the next.";

// Zero lines means no limit. If the text does not fit, the default ends it with an ellipsis, while
// clip simply cuts it off.
Ref<Label> body(std::string text, int lines, LineBreak lineBreak = LineBreak::truncateTail) {
    auto label = make<StyledLabel>(std::move(text), TextStyle::body);
    label->setNumberOfLines(lines);
    label->setLineBreak(lineBreak);
    return label;
}

Ref<View> named(const std::string& name, Ref<View> view) { return make<Column>(4, Views{caption(name), view}); }

Ref<View> aligned(const std::string& name, TextAlignment alignment) {
    // Three lines, because justified text differs from natural text only in lines that are filled
    // and go on in another.
    Ref<Label> label = body(story, 3);
    label->setTextAlignment(alignment);
    return named(name, label);
}

Ref<View> shrinking() {
    auto label = make<Label>();
    label->setText("Shrinks until the whole of its one line fits");
    label->setFont(Font::system(21));
    // The size of 21 is the upper limit: where there is room enough the text keeps it, and it is
    // never enlarged.
    label->setShrinksToFit(true);
    return label;
}

Ref<View> disabled() {
    Ref<Label> label = body("Not to be had just now", 1);
    label->setEnabled(false);
    return label;
}

Ref<View> mixedText() {
    AttributedString text("Episode 12 ", {.font = Font::system(16, FontWeight::bold)});
    // The smaller word is raised by 5 points above the baseline, so it stands like a superscript
    // beside the bold one.
    text.append(AttributedString(
        "new", {.font = Font::system(11, FontWeight::semibold), .color = Color::tintRed(), .baselineOffset = 5}));
    text.append(AttributedString("\nRated "));
    auto star = Image::required("StarFilledSmall", Bundle::framework())->tinted({1, 0.6, 0});
    // The same tinted star is attached four times at its own size. The box begins at -1, which
    // sets the star a point lower than the baseline.
    for (int i = 0; i < 4; ++i) text.append(AttributedString::withAttachment({star, {{0, -1}, star->size()}}));
    text.append(AttributedString(" by 1,204 listeners"));
    text.append(AttributedString("\nSPACED OUT",
                                 {.font = Font::system(12, FontWeight::medium), .color = captionColor, .kerning = 2}));
    // The empty text is only there to get the body style and is replaced at once. The limit is
    // lifted because the text has two line breaks and so needs three lines at least.
    Ref<Label> label = body("", 0);
    label->setAttributedText(text);
    return label;
}

Ref<View> links() {
    auto view = make<TextView>();
    // The size is taken from the traits the view has now, before it stands in any window.
    view->setFont(Font::preferred(TextStyle::body, view->traitCollection()));
    AttributedString text("Notes and pictures are on ");
    // The one piece that carries its link as an attribute. The address and the telephone number in
    // the next piece are plain text and become links only through the detection set below.
    text.append(AttributedString("the show's page", {.link = "https://example.com"}));
    text.append(AttributedString(". Write to us at www.example.com/mail or call 020 7946 0018."));
    view->setDetects({TextDetection::link, TextDetection::phoneNumber});
    view->setAttributedText(text);
    return view;
}

}  // namespace

Ref<Page> textPage() {
    // The last card sets no alignment, so each script keeps its natural side. The Hebrew and
    // Arabic samples run from right to left but hold numbers, which are read from left to right
    // within the line.
    return make<Page>(Views{
        make<Card>("Fitting",
                   Views{named("One line", body(story, 1)), named("One line, cut", body(story, 1, LineBreak::clip)),
                         named("Two lines", body(story, 2)), named("All lines", body(story, 0)),
                         named("Shrinking", shrinking()), named("Disabled", disabled())}),
        make<Card>("Alignment",
                   Views{aligned("Natural", TextAlignment::natural), aligned("Centred", TextAlignment::center),
                         aligned("Right", TextAlignment::right), aligned("Justified", TextAlignment::justified)}),
        make<Card>("Attributes", Views{mixedText(), links()}),
        make<Card>("Scripts", Views{body("Ночной поезд идёт на север", 0), body("Το νυχτερινό τρένο για τον βορρά", 0),
                                    body("קטר הלילה נוסע צפונה, 12 תחנות", 0), body("قطار الليل المتجه شمالًا ١٢", 0),
                                    body("Crème brûlée, Łódź, İstanbul, Việt Nam", 0)}),
    });
}

}  // namespace host
