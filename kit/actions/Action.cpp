/*
 * Builds an action's description from its class name and its title.
 */
#include "kit/actions/Action.h"

namespace velmora {

std::string Action::description() const {
    std::string name = ui::className(*this);
    return title ? name + " \"" + *title + "\"" : name;
}

}  // namespace velmora
