#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include <cstdlib>

#include "engine/loop/TestWorld.h"
#include "engine/resource/Resources.h"
#include "tests/ScratchFolder.h"

// For the checked build: this library keeps its tables until the very end.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }

int main(int count, char** arguments) {
    unsetenv("LANGUAGE"); // texts are compared in English
    setenv("LC_ALL", "C.UTF-8", 1);
    const ScratchFolder data; // not the developer's own
    setenv("XDG_DATA_HOME", data.path.c_str(), 1);
    engine::Resources::AddRoot("tests/content"); // small rooms and broken files
    engine::TestWorld::Fail = [](const std::string& text) { FAIL_CHECK(text); };
    return doctest::Context(count, arguments).run();
}
