/*
 * Accepts debug shapes without drawing them: IsOn is false whatever was asked, and only
 * SwitchOn(true) calls NotBuilt.
 */
#include "engine/picture/DebugDraw.h"

#include "engine/base/Log.h"

namespace engine {

void DebugDraw::SwitchOn(bool on) {
    if (on) NotBuilt("DebugDraw::SwitchOn");
}
bool DebugDraw::IsOn() { return false; }

void DebugDraw::Line(Vector3, Vector3, Colour, float) {}
void DebugDraw::Box(Vector2, Vector2, float, Colour, float) {}
void DebugDraw::Circle(Vector2, float, Colour, float) {}
void DebugDraw::Text(Vector3, std::string, Colour, float) {}

} // namespace engine
