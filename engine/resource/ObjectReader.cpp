/*
 * Builds a tree of objects from parsed content in two passes. The first makes objects and
 * components below a holder that is switched off, taking over what templates bring and noting each
 * component's content. The second reads the components' fields, when every object that they may
 * refer to exists. Errors are collected with their place in the file and thrown at the end, so
 * most steps go on after one. The result is a MadeObjects, whose owner moves the objects into the
 * world or lets them go with the holder.
 */
#include "engine/resource/ObjectReader.h"

#include <algorithm>
#include <map>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/resource/Template.h"
#include "engine/type/FieldKinds.h"

namespace engine {

// MadeObjects

MadeObjects::MadeObjects() : m_Holder(SceneObject::Create("")) {
    // Switched off before anything is hung below it, so that what is made there does not become
    // active in the world.
    m_Holder->SetActive(false);
    World::Current().SetScene(*m_Holder, World::kKept); // the old scenes go while the new one waits
}

MadeObjects::~MadeObjects() {
    if (m_Holder) World::Batch().Discard(*m_Holder);
}

std::vector<SceneObject*> MadeObjects::All() const {
    std::vector<SceneObject*> all;
    const Transform& holder = m_Holder->GetTransform();
    for (int i = 0; i < holder.ChildCount(); ++i) all.push_back(&holder.Child(i).Object());
    return all;
}

void MadeObjects::MoveTo(SceneObject* parent, int scene) {
    // The batch holds the hooks back until all objects have their new places.
    World::Batch batch;
    // All() is a copy. SetParent takes each object away from the holder, which would shift the
    // indexes of a loop over its children.
    for (SceneObject* object : All()) {
        object->GetTransform().SetParent(parent ? &parent->GetTransform() : nullptr, KeepPlace::Local);
        if (!parent) World::Current().SetScene(*object, scene);
    }
}

// The keys of an object

namespace {

using KeyReader = void (*)(SceneObject& object, const Content& value, ContentReader& reader);

// Reads into a fresh value and calls the setter only when no error was added, so a faulty entry
// leaves the object, perhaps a template's, as it was.
template <class T, auto Setter>
void Set(SceneObject& object, const Content& value, ContentReader& reader) {
    T field{};
    const size_t errors = reader.Errors().size();
    FieldKind<T>::Read(field, value, reader);
    if (reader.Errors().size() == errors) (object.*Setter)(std::move(field));
}

template <const char* Field>
void ReadPlace(SceneObject& object, const Content& value, ContentReader& reader) {
    Transform::StaticType().FindField(Field)->Read(static_cast<Referable*>(&object.GetTransform()), value,
                                                   reader);
}
// Named arrays, because a string literal cannot be a template argument.
constexpr char kPosition[] = "LocalPosition", kRotation[] = "LocalRotation", kScale[] = "LocalScale";

void ReadName(SceneObject& object, const Content& value, ContentReader& reader) {
    if (value.AsText().empty() || value.AsText().find('/') != std::string::npos)
        return reader.Error("wants a text without \"/\"");
    object.SetName(value.AsText());
}

void ReadLayer(SceneObject& object, const Content& value, ContentReader& reader) {
    const int layer = Layers::Number(value.AsText());
    if (layer < 0) return reader.Error("there is no layer \"" + value.AsText() + "\"");
    object.SetLayer(layer);
}

// A null reader marks a key that is allowed but handled elsewhere: "template" in MakeFromTemplate,
// the other two at the end of Fill. Without these entries Fill would report them as unknown.
const std::map<std::string_view, KeyReader> kKeys = {
    {"name", ReadName},
    {"tag", Set<std::string, &SceneObject::SetTag>},
    {"layer", ReadLayer},
    {"active", Set<bool, &SceneObject::SetActive>},
    {"position", ReadPlace<kPosition>}, // local, as all three
    {"rotation", ReadPlace<kRotation>},
    {"scale", ReadPlace<kScale>},
    {"template", nullptr}, // read before
    {"components", nullptr},
    {"children", nullptr},
};

std::string AllKeys() {
    std::string names;
    for (const auto& [name, reader] : kKeys) names += (names.empty() ? "" : ", ") + std::string(name);
    return names;
}

} // namespace

// Making

// Whether at most two letters have to be changed, added or left out. A number is no slip: "Box1" and "Box2".
static bool IsNearly(const std::string& one, const std::string& other) {
    constexpr size_t kSlips = 2, kShortest = 4;
    const auto letters = [](std::string name) {
        std::erase_if(name, [](char c) { return c >= '0' && c <= '9'; });
        return name;
    };
    // Short names differ too easily: "Box" is never near to anything. Equal names fall out here as
    // well, since their letters are the same.
    if (std::min(one.size(), other.size()) < kShortest || letters(one) == letters(other)) return false;
    // One row of the table for the edit distance. After all of "Lamp" is read against "Lamps" it
    // holds 4, 3, 2, 1, 0, 1, and the last number, 1, is the count of slips.
    std::vector<size_t> slips(other.size() + 1); // from what is read of "one" to each beginning of "other"
    for (size_t i = 0; i < slips.size(); ++i) slips[i] = i;
    for (size_t i = 0; i < one.size(); ++i) {
        // "before" keeps the value that stood up and to the left, which the row is about to
        // overwrite.
        size_t before = std::exchange(slips[0], i + 1);
        for (size_t k = 0; k < other.size(); ++k) {
            const size_t changed = before + (one[i] == other[k] ? 0 : 1);
            before = slips[k + 1];
            // The least of three ways: change or keep the letter, leave out one of "one", or add
            // one of "other".
            slips[k + 1] = std::min({changed, before + 1, slips[k] + 1});
        }
    }
    return slips.back() <= kSlips;
}

MadeObjects ObjectReader::Read(const Content& file, const std::string& name) {
    // Owns all that is made. When ThrowErrors throws, its destructor discards the objects.
    MadeObjects made;
    ObjectReader reader(name);
    reader.m_Holder = made.Holder();
    for (const auto& [key, value] : file.Members())
        if (key != "objects") reader.Error("there is no key \"" + key + "\" beside \"objects\"");
    reader.MakeAll(file["objects"], made.Holder());
    // Only now, since a field may name an object that stands further down in the file.
    reader.ReadFields();
    reader.ThrowErrors();
    return made;
}

void ObjectReader::MakeAll(const Content& list, SceneObject& parent) {
    if (list.GetKind() != Content::Kind::List) return Error("wants a list of objects");
    // Taken before the loop, so entries of this list never match each other. Each match uses up
    // one child: with two "Lamp" from the template and three entries "Lamp", the third makes a new
    // object.
    std::vector<Transform*> present; // from a template
    for (int i = 0; i < parent.GetTransform().ChildCount(); ++i)
        present.push_back(&parent.GetTransform().Child(i));
    for (const Content& entry : list.Items()) {
        const std::string& name = entry["name"].AsText();
        const auto same =
            std::ranges::find(present, name, [](Transform* child) { return child->Object().Name(); });
        Place place(*this, "/" + (name.empty() ? entry["template"].AsText() : name));
        // An entry with its own "template" is always a new object, even when a child has its name.
        if (same == present.end() || entry.Has("template")) {
            if (!entry.Has("template")) WarnOfSlip(name, present);
            Make(entry, parent);
            continue;
        }
        Fill((*same)->Object(), entry);
        present.erase(same);
    }
}

void ObjectReader::WarnOfSlip(const std::string& name, const std::vector<Transform*>& present) {
    for (const Transform* child : present)
        if (const std::string& known = child->Object().Name(); IsNearly(name, known))
            return Log::Warning(m_File + ": " + PlaceText() + " is a new object: the template has \"" +
                                known + "\"");
}

SceneObject& ObjectReader::Make(const Content& entry, SceneObject& parent) {
    // The error does not end the work: the object is made all the same, so that faults further
    // inside the entry are found too.
    if (!entry.Has("template") && !entry.Has("name")) Error("has no \"name\"");
    SceneObject& object =
        entry.Has("template") ? MakeFromTemplate(entry, parent) : SceneObject::Create("", &parent);
    Fill(object, entry);
    return object;
}

SceneObject& ObjectReader::MakeFromTemplate(const Content& entry, SceneObject& parent) {
    const std::string& path = entry["template"].AsText();
    Template* used = static_cast<Template*>(FindAsset(path, Template::StaticType()));
    // A template is incomplete while its own file is being read, so finding one here means that
    // the templates form a circle. Going on would never end.
    if (used && !used->IsComplete()) Error("the template \"" + path + "\" stands inside itself");
    // An empty object stands in, so that the rest of the entry can still be read.
    if (!used || !used->IsComplete()) return SceneObject::Create("", &parent);
    MadeObjects made = used->Make();
    // Fetched before MoveTo, which leaves the holder empty. All objects of the template go below
    // the parent, but the entry's keys change only the first.
    SceneObject& object = *made.All().front();
    made.MoveTo(&parent);
    return object;
}

// Applies simple keys in the order of the file, then components, then children, wherever these two
// stand. On an object from a template this changes only what the entry names.
void ObjectReader::Fill(SceneObject& object, const Content& entry) {
    for (const auto& [key, value] : entry.Members()) {
        const auto known = kKeys.find(key);
        ContentReader::Place place(*this, "." + key);
        if (known == kKeys.end())
            Error("objects have no such key, but " + AllKeys());
        else if (known->second)
            known->second(object, value, *this);
    }
    if (entry.Has("components")) AddComponents(object, entry["components"]);
    if (entry.Has("children")) MakeAll(entry["children"], object);
}

void ObjectReader::AddComponents(SceneObject& object, const Content& list) {
    if (list.GetKind() != Content::Kind::List) return Error("\"components\" wants a list");
    std::vector<Component*> present; // the transform, and what came from a template
    for (const auto& component : object.Components()) present.push_back(component.get());
    for (const Content& entry : list.Items()) {
        const std::string& name = entry["type"].AsText();
        const TypeInfo* type = TypeInfo::Find(Component::StaticType(), name);
        if (!type || type->IsAbstract()) {
            Error("there is no component \"" + name + "\"");
            continue;
        }
        ContentReader::Place place(*this, ": " + name);
        // The type must be exactly the same: a component of a derived class does not match its
        // base, and a new one is added.
        const auto same = std::ranges::find(present, type, [](Component* c) { return &c->DynamicType(); });
        Component* component = same == present.end() ? &object.Add(*type) : *same;
        if (same != present.end()) present.erase(same);
        // Keeps a pointer into the content, which must therefore live until ReadFields is done;
        // Read holds it that long. The place is saved as text because the Place objects end with
        // this loop.
        m_Fields.push_back({component, &entry, PlaceText()});
    }
}

void ObjectReader::ReadFields() {
    static constexpr std::string_view kKnown[] = {"type", "enabled"};
    for (const auto& [component, content, where] : m_Fields) {
        ContentReader::Place place(*this, where);
        // Paths without a leading "/" start from this object in FindObject.
        m_Own = &component->Object();
        component->DynamicType().ReadFields(static_cast<Referable*>(component), *content, *this, kKnown);
        // Starts from the present state, so without the key a component that its template switched
        // off stays off.
        bool enabled = component->Enabled();
        if (content->Has("enabled")) FieldKind<bool>::Read(enabled, (*content)["enabled"], *this);
        component->SetEnabled(enabled);
    }
}

// References

SceneObject* ObjectReader::FindObject(const std::string& path) {
    // An empty path means the object itself. From a lamp, "../Door" goes up to its parent, leaves
    // "Door" and looks for that child; "/Lift/Door" starts at the holder instead.
    std::string_view rest = path;
    SceneObject* from = m_Own;
    if (rest.starts_with('/')) {
        from = m_Holder.Get();
        rest.remove_prefix(1);
    }
    while (from && rest.starts_with('.')) { // "." and ".." steps; the file's root is above its first objects
        const std::string_view step = rest.substr(0, rest.find('/'));
        // A name that merely begins with a dot is no step, but a child to look for.
        if (step != "." && step != "..") break;
        // Going up from the holder gives null, so a path cannot leave the file.
        if (step == "..") from = from == m_Holder.Get() ? nullptr : from->Parent();
        // The slash goes with the step. The last step may have none, hence the minimum.
        rest.remove_prefix(std::min(rest.size(), step.size() + 1));
    }
    // The holder is no object of the file: "/" alone, or one ".." too many, ends in the error
    // below.
    if (from && from != m_Holder.Get() && rest.empty()) return from;
    const Ref<Transform> found = from && !rest.empty() ? from->GetTransform().FindChild(rest) : nullptr;
    if (found) return &found->Object();
    Error("there is no object \"" + path + "\"");
    return nullptr;
}

} // namespace engine
