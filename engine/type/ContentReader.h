#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Ref.h"
#include "engine/type/Content.h"

namespace engine {

class SceneObject;
class TypeInfo;

// Goes along while content is read into fields: knows the place for messages, collects all errors of a file
// and resolves references. Derived by whoever reads files (engine/resource).
class ContentReader {
public:
    virtual ~ContentReader() = default;

    // "file: /Room/Lift: Elevator.MoveSpeed: text". The read goes on, so that one load shows all errors.
    void Error(std::string_view text);
    const std::vector<std::string>& Errors() const { return m_Errors; }
    void ThrowErrors() const; // one Error with a line for each, if there are any

    // Names the place of errors for as long as it lives.
    class Place {
    public:
        Place(ContentReader& reader, std::string name);
        ~Place();
        Place(const Place&) = delete;

    private:
        ContentReader& m_Reader;
    };

    // "/Shaft/Low", "../Door", "Arm/Hand", "."; null after an error was noted. Outside a room: always an
    // error.
    virtual SceneObject* FindObject(const std::string& path);
    // "/Shaft#2": the second component that "fits".
    Referable* FindComponent(const std::string& path, const std::function<bool(Referable&)>& fits,
                             std::string_view wanted);
    // The shared asset at this path below content/; null after an error was noted.
    virtual Referable* FindAsset(const std::string& path, const TypeInfo& type);

protected:
    explicit ContentReader(std::string file) : m_File(std::move(file)) {}
    std::string PlaceText() const; // "/Room/Lift: Elevator"

private:
    std::string m_File;
    std::vector<std::string> m_Places;
    std::vector<std::string> m_Errors;
};

} // namespace engine
