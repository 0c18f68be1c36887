#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include "engine/resource/Resources.h"

int main(int count, char** arguments) {
    engine::Resources::AddRoot("tests"); // small rooms and broken files
    return doctest::Context(count, arguments).run();
}
