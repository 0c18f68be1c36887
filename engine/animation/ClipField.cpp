/*
 * Maps the field part of a track's name to an object that can read, get and set that field.
 * ClipField::Named chooses between the scene object's own fields, a component's described field, a
 * material property and an animator parameter. Read makes a Value of a key, OwnerOn finds what
 * holds the field, and Get and Set then work on that owner. They cast it without asking, so an
 * owner must come from OwnerOn of the same field, and a value must be of a kind that its Read
 * accepts.
 */
#include "engine/animation/ClipField.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/base/Maths.h"
#include "engine/object/Transform.h"
#include "engine/picture/Renderer.h"
#include "engine/type/Fields.h"

namespace engine {

namespace {

template <class T>
Value ReadAs(const Content& content, ContentReader& reader) {
    return OpsOf<T>().ReadValue(content, reader);
}

// Fields of the object itself
struct PlaceField final : ClipField {
    std::string_view name;
    // Plain function pointers, so that one type serves all the fields in PlaceFields.
    Value (*read)(const Content& content, ContentReader& reader);
    Value (*get)(SceneObject& object);
    void (*set)(SceneObject& object, const Value& value);

    PlaceField(std::string_view name, decltype(read) read, decltype(get) get, decltype(set) set)
        : name(name), read(read), get(get), set(set) {}
    Value Read(const Content& content, ContentReader& reader) const override { return read(content, reader); }
    Ref<Referable> OwnerOn(SceneObject& object) const override { return Ref(object); }
    Value Get(Referable& owner) const override { return get(static_cast<SceneObject&>(owner)); }
    void Set(Referable& owner, const Value& value) const override {
        set(static_cast<SceneObject&>(owner), value);
    }
};

// Degrees between -180 and 180 that show this turn about z.
float AngleOf(const Transform& place) {
    const Quaternion turn = place.LocalRotation();
    // For a turn about z alone, z and w are the sine and cosine of half the angle. At 90 degrees
    // both are about 0.707, atan2 gives 45, and doubling gives 90.
    return 2 * std::atan2(turn.z, turn.w) * kRadToDeg;
}

Value ReadVector(const Content& content, ContentReader& reader) {
    const Value value = ReadAs<Value>(content, reader);
    // Only tests that the value can be seen as a Vector3. It is returned in its own kind, because
    // VectorOf still has to tell [x, y] from [x, y, z].
    if (!value.As<Vector3>()) reader.Error("wants " + FieldKind<Vector3>::Name());
    return value;
}

Vector3 VectorOf(const Value& value, Vector3 standing) { // [x, y] keeps the depth
    const Vector3 vector = *value.As<Vector3>();
    // A key [2, 3] on an object at depth 5 gives (2, 3, 5).
    return {vector.x, vector.y, std::holds_alternative<Vector2>(value.Get()) ? standing.z : vector.z};
}

void SetPosition(SceneObject& object, const Value& value) {
    Transform& place = object.GetTransform();
    const Vector3 position = VectorOf(value, place.LocalPosition());
    // Compared after the depth is filled in, so a key [x, y] also counts as unchanged when only x
    // and y are given and match.
    if (position != place.LocalPosition()) place.SetLocalPosition(position);
}

void SetRotation(SceneObject& object, const Value& value) {
    Transform& place = object.GetTransform();
    const Quaternion turn = Quaternion::Euler(0, 0, *value.As<float>()), standing = place.LocalRotation();
    // The new turn has no x or y part. A standing rotation that has one is tilted out of the plane
    // and gets replaced even where z and w agree.
    if (turn.z != standing.z || turn.w != standing.w || standing.x != 0 || standing.y != 0)
        place.SetLocalRotation(turn);
}

void SetScale(SceneObject& object, const Value& value) {
    Transform& place = object.GetTransform();
    const Vector3 scale = VectorOf(value, place.LocalScale());
    if (scale != place.LocalScale()) place.SetLocalScale(scale);
}

// Built at the first call and then shared: tracks that name the same field hold the same object,
// which works because it keeps no state of a track.
const std::vector<std::shared_ptr<const PlaceField>>& PlaceFields() {
    static const std::vector<std::shared_ptr<const PlaceField>> fields = {
        std::make_shared<PlaceField>(
            "Position", ReadVector, [](SceneObject& o) { return Value(o.GetTransform().LocalPosition()); },
            SetPosition),
        std::make_shared<PlaceField>(
            "Rotation", ReadAs<float>, [](SceneObject& o) { return Value(AngleOf(o.GetTransform())); },
            SetRotation),
        std::make_shared<PlaceField>(
            "Scale", ReadVector, [](SceneObject& o) { return Value(o.GetTransform().LocalScale()); },
            SetScale),
        std::make_shared<PlaceField>(
            "Active", ReadAs<bool>, [](SceneObject& o) { return Value(o.ActiveSelf()); },
            [](SceneObject& o, const Value& v) { o.SetActive(*v.As<bool>()); }),
    };
    return fields;
}

// A described field of a component
struct ComponentField final : ClipField {
    // Held by reference, so the type and its field have to outlive this object.
    const TypeInfo& type;
    const Field& field;

