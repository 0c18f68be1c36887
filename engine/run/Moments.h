#pragma once

namespace engine {

// The places of a frame at which routines, tweens and streams go on.
enum class Moment { Step, AfterPhysics, Frame, LateFrame, EndOfFrame };

void RunRoutines(Moment moment);
void RunTweens(Moment moment);
void RunStreams(Moment moment);
void EndRoutines();
void FinishLoads();  // hands out what was loaded in the background
void ChangeScenes(); // carries out SceneLoader::Load

} // namespace engine
