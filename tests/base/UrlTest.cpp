#include "platform/base/Url.h"

#include <gtest/gtest.h>

using namespace ui;

TEST(Url, FindsTheHost) {
    struct {
        const char* text;
        std::optional<std::string> host;
    } cases[] = {{"https://example.com/show?id=1", "example.com"},
                 {"podcast://Debug", "Debug"},
                 {"https://user:secret@example.com:8080#top", "example.com"},
                 {"http://[::1]:80/", "[::1]"},
                 {"attr-text://Big%20Game#0", "Big%20Game"},
                 {"x-vl3-internal:/today/test", {}},
                 {"file:///clip.mp4", {}},
                 {"/debug", {}},
                 {"/redirect?to=https://example.com", {}},
                 {"://example.com", {}}};
    for (auto& [text, host] : cases) {
        auto url = Url::parse(text);
        ASSERT_TRUE(url) << text;
        EXPECT_EQ(url->text(), text);
        EXPECT_EQ(url->host(), host) << text;
    }
    EXPECT_EQ(Url().host(), std::nullopt);
}

TEST(Url, RejectsInvalidUrls) {
    for (std::string text : {std::string(), std::string("a b"), std::string("https://example.com/\r\nHost: other"),
                             std::string("a\0b", 3)})
        EXPECT_EQ(Url::parse(text), std::nullopt) << text;
}

TEST(Url, EncodesFileNames) {
    EXPECT_EQ(fileUrl("/home/ada/My Podcasts/100 % #1?.mp3").text(),
              "file:///home/ada/My%20Podcasts/100%20%25%20%231%3F.mp3");
    EXPECT_EQ(fileUrl("clip.mp4"), fileUrl(std::filesystem::current_path() / "clip.mp4"));
}
