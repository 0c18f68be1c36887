#pragma once

#include "engine/object/Callback.h"

#include <string>
#include <utility>

// What the callbacks and components of a test wrote down, for tests of what is called when.
inline std::string heard;
inline std::string Taken() { return std::exchange(heard, ""); }
inline engine::Callback<void()> Say(std::string text) {
    return [text] { heard += text; };
}
