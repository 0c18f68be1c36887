#pragma once

namespace game {

// The phases of a grip. The state of who pushes runs them, and tells the object.
enum class PullAndPushType {
    Idle,
    MoveReadyPos,   // he begins to step up
    MoveReadyPosIn, // he is on his way
    Ready,          // he holds it
    Execute,        // he moves it
    Suitable,       // only of objects that run the grip themselves
    Over,
};

enum class PullAndPushObjType { Box, HandleCar }; // a box can push a HandleCar ahead of it

} // namespace game
