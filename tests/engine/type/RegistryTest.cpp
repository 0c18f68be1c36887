/*
 * Walks through all registered types and checks that each one that is not abstract can be made,
 * have its described fields set, and be copied. Components are added to one inactive object, which
 * is copied as a whole at the end; other types are made alone and copied at once.
 */
#include <doctest/doctest.h>

#include "engine/loop/Frame.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Content.h"
#include "engine/type/ContentReader.h"
#include "engine/type/TypeInfo.h"

using namespace engine;

namespace {

struct Reader : ContentReader {
    Reader() : ContentReader("sample") {}
};

// Something that fits the field's kind: its own value, or one of the samples.
bool SetSomehow(const Field& field, void* owner) {
    static const Content samples = Content::Parse(
        R"([null, [], {}, "", "#ffffff", true, 1, [0, 0], [0, 0, 0], [0, 0, 0, 0], ["", ""]])", "samples");
    if (field.Set(owner, field.Get(owner))) return true;
    for (const Content& sample : samples.Items()) {
        // A new reader for each sample, since errors of a rejected one would count against the
        // next.
        Reader reader;
        field.Read(owner, sample, reader);
        if (reader.Errors().empty()) return true;
    }
    return false;
}

} // namespace

TEST_CASE("every described type can be made, set, copied and destroyed") {
    SceneObject& object = SceneObject::Create("Object");
    object.SetActive(false);
    for (const TypeInfo* type : TypeInfo::All()) {
        if (type->IsAbstract()) continue;
        CAPTURE(type->Name());
        const bool isComponent = type->IsA(Component::StaticType());
        // Stays empty for components, which belong to the object; anything else lives until the
        // end of its round.
        const std::unique_ptr<Referable> owned = isComponent ? nullptr : type->Make();
        Referable* made = isComponent ? &object.Add(*type) : owned.get();
        for (const Field* field : type->AllFields()) CHECK_MESSAGE(SetSomehow(*field, made), field->Name());
        if (!isComponent) CopyOf(*made, *type);
    }
    CHECK(Instantiate(object).Components().size() == object.Components().size());
    EndRun();
}
