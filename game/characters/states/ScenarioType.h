#pragma once

namespace game {

// The kinds of scripted scenes that a character plays.
enum class ScenarioType { Animators };

} // namespace game
