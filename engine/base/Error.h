#pragma once

#include <stdexcept>
#include <string>

namespace engine {

// The base of all that the engine throws. The frame catches what escapes a callback and logs it.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// An empty Ref was used.
class MissingReference : public Error {
public:
    using Error::Error;
};

} // namespace engine
