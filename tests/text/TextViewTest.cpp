/*
 * Taps and hit-tests a text view inside a window, at points computed from the measured widths of
 * its letters. A tap on a link goes from the window to the view, then to the delegate, if there is
 * one, and at last to the shared Workspace, whose opener here records the URL. Other tests check
 * how insets and fonts enter the view's size. Link detection is tested on plain strings, without a
 * view.
 */
#include "platform/text/TextView.h"

#include "platform/base/Workspace.h"
#include "platform/text/TextMeasure.h"
#include "tests/support/WindowTest.h"

namespace ui {
namespace {

using Texts = std::vector<std::string>;

// Records each URL it is asked about and answers with the current value of allows, so a test can
// tell a refused link from one that was not tapped.
class Reader : public Object, public virtual TextViewDelegate {
public:
    bool shouldOpenLink(TextView&, const std::string& url) override {
        asked.push_back(url);
        return allows;
    }

    Texts asked;
    bool allows = true;
};

class TextViewTest : public WindowTest {
protected:
    TextViewTest() {
        Workspace::shared().setOpeners([this](const Url& url) { opened.push_back(url.text()); }, {});
        window->addSubview(view);
    }
    // The Workspace is shared and outlives the test, while the opener refers to this object, so it
    // must be removed here.
    ~TextViewTest() override { Workspace::shared().setOpeners({}, {}); }

    // Returns the center of the first occurrence of these letters, in the window. Requires a text of a single line.
    Point centerOf(const std::string& letters) {
        std::string text = *view->text();
        size_t start = text.find(letters);
        double before = lineSize(text.substr(0, start), view->font()).width;
        // The view begins at (20, 20). A line is 1.25 times as high as its font size, so 20 for
        // the font of 16, and 10 more is its middle. This doesn't consider insets.
        return {20 + before + lineSize(letters, view->font()).width / 2, 20 + 10};
    }

