#include "platform/base/Fatal.h"

int main() { ui::printLine("The installed library answers."); }
