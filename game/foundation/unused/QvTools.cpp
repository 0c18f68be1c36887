/*
 * General helpers for object trees, transforms, chances, ciphers, cameras and texts, most of which
 * keep nothing between calls. The chances share one generator of the run, so each draw moves on
 * the sequence for the others. Both cipher directions pass through one wrapper that turns an Error
 * into a log entry and an empty text.
 */
#include "game/foundation/unused/QvTools.h"

#include <fmt/format.h>
#include <numeric>
#include <random>

#include "engine/base/Application.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/codec/Cipher.h"
#include "engine/codec/Files.h"
#include "engine/picture/Camera.h"
#include "engine/picture/images/Image.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/run/Run.h"
#include "engine/type/TypeInfo.h"
#include "engine/ui/UiRect.h"
#include "game/foundation/ServiceSettings.h"

namespace game::QvTool {

// Objects

static void ForEachChild(Transform& parent, const std::function<void(SceneObject&)>& visit) {
    for (int i = 0; i < parent.ChildCount(); ++i) visit(parent.Child(i).Object());
}

SceneObject& QvTools::AddGameObj(SceneObject& parent) {
    SceneObject& made = SceneObject::Create("Object", &parent);
    // A child of a UI element becomes one too.
    if (parent.Get<UiRect>()) made.GetOrAdd<UiRect>();
    made.SetLayer(parent.Layer());
    return made;
}

bool QvTools::IsChild(const Ref<Transform>& parent, const Ref<Transform>& child) {
    return parent && child && child->IsBelow(*parent);
}

void QvTools::DestroyChildren(const Ref<Transform>& parent) {
    if (!parent) return Log::Error("--------parent is null");
    // Backwards, as each removal shortens the list; going forwards would skip every second child.
    for (int i = parent->ChildCount(); i-- > 0;) DestroyNow(parent->Child(i).Object());
}

// This does not simply undo Deactivate, which switches off the object alone: children that had
// been off by themselves come on as well.
void QvTools::Activate(Transform& transform) {
    transform.Object().SetActive(true);
    SetActiveChildren(transform.Object(), true);
}
void QvTools::Deactivate(Transform& transform) { transform.Object().SetActive(false); }
void QvTools::SetActive(SceneObject& object, bool state) {
    state ? Activate(object.GetTransform()) : Deactivate(object.GetTransform());
}
// With true this reaches the whole tree, as SetActive comes back here through Activate. With false
// it ends at the direct children.
void QvTools::SetActiveChildren(SceneObject& object, bool state) {
    ForEachChild(object.GetTransform(), [&](SceneObject& child) { SetActive(child, state); });
}

void QvExtension::SetEmit(ParticleSystem& particles, bool on) { on ? particles.Play() : particles.Stop(); }

// Transforms

float QvTools::RoundToDecimal(float value, int digits) {
    // For 1.256 and 2 digits, 125.6 becomes 126 and the result is 1.26. In the default rounding
    // mode halves go to the even neighbour, so 2.5 without digits gives 2. Digits of -1 round to
    // tens.
    const double factor = std::pow(10.0, digits);
    return float(std::nearbyint(value * factor) / factor);
}

static Vector3 Rounded(Vector3 v, int digits) {
    using QvTools::RoundToDecimal;
    return {RoundToDecimal(v.x, digits), RoundToDecimal(v.y, digits), RoundToDecimal(v.z, digits)};
}
void QvTools::RoundLocalPosition(SceneObject& object, int digits) {
    object.GetTransform().SetLocalPosition(Rounded(object.GetTransform().LocalPosition(), digits));
}
void QvTools::RoundLocalEulerAngles(SceneObject& object, int digits) {
    object.GetTransform().SetLocalEulerAngles(Rounded(object.GetTransform().LocalEulerAngles(), digits));
}
void QvTools::RoundLocalScale(SceneObject& object, int digits) {
    object.GetTransform().SetLocalScale(Rounded(object.GetTransform().LocalScale(), digits));
}
void QvTools::RoundToDecByObj(SceneObject& object, int digits) {
    RoundLocalPosition(object, digits);
    RoundLocalEulerAngles(object, digits);
    RoundLocalScale(object, digits);
}

void QvTools::ChangeZOfLocalPosition(Transform& transform, float z) {
    transform.SetLocalPosition({transform.LocalPosition().x, transform.LocalPosition().y, z});
}

SceneObject& QvTools::ChangeScaleInWorld(SceneObject& object, Vector3 size) {
    Transform& transform = object.GetTransform();
    const Ref<Transform> parent = transform.Parent();
    // Without a parent the local scale is the scale in the world, so the size is set while the
    // object is detached. This relies on SetParent keeping the world size when the parent comes
    // back.
    transform.SetParent(nullptr);
    transform.SetLocalScale(size);
    transform.SetParent(parent);
    return object;
}

// Chances

namespace {
struct SeedGenerator {
    std::mt19937 next;
};
} // namespace

// Dropping one of the 32 bits leaves 0 to 2147483647, which fits an int. A negative number would
// make the remainder in DrawBelow negative too.
int QvTools::GenerateSeed() { return int(OfRun<SeedGenerator>().next() >> 1); }
// The limit must be above 0, as a remainder by 0 is undefined.
static int DrawBelow(int limit) { return QvTools::GenerateSeed() % limit; }

// Counts in hundredths of a percent: 12.5 becomes 1250 and is hit by the draws 0 to 1249 of 10000.
// Thus 0 is never hit and 100 always.
bool QvTools::OddsByFloat(float percent) { return percent * 100 > float(DrawBelow(10000)); }

int QvTools::Odds(std::span<const float> percents) {
    // One draw serves all shares. With 20 and 30, a draw of 3500 leaves 1500 after the first and
    // -1500 after the second, so the index is 1; from 5000 on the result is -1.
    float rest = float(DrawBelow(10000));
    for (size_t i = 0; i < percents.size(); ++i)
        if ((rest -= percents[i] * 100) < 0) return int(i);
    return -1;
}

void QvTools::SubsectionInt(std::vector<int>& list, int sum, int count) {
    if (count < 1 || sum < count) return Log::Warning(fmt::format("{} has no {} positive parts", sum, count));
    for (; count > 1; --count) {
        // Leaves at least 1 for each later part: for 10 in 3 parts the first is 1 to 8. As each
        // part draws from what is left, the earlier ones tend to be larger.
        list.push_back(1 + DrawBelow(sum - count + 1));
        sum -= list.back();
    }
    list.push_back(sum);
}

std::vector<int> QvTools::GetRandomNum(int max, int roll) {
    std::vector<int> numbers(size_t(std::max(max, 0)));
    std::iota(numbers.begin(), numbers.end(), 0);
    // Swaps keep each number in the list exactly once. Both places may be the same, and then the
    // round changes nothing; without rounds the numbers stay in ascending order.
    for (int i = 0; i < roll && max > 0; ++i) {
        const int first = DrawBelow(max);
        std::swap(numbers[size_t(first)], numbers[size_t(DrawBelow(max))]);
    }
    return numbers;
}

// Ciphers

static std::string OrLogged(const std::function<std::string(const std::string& startVector)>& cipher) {
    try {
        // Read inside the try, so an Error from the settings is logged like one from the cipher.
        return cipher(ServiceSettings::Current().QvStartVector);
    } catch (const Error& failure) {
        Log::Error(failure.what());
        return "";
    }
}

std::string QvTools::Encrypt(const std::string& text, const std::string& key) {
    return OrLogged([&](const std::string& start) {
        return codec::ToBase64(codec::EncryptDes(text, key.substr(0, 8), start));
    });
}
std::string QvTools::Decrypt(const std::string& text, const std::string& key) {
    return OrLogged([&](const std::string& start) {
        return codec::DecryptDes(codec::FromBase64(text), key.substr(0, 8), start);
    });
}

// Cameras

Vector3 QvTools::ConvertPosByCam(const Camera& from, const Camera& to, Vector3 position, float z) {
    // Goes through the viewport, so the point appears at the same spot in the other camera's
    // picture. Its depth before the first camera is dropped and z takes its place.
    const Vector3 seen = from.WorldToViewport(position);
    return to.ViewportToWorld({seen.x, seen.y, z});
}
Vector3 QvTools::ConvertPosByCamKeepDis(const Camera& from, const Camera& to, Vector3 position,
                                        Vector3 previous) {
    // The depth is that of the previous position, so an object moved from there stays as far in
    // front of the camera.
    return ConvertPosByCam(from, to, position, GetDisForPointToTrans(previous, to.GetTransform()));
}
float QvTools::GetDisForPointToTrans(Vector3 position, const Transform& transform) {
    // Sideways offsets do not count, and a point behind gives a negative number. From the origin
    // looking along z, (3, 0, 5) is at 5.
    return Dot(position - transform.Position(), transform.Forward());
}

std::string QvTools::Capture(Camera& camera, Rect rect, const std::string& fileName) {
    if (Application::SaveFolder().empty()) throw Error("there is no folder for " + fileName);
    const std::string path = Application::SaveFolder() + fileName + ".png";
    // Just the size of the rect is used, with fractions cut off; its position has no effect.
    codec::WriteFile(path, camera.Capture(int(rect.size.x), int(rect.size.y)).Png());
    return path;
}

// Texts and numbers

Vector3 QvTools::StringToVector3(const std::string& text) {
    std::string_view rest = text.size() > 2 ? std::string_view(text).substr(1, text.size() - 2) : "";
    Vector3 vector;
    for (float* part : {&vector.x, &vector.y, &vector.z}) {
        // After the last comma find returns npos, and substr then takes all that is left. In "(1,
        // 2, 3)" the second word is " 2", so ParseFloat has to accept the leading space.
        const std::string_view word = rest.substr(0, rest.find(','));
        const std::optional<float> number = ParseFloat(word);
        if (!number) throw Error("no vector: " + text);
        *part = *number;
        // The last word has no comma behind it; without the min the view would be cut beyond its
        // end, which is undefined.
        rest.remove_prefix(std::min(rest.size(), word.size() + 1));
    }
    return vector;
}

std::string QvTools::GetFuncName(const Component& object, const std::string& method) {
    return method.empty() ? "<null>" : object.DynamicType().Name() + "/" + method;
}

std::string QvTools::ConvertTimeToString(int seconds) {
    // 3723 s give "01:02:03". Hours do not wrap into days: 360000 s give "100:00:00".
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

double QvTools::Fibonacci(int n) {
    // The closed formula needs no loop but works in floating point, so round the result before
    // comparing it with a whole number. For 10 it gives about 55.
    const double root = std::sqrt(5.0);
    return (std::pow((1 + root) / 2, n) - std::pow((1 - root) / 2, n)) / root;
}
// For 5 the sum 1 + 1 + 2 + 3 + 5 is 12, one less than the seventh number, 13.
double QvTools::FibonacciSum(int n) { return Fibonacci(n + 2) - 1; }

std::string QvExtension::FirstLetterToUpper(std::string text) {
    // The cast is needed because toupper is undefined for negative values, which a plain char may
    // hold.
    if (!text.empty()) text[0] = char(std::toupper(static_cast<unsigned char>(text[0])));
    return text;
}

int QvExtension::ToInt(const std::string& text) {
    const std::optional<int> number = ParseInt(text);
    if (!number) Log::Error("parse int error : " + text);
    return number.value_or(0);
}

} // namespace game::QvTool
