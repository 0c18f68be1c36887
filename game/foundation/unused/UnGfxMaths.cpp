/*
 * Converts between quaternions, matrices and bounds, works out points on lines and planes, throw
 * angles and texture sizes, and wraps a few calls to the device. These are free functions that
 * keep nothing between calls, so their order does not matter. The results come back by value,
 * except where a reference is filled in: the quaternion, the collider and the throw angle. The
 * texture functions build on one another: a texture gives format 4 and its sides, the format gives
 * its bits, and the bits give the bytes.
 */
#include "game/foundation/unused/UnGfxMaths.h"

#include <cmath>
#include <limits>

#include "engine/base/Application.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/input/Pads.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/images/Texture.h"
#include "game/foundation/files/PathConfig.h"
#include "game/foundation/text/StringTool.h"

namespace game::UnGfx {

constexpr int kRgbaFormat = 4;
// Pairs of format number and bits per pixel; a format that is not listed counts as 0 bits.
constexpr std::pair<int, int> kBitsOfFormats[] = {{1, 8},  {2, 16}, {3, 24},  {4, 32},  {5, 32}, {7, 16},
                                                  {10, 4}, {12, 8}, {13, 16}, {14, 32}, {30, 2}, {31, 2},
                                                  {32, 4}, {33, 4}, {34, 4},  {45, 4},  {46, 5}, {47, 8}};

// Divides by the length in place. The test keeps a quaternion of zeros from becoming NaN in all
// four parts.
void NormalizeQuaternion(Quaternion& q) {
    const float length = std::sqrt(Dot(q, q));
    q = length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length}
                   : Quaternion::Identity;
}

// Works on its own copy, so the caller's quaternion keeps its length.
Matrix4 Convert(Quaternion q) {
    NormalizeQuaternion(q);
    return Matrix4::Trs({}, q, {1, 1, 1});
}

// The diagonal gives the size of each part, and the difference of two mirrored cells gives the
// sign of x, y and z; w is taken as not negative. The matrix must be a pure rotation, as scale
// would distort the diagonal.
Quaternion Convert(const Matrix4& m) {
    const auto size = [&](float x, float y, float z) {
        // Rounding can bring the sum slightly below 0, and the root would then be NaN.
        return std::sqrt(std::max(0.0f, 1 + x * m.At(0, 0) + y * m.At(1, 1) + z * m.At(2, 2))) / 2;
    };
    const auto turned = [&](float part, int row, int column) {
        return part * Sign(part * (m.At(row, column) - m.At(column, row)));
    };
    return {turned(size(1, -1, -1), 2, 1), turned(size(-1, 1, -1), 0, 2), turned(size(-1, -1, 1), 1, 0),
            size(1, 1, 1)};
}

// Drops z, and takes the centre as the offset without converting it to the collider's own space.
void Convert(const Bounds& bound, BoxCollider& bc) {
    bc.SetOffset(Vector2(bound.centre));
    bc.SetSize(Vector2(bound.Size()));
}

// The first column of the rotation matrix, without building the matrix. A quarter turn about z,
// with z and w about 0.707, gives (0, 1, 0). The quaternion must have length 1.
Vector3 GetAxisX(Quaternion q) {
    const auto [x, y, z, w] = q;
    return {1 - 2 * (y * y + z * z), 2 * (z * w + x * y), 2 * (x * z - y * w)};
}

Vector3 GetAxisY(Quaternion q) {
    const auto [x, y, z, w] = q;
    return {2 * (x * y - z * w), 1 - 2 * (z * z + x * x), 2 * (x * w + y * z)};
}

Vector3 GetAxisZ(Quaternion q) {
    const auto [x, y, z, w] = q;
    return {2 * (y * w + x * z), 2 * (y * z - x * w), 1 - 2 * (y * y + x * x)};
}

bool Approximately(Quaternion a, Quaternion b) {
    using engine::Approximately;
    return Approximately(a.x, b.x) && Approximately(a.y, b.y) && Approximately(a.z, b.z) &&
           Approximately(a.w, b.w);
}

Vector3 TranslateOnPlane(Vector3 start, Vector3 normal, Vector3 origin, Vector3 dir) {
    const float towards = Dot(dir, normal);
    // Neither vector needs length 1, as their lengths cancel out. From origin (0, 10, 0) with dir
    // (0, -2, 0), to the plane through zero facing up, the factor is -10 / -2 = 5, which lands on
    // zero. A negative factor means the plane lies behind.
    return towards == 0 ? origin : origin + dir * (Dot(start - origin, normal) / towards);
}

