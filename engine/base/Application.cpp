/*
 * Holds the program's settings and works out its folders and the player's languages. Most setters
 * only store a value in the one shared state, which has no lock; the quit flag stands apart as an
 * atomic. Reset puts everything but the program's name back to its defaults. The folder functions
 * build on one another by plain joining, so each folder has to end with a separator or be empty.
 */
#include "engine/base/Application.h"

#include <SDL.h>
#include <pwd.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <sstream>

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace engine {

namespace {

struct ApplicationState {
    int frameRate = 60;
    bool vsync = true;
    bool inBackground = false;
    int width = 1280, height = 720;
    bool fullScreen = false;
    bool keepsSize = false;
    std::string saveFolder;
};
ApplicationState state;
std::atomic<bool> isQuitting = false; // other threads ask too
std::string programName = "engine";   // the same in all runs

std::string MakeFolder(const std::string& path) {
    std::error_code error;
    std::filesystem::create_directories(path, error);
    // A folder that already exists gives no error, though create_directories then returns false;
    // hence the test of the error alone.
    if (!error) return path;
    Log::Once(LogKind::Error, "The folder " + path + " cannot be made: " + error.message());
    return "";
}

// SDL can build the path from HOME, so a missing HOME is first filled in from the system's user
// entry.
std::string PlayersFolder() {
    // A kiosk or a service may start programs without it.
    const passwd* player = SDL_getenv("HOME") ? nullptr : getpwuid(getuid());
    if (player) SDL_setenv("HOME", player->pw_dir, 1);
    // Gives null on failure, which becomes the empty string here; otherwise the path ends with a
    // separator.
    char* path = SDL_GetPrefPath("", programName.c_str()); // makes the folder
    const std::string folder = path ? path : "";
    SDL_free(path);
    return folder;
}

} // namespace

const std::string& Application::Name() { return programName; }
void Application::SetName(std::string name) { programName = std::move(name); }

void Application::Quit() { isQuitting = true; }
bool Application::IsQuitting() { return isQuitting; }
void Application::Reset() {
    // Also drops KeepSize and the chosen save folder, which hold for one run.
    state = {};
    isQuitting = false;
}

int Application::FrameRate() { return state.frameRate; }
// A negative rate becomes 0, which means no limit.
void Application::SetFrameRate(int framesPerSecond) { state.frameRate = std::max(framesPerSecond, 0); }
bool Application::VSync() { return state.vsync; }
void Application::SetVSync(bool wait) { state.vsync = wait; }
bool Application::RunsInBackground() { return state.inBackground; }
void Application::SetRunsInBackground(bool goesOn) { state.inBackground = goesOn; }

int Application::Width() { return state.width; }
int Application::Height() { return state.height; }
bool Application::FullScreen() { return state.fullScreen; }
void Application::SetSize(int width, int height, bool fullScreen) {
    if (width < 1 || height < 1)
        throw Error("the drawing target cannot be " + std::to_string(width) + " x " + std::to_string(height));
    state.fullScreen = fullScreen;
    // Stands after the check and the full screen flag: with a kept size, bad sizes still throw and
    // full screen still changes.
    if (state.keepsSize) return;
    state.width = width;
    state.height = height;
}

void Application::KeepSize() { state.keepsSize = true; }

std::string Application::RootFolder() {
    // Searched once, at the first call; a later change of the working folder does not repeat the
    // search.
    static const std::string folder = [] {
        char* path = SDL_GetBasePath(); // where the program lies
        const std::string program = path ? path : "";
        SDL_free(path);
        // The parent comes last, for a program in a subfolder: "/game/bin/" leads to
        // "/game/bin/../content".
        for (const std::string& place : {std::string(), program, program + "../"})
            if (std::filesystem::is_directory(place + "content")) return place;
        return std::string();
    }();
    return folder;
}

std::string Application::ContentFolder() { return RootFolder() + "content/"; }

std::string Application::SaveFolder() {
    return state.saveFolder.empty() ? PlayersFolder() : state.saveFolder;
}
void Application::SetSaveFolder(std::string folder) {
    // The slash is added because callers append file names directly.
    state.saveFolder = folder.ends_with('/') ? std::move(folder) : folder + '/';
}

std::string Application::CacheFolder() {
    // Takes the player's folder even when SetSaveFolder chose another for the saves.
    const std::string folder = PlayersFolder();
    // Without the test, an empty folder would put "Cache/" into the working folder.
    return folder.empty() ? "" : MakeFolder(folder + "Cache/");
}

// The first of these variables that is set holds: "de:en_GB.UTF-8".
static std::vector<std::string> LanguagesOfEnvironment() {
    std::vector<std::string> languages;
    for (const char* variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = SDL_getenv(variable);
        std::istringstream list(value ? value : "");
        for (std::string locale; std::getline(list, locale, ':');) {
            std::ranges::replace(locale, '_', '-');
            // Cuts off encoding and variant: "en_GB.UTF-8" gives "en-GB", and "sr_RS@latin" gives
            // "sr-RS".
            if (!locale.empty()) languages.push_back(locale.substr(0, locale.find_first_of(".@")));
        }
        // Variables are not mixed: the first that yields a language hides the rest.
        if (!languages.empty()) break;
    }
    return languages;
}

std::vector<std::string> Application::Languages() {
    std::vector<std::string> languages = LanguagesOfEnvironment();
    // SDL is asked only when the environment names no language.
    if (!languages.empty()) return languages;
    SDL_Locale* found = SDL_GetPreferredLocales();
    // SDL ends its list with an entry whose language is null; the country may be null in any
    // entry.
    for (const SDL_Locale* locale = found; locale && locale->language; ++locale)
        languages.push_back(std::string(locale->language) +
                            (locale->country ? std::string("-") + locale->country : ""));
    SDL_free(found);
    return languages;
}

} // namespace engine
