#include "engine/store/Saves.h"

#include "engine/base/Log.h"

namespace engine {

void Saves::Delete(std::string_view, std::string_view) { NotBuilt("Saves::Delete"); }
void Saves::DeleteFile(std::string_view) { NotBuilt("Saves::DeleteFile"); }
void Saves::StayInMemory() {}
const Saves::Value* Saves::Find(std::string_view, std::string_view) { return nullptr; }
void Saves::Write(std::string_view, std::string_view, Value) { NotBuilt("Saves::Write"); }

} // namespace engine
