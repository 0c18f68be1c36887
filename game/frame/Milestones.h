#pragma once

// Where on the journey a rule changes that no table or room can tell. Numbers of checkpoints and rooms; the
// first ones of all stand in DataDefine.
namespace game::Milestone {

// Arms
constexpr int kMagneticArm = 100701;        // he has it from here on
constexpr int kExchangeArmMachine = 200501; // the other one waits in its machine; further on, the save tells
constexpr int kBothArms = 200601;
constexpr int kNoArms = 700101; // and no jump either

// The car
constexpr int kCarSavePoint = 400503;   // no temporary point replaces it
constexpr int kDriveTempPoint = 400601; // no game goes on in the middle of the drive
constexpr int kCarShelfRoom = 40050, kDriveRoom = 40060;

// The way out
constexpr int kWalker = 700201;      // he starts in the walker, which takes the camera; from then on he limps
constexpr int kLastChapter = 700401; // the furthest that the choice of chapters offers in debug builds
constexpr int kHuman = 700501;       // a human is played; the end scene leads there

} // namespace game::Milestone
