/*
 * Gathers errors together with the place they belong to, and finds components by path. Place
 * objects push and pop names on a stack that Error joins into its message; ThrowErrors turns the
 * whole list into one exception. FindObject and FindAsset only note an error here, so a reader
 * that can resolve them overrides them.
 */
#include "engine/type/ContentReader.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Asset.h"

namespace engine {

void ContentReader::Error(std::string_view text) {
    m_Errors.push_back(m_File + ": " + PlaceText() + (m_Places.empty() ? "" : ": ") + std::string(text));
}

void ContentReader::ThrowErrors() const {
    std::string all;
    for (const std::string& error : m_Errors) all += (all.empty() ? "" : "\n") + error;
    // Qualified, because plain Error is the method inside this class.
    if (!all.empty()) throw engine::Error(all);
}

std::string ContentReader::PlaceText() const {
    std::string text;
    for (const std::string& place : m_Places) text += place;
    return text;
}

ContentReader::Place::Place(ContentReader& reader, std::string name) : m_Reader(reader) {
    m_Reader.m_Places.push_back(std::move(name));
}

// Removes the last name whatever it is, so Places must end in reverse order, as local variables
// do.
ContentReader::Place::~Place() { m_Reader.m_Places.pop_back(); }

SceneObject* ContentReader::FindObject(const std::string& path) {
    Error("\"" + path + "\": only rooms and templates can refer to objects");
    return nullptr;
}

Referable* ContentReader::FindComponent(const std::string& path, const std::function<bool(Referable&)>& fits,
                                        std::string_view wanted) {
    const size_t mark = path.rfind('#');
    // "/Shaft#2" gives the number 2 and the path "/Shaft"; skip starts at 1, so the first fitting
    // component is passed over. Components that do not fit are not counted.
    const std::optional<int> number = mark == path.npos ? 1 : ParseInt(path.substr(mark + 1));
    SceneObject* object = FindObject(number ? path.substr(0, mark) : path); // names may hold a "#"
    if (!object) return nullptr;
    int skip = number.value_or(1) - 1;
    for (const auto& component : object->Components())
        if (fits(*component) && skip-- == 0) return component.get();
    Error("\"" + path + "\" has no " + std::string(wanted));
    return nullptr;
}

Referable* ContentReader::FindAsset(const std::string& path, const TypeInfo&) {
    Error("\"" + path + "\": assets cannot be loaded here");
    return nullptr;
}

} // namespace engine
