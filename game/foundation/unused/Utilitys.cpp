/*
 * Offers helpers for ids, switching objects on and off, searching the tree of transforms, naming
 * types and callers, and timing. The ids already given and the start times of the stopwatches are
 * the state kept here, both in one Records fetched through OfRun. A stopwatch is started by
 * DebugStar and read by GetTime, which DebugEnd uses for its log line. The two searches by name
 * share IsNamed, and so treat names alike.
 */
#include "game/foundation/unused/Utilitys.h"

#include <chrono>
#include <map>
#include <set>
#include <typeindex>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/System.h"
#include "engine/base/Text.h"
#include "engine/input/Cursor.h"
#include "engine/run/Run.h"
#include "game/foundation/files/UtilFunc.h"
#include "game/foundation/text/StringSearch.h"

namespace game::Utilitys {

namespace {

using Stopwatch = std::chrono::steady_clock;
constexpr int kIdCount = 1'000'000'000;

struct Records {
    std::set<int> m_UniqueIDs;
    std::map<std::string, Stopwatch::time_point> m_times;
};

// With subString the name may stand anywhere in the object's name; otherwise both are lowered and
// must be equal.
bool IsNamed(const Transform& node, std::string_view name, bool subString) {
    using namespace Util::StringTool;
    return subString ? IsIn(node.Object().Name(), name) : ToLower(node.Object().Name()) == ToLower(name);
}

} // namespace

// Draws until it hits an id that is not in the set yet; ClearUniqueIDs allows all of them again.
int UniqueID() {
    std::set<int>& given = OfRun<Records>().m_UniqueIDs;
    while (true) {
        const int id = Random::Int(0, kIdCount);
        if (given.insert(id).second) return id;
        // Once every id has been given no draw could succeed, and the loop would not end; from
        // here ids may repeat.
        if (given.size() >= kIdCount) given.clear();
    }
}

void ClearUniqueIDs() { OfRun<Records>().m_UniqueIDs.clear(); }

// The axes are weighted and added, so (1, 2, 3) gives 2000 + 10000 + 300 = 12300. The sign is
// dropped, which gives (-1, -2, -3) the same number; the result is no proof that two positions are
// equal.
int PositionToID(Vector3 position) {
    return UtilFunc::F2I(std::abs(position.y * 1000 + position.x * 10000 + position.z * 100));
}

std::string GetMD5HashFromFile(const std::string& fileName) try {
    // An Error from the hashing is thrown again with this function's name in front; other
    // exceptions pass unchanged.
    return UtilFunc::GetMd5Hash(fileName);
} catch (const Error& error) {
    throw Error(std::string("GetMD5HashFromFile() fail,error:") + error.what());
}

void Activate(SceneObject& obj, bool activate) {
    // Compares the object's own flag first, so that a call which changes nothing does not reach
    // SetActive.
    if (obj.ActiveSelf() != activate) obj.SetActive(activate);
}

void Activate(const Component& obj, bool activate) { Activate(obj.Object(), activate); }
bool IsActive(const SceneObject& obj) { return obj.ActiveSelf(); }
bool LockCursor() { return Cursor::IsLocked(); }
void SetLockCursor(bool locked) { Cursor::SetLocked(locked); }

// An empty reference on either side gives false.
bool IsDescendant(const Ref<Transform>& descendant, const Ref<Transform>& potentialAncestor) {
    return descendant && potentialAncestor && descendant != potentialAncestor &&
           descendant->IsBelow(*potentialAncestor);
}

Ref<Transform> GetParent(const Ref<Component>& target) {
    if (!target) return {};
    const Ref<Transform> node = target->GetTransform();
    // A component that is its own transform is the case of a transform being passed in.
    return node == target ? node->Parent() : node;
}

// Searches depth first: a child, then everything below it, then its next sibling. The start itself
// is not tested. A child rejected as inactive is still searched below.
Ref<Transform> GetTransformByNameInChildren(const Transform& trans, std::string_view name,
                                            bool includeInactive, bool subString) {
    for (int i = 0; i < trans.ChildCount(); ++i) {
        Transform& child = trans.Child(i);
        if (IsNamed(child, name, subString) && (includeInactive || child.Object().IsActive())) return child;
        if (const Ref<Transform> below =
                GetTransformByNameInChildren(child, name, includeInactive, subString))
            return below;
    }
    return {};
}

Ref<Transform> GetTransformByNameInAncestors(const Transform& trans, std::string_view name,
                                             bool includeInactive, bool subString) {
    const Ref<Transform> parent = trans.Parent();
    if (!parent) return {};
    if (IsNamed(*parent, name, subString) && (includeInactive || trans.Object().IsActive())) return parent;
    return GetTransformByNameInAncestors(*parent, name, includeInactive, subString);
}

std::string GetTypeAlias(const std::type_info& type) {
    // Built at the first call and kept. The names are not those of C++: int8_t is "sbyte" and long
    // double is "decimal".
    static const std::map<std::type_index, const char*> aliases = {
        {typeid(void), "void"},          {typeid(uint8_t), "byte"},    {typeid(int8_t), "sbyte"},
        {typeid(int16_t), "short"},      {typeid(uint16_t), "ushort"}, {typeid(int32_t), "int"},
        {typeid(uint32_t), "uint"},      {typeid(int64_t), "long"},    {typeid(uint64_t), "ulong"},
        {typeid(float), "float"},        {typeid(double), "double"},   {typeid(long double), "decimal"},
        {typeid(Referable), "object"},   {typeid(bool), "bool"},       {typeid(char), "char"},
        {typeid(std::string), "string"}, {typeid(Vector2), "Vector2"}, {typeid(Vector3), "Vector3"},
        {typeid(Vector4), "Vector4"}};
    const auto alias = aliases.find(type);
    return alias != aliases.end() ? alias->second : FullName(type);
}

std::string GetErrorLocation(int level, bool showOnlyLast) {
    std::vector<std::string> path = CallPath();
    // This function's own entry would otherwise count as one of the levels.
    std::erase(path, "game::Utilitys::GetErrorLocation");
    std::string text;
    for (size_t i = std::max(level, 0); i < path.size(); ++i) {
        // Takes one colon out of the last pair: "game::Door::Close" becomes "game::Door:Close".
        if (const size_t gap = path[i].rfind("::"); gap != text.npos) path[i].erase(gap, 1);
        if (showOnlyLast) return path[i];
        // The path begins with the innermost caller, so each further one goes in front and the
        // text reads from the outside in. With showOnlyLast the loop ends at its first entry; a
        // level beyond the path gives an empty text.
        text = text.empty() ? path[i] : path[i] + " --> " + text;
    }
    return text;
}

// Uses the steady clock, so setting the system time does not disturb a measurement.
void DebugStar(const std::string& log) { OfRun<Records>().m_times[log] = Stopwatch::now(); }

// Reads without stopping: the start time stays, and a later call with the same label measures from
// the same moment.
float GetTime(const std::string& log) {
    const auto& times = OfRun<Records>().m_times;
    const auto start = times.find(log);
    return start == times.end()
               ? -1
               : std::chrono::duration<float, std::milli>(Stopwatch::now() - start->second).count();
}

void DebugEnd(const std::string& log) {
    Log::Note("->>>  " + log + " cost:" + ToText(GetTime(log)) + " mis");
}

} // namespace game::Utilitys
