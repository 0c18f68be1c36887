#pragma once

namespace engine::physics {

void Step(); // called by the frame. Simulates one step and delivers triggers and contacts.

} // namespace engine::physics
