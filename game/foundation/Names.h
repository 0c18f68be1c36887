#pragma once

// All game code lives in namespace game. It sees the engine's names, and its own win where both have one.
namespace engine {}
namespace game {
using namespace engine;
}