    Texts opened;
    const Ref<TextView> view = make<TextView>(Rect(20, 20, 330, 60));
};

TEST_F(TextViewTest, TappedLinksOpenUnlessTheDelegateRefuses) {
    AttributedString text("Read the terms or example.com today");
    // "Read the " has 9 bytes and "terms" has 5. The other link, example.com, has no attribute and
    // must be detected.
    text.set({.link = "app:terms"}, {9, 5});
    view->setDetectedKinds({TextDetection::link});
    view->setAttributedText(text);

    tap(centerOf("terms"));
    EXPECT_EQ(opened, Texts{"app:terms"});
    auto reader = make<Reader>();
    view->setDelegate(reader);
    tap(centerOf("example.com"));
    reader->allows = false;
    tap(centerOf("terms"));
    tap(centerOf("today"));
    // The delegate is asked about the refused link as well, but not about "today", which is no
    // link.
    EXPECT_EQ(reader->asked, (Texts{"https://example.com", "app:terms"}));
    EXPECT_EQ(opened, (Texts{"app:terms", "https://example.com"}));

    // Neither touch may open a link: the first is released beside it, and during the second the
    // text is replaced, even though the new text is equal.
    Touch& touch = Window::touchDown(centerOf("terms"));
    Window::touchUp(touch, centerOf("today"));
    Touch& exchanged = Window::touchDown(centerOf("terms"));
    view->setAttributedText(text);
    Window::touchUp(exchanged, centerOf("terms"));
    EXPECT_EQ(reader->asked.size(), 2u);

    // A plain text brings no attributes, so "terms" is no longer a link.
    view->setText(text.text());
    tap(centerOf("terms"));
    EXPECT_EQ(reader->asked.size(), 2u);
}

TEST_F(TextViewTest, OnlyLinksReceiveTouches) {
    view->setDetectedKinds({TextDetection::link});
    view->setText("Go to example.com now");
    EXPECT_EQ(window->hitTest(centerOf("example.com")), view);
    EXPECT_EQ(window->hitTest(centerOf("now")), window);
    // This point is inside the view, which reaches to x = 350, but to the right of the text.
    EXPECT_EQ(window->hitTest({300, 30}), window);

    // The inset moves the text down by 30, while centerOf() still returns the old place, where now
    // there is no link.
    view->setTextContainerInset({30, 0, 0, 0});
    EXPECT_EQ(window->hitTest(centerOf("example.com")), window);
    view->setFrame({20, 20, 100, 20});  // the link moves to a line that doesn't fit
    view->setTextContainerInset({});
    view->setText("Somewhere else: example.com");
    // The view is 20 high and shows one line. Trying points along all of it makes sure that the
    // hidden second line can't be hit through the first.
    for (double x = 21; x < 120; x += 3) EXPECT_EQ(window->hitTest({x, 30}), window) << x;
}

TEST_F(TextViewTest, SizeIncludesInsets) {
    EXPECT_EQ(view->sizeThatFits({100, 100}), Size());
    view->setText("A text of more than just one line, for certain");
    view->setFont(Font::system(20));
    Size text = textSize(*view->text(), Font::system(20), 100);
    // The height of 10 doesn't limit the result; the width alone decides.
    EXPECT_EQ(view->sizeThatFits({100, 10}), text);
    view->setTextContainerInset({1, 2, 3, 4});
    view->setLineFragmentPadding(5);
    // The insets are top, left, bottom and right, and the padding counts on both sides: 116 - 2 -
    // 4 - 2 × 5 leaves 100 for the text, and 1 + 3 is added to its height.
    EXPECT_EQ(view->sizeThatFits({116, 10}), Size(text.width + 16, text.height + 4));
    // Without a width the text stays on one line, which is 25 high for a font of 20.
    EXPECT_EQ(view->sizeThatFits({0, 0}).height, 25 + 4);
}

TEST_F(TextViewTest, SetFontReplacesTheFontsOfTheText) {
    AttributedString text("Big");
    text.set({.font = Font::system(40)});
    view->setAttributedText(text);
    // A font in the attributes doesn't become the view's own font, but it does determine the size:
    // 40 × 1.25 = 50.
    EXPECT_EQ(view->font(), Font::system(16));
    EXPECT_EQ(view->sizeThatFits({}).height, 50);
    view->setFont(Font::system(12));
    EXPECT_EQ(view->sizeThatFits({}).height, 15);
}

TEST(LinkDetection, FindsUrlsMailAddressesAndPhoneNumbers) {
    struct Case {
        std::string text;
        std::vector<std::pair<std::string, std::string>> links;  // as written, and the URL
    };
    for (const Case& each : std::vector<Case>{
             {"See https://example.com/a?b=1&c=2.",
              {{"https://example.com/a?b=1&c=2", "https://example.com/a?b=1&c=2"}}},
             {"(www.example.aero/x_(y))", {{"www.example.aero/x_(y)", "https://www.example.aero/x_(y)"}}},
             {"Site:HTTP://a.io/ä–b", {{"HTTP://a.io/ä", "HTTP://a.io/ä"}}},
             {"https://example.comを見て", {{"https://example.com", "https://example.com"}}},
             {"http://a.de/?to=https://b.de", {{"http://a.de/?to=https://b.de", "http://a.de/?to=https://b.de"}}},
             {"example.com, medium.com/@me!",
              {{"example.com", "https://example.com"}, {"medium.com/@me", "https://medium.com/@me"}}},
             {"Mail:me+you@mail.example.org.", {{"me+you@mail.example.org", "mailto:me+you@mail.example.org"}}},
             {"e.g. and/or Node.js/Express 3.5 the end.Next @me a@b http:// ftp://x", {}},
             {"+1 (555) 123-4567 or 555.123.4567.",
              {{"+1 (555) 123-4567", "tel:+15551234567"}, {"555.123.4567", "tel:5551234567"}}},
             {"+44 (0)20 7946 0958", {{"+44 (0)20 7946 0958", "tel:+442079460958"}}},
             {"(030) 123 456 78", {{"(030) 123 456 78", "tel:03012345678"}}},
             {"https://example.com/555-123-4567",
              {{"https://example.com/555-123-4567", "https://example.com/555-123-4567"}}},
             {"01.02.2020 12, 2020-01-15, 00:12:34, 10 000 000, $555 123 4567, ISBN 0-306-40615-2", {}},
         }) {
        std::vector<std::pair<std::string, std::string>> found;
        for (const auto& link : detectLinks(each.text, {TextDetection::link, TextDetection::phoneNumber})) {
            found.push_back({each.text.substr(link.range.start, link.range.length), link.url});
        }
        EXPECT_EQ(found, each.links) << each.text;
    }
}

}  // namespace
}  // namespace ui
