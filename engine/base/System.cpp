/*
 * Starts the desktop's opener as a child process, and turns stack addresses and type names into
 * readable C++ names through one demangling helper.
 */
#include "engine/base/System.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>
#include <memory>
#include <thread>

#include "engine/base/Error.h"

namespace engine {

// The demangler returns a malloc'ed buffer, hence std::free, or null for a name that is not
// mangled, which then stays as it is.
static std::string Demangle(const char* symbol) {
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr),
                                                      std::free);
    return name ? name.get() : symbol;
}

void OpenOnDesktop(const std::string& path) {
    std::string program = "xdg-open";
    std::string target = std::filesystem::absolute(path); // so that it is no option and no web address
    char* const arguments[] = {program.data(), target.data(), nullptr};
    pid_t child = 0;
    if (const int error = posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ))
        throw Error("cannot start " + program + ": " + std::strerror(error));
    // Waiting reaps the child, which would otherwise stay a zombie; the thread spares the caller
    // the wait.
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
}

std::vector<std::string> CallPath() {
    void* frames[64];
    const int count = backtrace(frames, 64);
    std::vector<std::string> path;
    for (int i = 0; i < count; ++i) {
        Dl_info place;
        if (!dladdr(frames[i], &place) || !place.dli_sname) continue;
        const std::string name = Demangle(place.dli_sname);
        // Cuts off the parameters and any ABI tag: "game::Elevator::GoUp(int)" becomes
        // "game::Elevator::GoUp".
        path.push_back(name.substr(0, name.find_first_of("([")));
        // Drops this function and whatever lies above it.
        if (path.back() == "engine::CallPath") path.clear();
    }
    return path;
}

std::string FullName(const std::type_info& type) { return Demangle(type.name()); }

} // namespace engine
