#pragma once

#include <compare>
#include <optional>
#include <string>

#include "engine/base/Matrix4.h"
#include "engine/base/Rect.h"
#include "game/foundation/time/TimeTool.h"

namespace engine {
class BoxCollider;
class Texture;
} // namespace engine

// The older tools for rotations, geometry, textures and the device. Angles are degrees.
namespace game::UnGfx {

constexpr float UN_PI = 3.1415927f, HALF_PI = 1.5707964f, TWO_PI = 6.2831855f;

void NormalizeQuaternion(Quaternion& q); // one of zeros becomes no rotation
Matrix4 Convert(Quaternion q);
Quaternion Convert(const Matrix4& m);
void Convert(const Bounds& bound, BoxCollider& bc);
// Of the components as they are.
Vector3 GetAxisX(Quaternion q);
Vector3 GetAxisY(Quaternion q);
Vector3 GetAxisZ(Quaternion q);
bool Approximately(Quaternion a, Quaternion b); // component by component

// Where the line meets the plane; its origin when it runs along it.
Vector3 TranslateOnPlane(Vector3 start, Vector3 normal, Vector3 origin, Vector3 dir);
// The point of the first stretch that is nearest to the line through the second.
Vector3 ClosePointOfTwoLines(Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2);
Vector3 RandomVectorInsideCone(Vector3 dir, float angle);
Vector3 Sinerp(Vector3 start, Vector3 end, float t); // eases out
float ClampAngle(float angle, float min, float max); // without its whole turns
float ClampEulerAngle(float angle);                  // one turn towards -180 to 180
// The lower angle at which a throw of speed sp reaches s ahead and h above; false when it is out of reach.
bool CalculateGravityAngle(float s, float h, float sp, float g, float& angle);

Vector3 Str2Vector3(std::string_view str); // "1,2,3"; zero for anything else
template <class Hit>
int CompareRayCastHit(const Hit& x, const Hit& y) {
    return (x.distance > y.distance) - (x.distance < y.distance);
}

// By the usual numbers of texture formats. The engine's own textures are all RGBA, in one size.
int GetBitsPerPixel(int format); // 0 for an unknown one
int GetTextureFormat(const Ref<Texture>& tex);
int64_t GetTextureSizeBytes(const Ref<Texture>& tex);
int64_t GetTextureSizeBytes(int format, int width, int height, int mipLevels);

void SetResolution(int height, bool flag); // keeps the shape, with an even width; flag: full screen
std::string GetStreamingPath();            // the address of packaged data inside an application's archive
std::optional<std::string> CurrentJoystickName();

Util::DateTime ConvertIntDateTime(double d);
int64_t GenerateTimeStamp(Util::DateTime dt);

} // namespace game::UnGfx
