#pragma once

namespace game {

// What is asked of an interactive object, told to it, or offered by it.
enum class InteractiveType {
    Null,
    Pickup,
    PutDown,
    NoActivate,     // the use ends
    Activate,       // the use begins
    InteractiveCar, // asks to board
    UpCar,
    DownCar,
    SteerCar,
    NoSteerCar,
    MagneticExec,
    Push,
    Pull,
    PutIn, // into a socket or a console
    Take,  // out of one
    ExchangeExec,
    Selects,    // a skill aims at it
    TriggerStr, // a character came into its area
    TriggerEnd,
    ZipLine,
    Strike,       // a hanging container hits or releases it
    CollisionStr, // a character's body touches it
    CollisionEnd,
    NoSelects,
    ExecuteStr, // pushing and pulling begin
    ExecuteEnd,
    HangPull,
    Sync,
    Rests,        // offered by elevator controls
    ExchangeLock, // hold still for the exchange
    Press,        // a character lands on it
    ResetState,   // what it hangs from is reset
    OutHang,      // what it hangs from drops it
    Rotate,       // may it still be turned?
    SetIk,
    IsMove,
    isCharacterFacingRight, // should its user face right?
    Toss,
};

// How far a use has come. The object owns it; the user's state only reads it.
enum class InteractiveObjState {
    Null,
    InAction,
    Canceled, // these two end the state once its least duration is over
    Finished,
    Coerce, // this ends it at once
};

// The directions that a use takes. Flags.
enum class Ways { None, Up = 1, Down = 2, UpDown = 3, Left = 4, Right = 8, Sideways = 12, All = 15 };

enum class FollowState { Str, Follow }; // remember the offset; keep it

} // namespace game
