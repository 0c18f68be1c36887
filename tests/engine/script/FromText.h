/*
 * Builds components in tests from JSON written in the test itself. FromText and AddFromText run a
 * TextReader over the fields of the type and report its collected errors as failures that let the
 * test go on. ErrorsOf returns the same errors as text, for tests that expect them.
 */
#pragma once

#include <doctest/doctest.h>

#include "engine/object/Transform.h"
#include "engine/type/Fields.h"

namespace engine {

// What JSON in tests may name as an asset.
inline std::map<std::string, Ref<Referable>> assets;

// Reads fields from JSON in the test itself. References are children of the object that "below" names.
class TextReader final : public ContentReader {
public:
    // An empty "below" suits JSON that names no objects: FindObject goes through it.
    explicit TextReader(Ref<SceneObject> below = {}) : ContentReader("test"), m_Below(std::move(below)) {}

    SceneObject* FindObject(const std::string& path) override {
        const Ref<Transform> found = m_Below->GetTransform().FindChild(path);
        if (!found) Error("there is no object " + path);
        return found ? &found->Object() : nullptr;
    }
    // A path that is not in assets gets an empty entry there, and no error is noted for it.
    Referable* FindAsset(const std::string& path, const TypeInfo&) override { return assets[path].Get(); }
    void Read(Referable& target, const TypeInfo& type, std::string_view json) {
        static constexpr std::string_view known[] = {"type"};
        type.ReadFields(&target, Content::Parse(json, "test"), *this, known);
    }

private:
    Ref<SceneObject> m_Below;
};

template <class T>
std::unique_ptr<T> FromText(std::string_view json) {
    auto made = std::make_unique<T>();
    TextReader reader;
    reader.Read(*made, T::StaticType(), json);
    for (const std::string& error : reader.Errors()) FAIL_CHECK(error);
    return made;
}

template <class T>
T& AddFromText(SceneObject& object, std::string_view json) {
    // The component is filled inside the callback of Add, and the object itself is the one that
    // paths to children start from.
    return object.Add<T>([&](T& component) {
        TextReader reader(object);
        reader.Read(component, T::StaticType(), json);
        for (const std::string& error : reader.Errors()) FAIL_CHECK(error);
    });
}

// All that is wrong with it.
template <class T>
std::string ErrorsOf(std::string_view json) {
    auto made = std::make_unique<T>();
    TextReader reader;
    reader.Read(*made, T::StaticType(), json);
    std::string all;
    for (const std::string& error : reader.Errors()) all += error + "\n";
    return all;
}

} // namespace engine
