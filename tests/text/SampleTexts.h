#pragma once

#include <string>
#include <vector>

// Difficult texts for the tests of measuring, layouts and labels: several scripts, line breaks, invalid bytes.
inline const std::vector<std::string>& sampleTexts() {
    using namespace std::string_literals;
    static const std::vector<std::string> texts = {
        "",
        " ",
        "Podcast",
        "A conversation about music, machines and memory  ",
        "  Donaudampfschifffahrtsgesellschaft",
        "Donau\u00ADdampf\u00ADschiff\u00ADfahrts\u00ADgesellschaft",
        "First paragraph\nand a second one\r\n\r\nthen the last\n",
        "\n",
        "مرحبا بالعالم، هذا نص طويل",
        "Mixed שלום עולם text (123)",
        "日本語のテキストはどこでも改行できます。",
        "👩‍👩‍👧 🇩🇪 👍🏽 e\u0301a\u0308 🅴",
        "Broken \xff\xfe \xe3\x81 nul\0 tab\there\x01"s,
        "\xe3",
    };
    return texts;
}
