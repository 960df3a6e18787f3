#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"

int main() {
    auto image = ui::Bundle::framework().file("images/ShareArrow.svg");
    if (!image) ui::fatal("The framework's images are not installed");
    ui::printLine("The installed framework has its images: " + image->string());
}
