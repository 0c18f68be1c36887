#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/object/SceneObject.h"
#include "game/foundation/Names.h"

namespace engine {
class Camera;
class ParticleSystem;
} // namespace engine

// The general helpers of the list kit; those that it uses stand in its QvClone.h.
namespace game::QvTool {

namespace QvTools {

SceneObject& AddGameObj(SceneObject& parent);                            // an empty one
bool IsChild(const Ref<Transform>& parent, const Ref<Transform>& child); // or the parent itself
void DestroyChildren(const Ref<Transform>& parent);                      // at once

void Activate(Transform& transform); // and all below it
void Deactivate(Transform& transform);
void SetActive(SceneObject& object, bool state); // by one of these two
void SetActiveChildren(SceneObject& object, bool state);
inline void SetActiveSelf(SceneObject& object, bool state) { object.SetActive(state); }
inline bool GetActive(const Ref<SceneObject>& object) { return object && object->IsActive(); }

float RoundToDecimal(float value, int digits);
void RoundLocalPosition(SceneObject& object, int digits = 0);
void RoundLocalEulerAngles(SceneObject& object, int digits = 0);
void RoundLocalScale(SceneObject& object, int digits = 0);
void RoundToDecByObj(SceneObject& object, int digits = 0); // all three
void ChangeZOfLocalPosition(Transform& transform, float z);
SceneObject& ChangeScaleInWorld(SceneObject& object, Vector3 size);

// These draw from a generator of their own: the game's random numbers are not used up.
int GenerateSeed();
bool OddsByFloat(float percent);
int Odds(std::span<const float> percents); // the index of the one that is hit; -1 for what they leave of 100
void SubsectionInt(std::vector<int>& list, int sum, int count); // appends that many positive parts of the sum
std::vector<int> GetRandomNum(int max, int roll);               // 0 to max - 1 after so many swaps

// DES with the key's first 8 bytes, as Base64. A failure is logged and gives an empty text.
std::string Encrypt(const std::string& text, const std::string& key);
std::string Decrypt(const std::string& text, const std::string& key);

Vector3 ConvertPosByCam(const Camera& from, const Camera& to, Vector3 position, float z);
Vector3 ConvertPosByCamKeepDis(const Camera& from, const Camera& to, Vector3 position, Vector3 previous);
float GetDisForPointToTrans(Vector3 position, const Transform& transform);   // along its forward axis
std::string Capture(Camera& camera, Rect rect, const std::string& fileName); // the PNG's path

Vector3 StringToVector3(const std::string& text); // "(1, 2, 3)"; throws for another form
std::string GetFuncName(const Component& object, const std::string& method);
std::string ConvertTimeToString(int seconds); // "01:02:03", always with the hours; see TimeTool::FormatTime
double Fibonacci(int n);
double FibonacciSum(int n);

} // namespace QvTools

namespace QvExtension {

void SetEmit(ParticleSystem& particles, bool on);
inline void SetActiveSafe(SceneObject& object, bool active) { object.SetActive(active); }
inline void SetActive(Component& component, bool active) { component.Object().SetActive(active); }
inline std::string AddlineToText(const std::string& text) { return text + '\n'; }
std::string FirstLetterToUpper(std::string text);
int ToInt(const std::string& text); // 0, and an error in the log, for what is none
inline Vector3 ToVec3(Vector2 vector) { return {vector.x, vector.y, 0}; }

} // namespace QvExtension
} // namespace game::QvTool
