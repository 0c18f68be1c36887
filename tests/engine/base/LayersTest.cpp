/*
 * Checks that layer names and numbers turn into each other, with -1 and an empty name for what is
 * unknown.
 */
#include "engine/base/Layers.h"

#include <doctest/doctest.h>

using namespace engine;

TEST_CASE("layers are known by the names in content") {
    CHECK(Layers::Number("Box") == 13); // mechanisms ask for the number itself
    CHECK(Layers::Name(13) == "Box");
    CHECK(Layers::Number("Sky") == -1);
    CHECK(Layers::Number("") == -1);
    CHECK(Layers::Name(31) == "");
    // "Default" is layer 0, so the mask is 1 + 8192.
    CHECK(Layers::Mask({"Default", "Box"}).bits == (1u | 1u << 13));
}
