#pragma once

namespace engine {

int PlayingTweenCount(); // of the whole run; for finding those that somebody left behind

} // namespace engine
