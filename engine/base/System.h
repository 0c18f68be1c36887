#pragma once

#include <string>
#include <typeinfo>
#include <vector>

// What only the operating system can do or tell.
namespace engine {

// Shows a folder or a file with the program that the desktop has for it, and returns when that is started.
// The path is one argument and meets no shell. Throws Error.
void OpenOnDesktop(const std::string& path);

// The functions that led to the caller, the caller first: "game::Elevator::GoUp". Those that were inlined or
// are local to a file are missing.
std::vector<std::string> CallPath();
std::string FullName(const std::type_info& type); // with namespaces

} // namespace engine