    ComponentField(const TypeInfo& type, const Field& field) : type(type), field(field) {}
    Value Read(const Content& content, ContentReader& reader) const override {
        Value value = field.ReadValue(content, reader);
        if (value.IsEmpty()) reader.Error("clips cannot change this field");
        return value;
    }
    Ref<Referable> OwnerOn(SceneObject& object) const override {
        // Takes the first component of the type or of one derived from it, so a track may name a
        // base type.
        for (const auto& component : object.Components())
            if (component->DynamicType().IsA(type)) return Ref<Referable>(component.get());
        return {};
    }
    Value Get(Referable& owner) const override { return field.Get(&owner); }
    void Set(Referable& owner, const Value& value) const override {
        // Setters may do more than store, so they run only on a real change.
        if (field.Get(&owner) != value) field.Set(&owner, value);
    }
};

Value ReadNumbers(const Content& content, ContentReader& reader) {
    const Value value = ReadAs<Value>(content, reader);
    const std::optional<float> number = value.As<float>();
    // Whatever converts to a float becomes one, because ClipTrack lets floats follow a curve but
    // makes an int jump at its key. Other values, such as vectors and colours, pass as they are.
    return number ? Value(*number) : value;
}

struct MaterialField final : ClipField {
    std::string property;

    explicit MaterialField(std::string_view property) : property(property) {}
    Value Read(const Content& content, ContentReader& reader) const override {
        return ReadNumbers(content, reader);
    }
    // Asks for a Renderer and not for the type in the track's name, which served only to choose
    // this kind of field.
    Ref<Referable> OwnerOn(SceneObject& object) const override { return object.Get<Renderer>(); }
    Value Get(Referable& owner) const override {
        return static_cast<Renderer&>(owner).OwnMaterial().Get(property);
    }
    void Set(Referable& owner, const Value& value) const override {
        static_cast<Renderer&>(owner).OwnMaterial().Set(property, value);
    }
};

struct ParameterField final : ClipField {
    std::string parameter;

    explicit ParameterField(std::string_view parameter) : parameter(parameter) {}
    Value Read(const Content& content, ContentReader& reader) const override {
        // Read as float, which is also what SetFloat needs below.
        return ReadAs<float>(content, reader);
    }
    Ref<Referable> OwnerOn(SceneObject& object) const override { return object.Get<Animator>(); }
    Value Get(Referable& owner) const override { return static_cast<Animator&>(owner).GetFloat(parameter); }
    void Set(Referable& owner, const Value& value) const override {
        static_cast<Animator&>(owner).SetFloat(parameter, *value.As<float>());
    }
};

} // namespace

std::shared_ptr<const ClipField> ClipField::Named(std::string_view name) {
    // Splits at the first dot only: "SpriteRenderer.Material._Color" becomes the type
    // SpriteRenderer and the rest "Material._Color". A name with no dot can only be a field of the
    // object itself.
    const size_t dot = name.find('.');
    if (dot == std::string_view::npos) {
        const auto found =
            std::ranges::find(PlaceFields(), name, [](const auto& field) { return field->name; });
        return found == PlaceFields().end() ? nullptr : *found;
    }
    const TypeInfo* type = TypeInfo::Find(Component::StaticType(), name.substr(0, dot));
    const std::string_view rest = name.substr(dot + 1);
    constexpr std::string_view material = "Material.";
    if (!type) return nullptr;
    // Goes before the described fields, so for renderers the prefix "Material." always means a
    // property.
    if (type->IsA(Renderer::StaticType()) && rest.starts_with(material))
        return std::make_shared<MaterialField>(rest.substr(material.size()));
    if (const Field* field = type->FindField(rest)) return std::make_shared<ComponentField>(*type, *field);
    // Comes last, so a described field of the animator hides a parameter of the same name. Any
    // other name is taken for a parameter, and whether it exists is not checked here.
    if (type->IsA(Animator::StaticType())) return std::make_shared<ParameterField>(rest);
    return nullptr;
}

} // namespace engine
