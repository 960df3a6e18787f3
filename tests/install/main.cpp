#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"

int main() {
    const ui::Bundle& bundle = ui::Bundle::main();
    bool isComplete = bundle.file("images/Chevron.svg") && bundle.file("images/MoreButton-Large.svg");
    ui::printLine(isComplete ? "The installed library answers." : "The installed library lacks its images.");
    return isComplete ? 0 : 1;
}