Vector3 ClosePointOfTwoLines(Vector3 start1, Vector3 end1, Vector3 start2, Vector3 end2) {
    const Vector3 d1 = end1 - start1, d2 = end2 - start2, r = start1 - start2;
    const float a = Dot(d1, d1), b = Dot(d1, d2), c = Dot(d2, d2), den = a * c - b * b;
    // A stretch without length also gives 0 here, and would otherwise divide by it.
    if (den < std::numeric_limits<float>::denorm_min()) return start1; // they are parallel
    // For (0,0,0) to (10,0,0) and (4,-1,0) to (4,1,0), a is 100, b 0, c 4 and den 400. The share
    // is 160 / 400 = 0.4, so the point is (4,0,0).
    return Lerp(start1, end1, (b * Dot(d2, r) - c * Dot(d1, r)) / den);
}

// The angle is measured from the axis, so the cone is twice as wide as it says. The vector is made
// around z with length 1 and then turned towards dir; as the angle itself is drawn evenly,
// directions crowd near the axis.
Vector3 RandomVectorInsideCone(Vector3 dir, float angle) {
    const float around = Random::Float(0, TWO_PI), away = Random::Float(0, angle * kDegToRad);
    return Quaternion::LookRotation(dir) *
           Vector3(std::sin(away) * std::sin(around), std::sin(away) * std::cos(around), std::cos(away));
}

Vector3 Sinerp(Vector3 start, Vector3 end, float t) { return Lerp(start, end, std::sin(t * UN_PI / 2)); }
// The remainder keeps its sign: 725 becomes 5 and -370 becomes -10 before the limits apply.
float ClampAngle(float angle, float min, float max) { return Clamp(std::fmod(angle, 360.0f), min, max); }
float ClampEulerAngle(float angle) { return angle > 180 ? angle - 360 : angle < -180 ? angle + 360 : angle; }

bool CalculateGravityAngle(float s, float h, float sp, float g, float& angle) {
    const float square = sp * sp;
    // The minus before the root picks the flatter of the two throws. With s 10, h 0, sp 10 and g
    // 10 the root is 0 and the angle 45, the furthest such a throw goes. Beyond that the root is
    // of a negative number, which makes the angle NaN and the result false.
    angle = std::atan((square - std::sqrt(square * square - g * (g * s * s + 2 * h * square))) / (g * s)) *
            kRadToDeg;
    return !std::isnan(angle);
}

Vector3 Str2Vector3(std::string_view str) {
    std::vector<std::string> parts = Util::StringTool::toSplit(str, ',');
    // Empty parts do not count, so "1,,2,3" reads as 1, 2, 3; parts after the third are ignored.
    std::erase(parts, "");
    if (parts.size() < 3) return {};
    const auto x = ParseFloat(parts[0]), y = ParseFloat(parts[1]), z = ParseFloat(parts[2]);
    return x && y && z ? Vector3(*x, *y, *z) : Vector3();
}

int GetBitsPerPixel(int format) {
    for (const auto& [known, bits] : kBitsOfFormats)
        if (known == format) return bits;
    return 0;
}

int GetTextureFormat(const Ref<Texture>& tex) { return tex ? kRgbaFormat : 0; }

int64_t GetTextureSizeBytes(const Ref<Texture>& tex) {
    return tex ? GetTextureSizeBytes(kRgbaFormat, tex->Width(), tex->Height(), 1) : 0;
}

// Adds up the levels, halving both sides each time: format 4 at 4 by 4 with 3 levels is 64 + 16 +
// 4 = 84 bytes. The product is made in 64 bits, as large sides would overflow an int.
int64_t GetTextureSizeBytes(int format, int width, int height, int mipLevels) {
    int64_t bytes = 0;
    for (; mipLevels > 0; --mipLevels, width /= 2, height /= 2)
        bytes += int64_t(GetBitsPerPixel(format)) * height * width / 8;
    return bytes;
}

void SetResolution(int height, bool flag) {
    // Takes the shape from the present size: at 1920 by 1080 a height of 768 gives 1365, which the
    // next line lowers to 1364.
    const int width = int(float(height) * float(Application::Width()) / float(Application::Height()));
    Application::SetSize(width - width % 2, height, flag);
}

std::string GetStreamingPath() { return "jar:file://" + Util::PathConfig::dataPath() + "!/assets/"; }

std::optional<std::string> CurrentJoystickName() {
    const std::string name = Pads::FirstName();
    return name.empty() ? std::nullopt : std::optional(name);
}

// Rounds down before converting, so -0.5 becomes -1 and not 0.
Util::DateTime ConvertIntDateTime(double d) { return Util::TimeTool::GetDate(std::llround(std::floor(d))); }
int64_t GenerateTimeStamp(Util::DateTime dt) { return Util::TimeTool::UnixSeconds(dt); }

} // namespace game::UnGfx
