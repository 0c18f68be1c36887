/*
 * Serves the Callback template with what needs no template parameter: it logs an error together
 * with the function that made the callback, read from the type's name, and puts new code under
 * shared ownership.
 */
#include "engine/object/Callback.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string>
#include <typeinfo>

#include "engine/base/Log.h"

namespace engine::detail {

// A lambda's type is named after the function that holds it: "Callback<void ()>::Code<Door::Open()::{lambda",
// or "...Open()::$_0".
static std::string MakerOf(const CallbackCode& code) {
    // The result comes from malloc, hence the free; it is null when the name cannot be read, and
    // the raw name serves instead.
    char* readable = abi::__cxa_demangle(typeid(code).name(), nullptr, nullptr, nullptr);
    const std::string type = readable ? readable : typeid(code).name();
    std::free(readable);
    constexpr std::string_view kBefore = ">::Code<";
    const size_t found = type.find(kBefore), begin = found == type.npos ? 0 : found + kBefore.size();
    // A marker that is absent gives npos, the greatest value, so the minimum picks the one
    // present. With neither, only the last character goes, the closing bracket.
    return type.substr(begin,
                       std::min({type.rfind("::{lambda"), type.rfind("::$_"), type.size() - 1}) - begin);
}

void LogCaught(const CallbackCode& code, const Ref<Referable>& whose) {
    const std::string place = "a callback of " + MakerOf(code) + ": ";
    try {
        // Throws the error being handled once more, to learn its type; with none in flight this
        // would end the program.
        throw;
    } catch (const std::exception& error) {
        Log::Error(whose, place + error.what());
    } catch (...) {
        Log::Error(whose, place + "unknown error");
    }
}

std::shared_ptr<CallbackCode> ShareCode(CallbackCode* made) { return std::shared_ptr<CallbackCode>(made); }

} // namespace engine::detail
