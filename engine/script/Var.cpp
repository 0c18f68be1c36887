/*
 * Words what content may give for a Var: a value or a variable.
 */
#include "engine/script/Var.h"

namespace engine {

std::string OrVariable(const std::string& kindName) { return kindName + " or { \"Variable\": name }"; }

} // namespace engine
