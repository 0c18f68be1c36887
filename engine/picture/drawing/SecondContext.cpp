#include "engine/picture/drawing/SecondContext.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <mutex>
#include <utility>

namespace engine::gpu {

namespace {

struct SecondContext {
    std::mutex inUse;
    SDL_Window* window = nullptr; // never shown: a window can be drawn into by one thread alone
    SDL_GLContext context = nullptr;
};
SecondContext second; // written by the main thread alone

} // namespace

void OpenSecondContext() {
    const std::lock_guard lock(second.inUse);
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    const SDL_GLContext first = SDL_GL_GetCurrentContext();
    SDL_GL_SetAttribute(SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
    second.window = SDL_CreateWindow("", 0, 0, 1, 1, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    second.context = second.window ? SDL_GL_CreateContext(second.window) : nullptr;
    SDL_GL_MakeCurrent(window, first);
}

void CloseSecondContext() {
    const std::lock_guard lock(second.inUse);
    if (second.context) SDL_GL_DeleteContext(std::exchange(second.context, nullptr));
    if (second.window) SDL_DestroyWindow(std::exchange(second.window, nullptr));
}

bool HasSecondContext() { return second.context; }

TextureId MakeTextureAside(int width, int height) {
    const std::lock_guard lock(second.inUse);
    if (!HasSecondContext() || SDL_GL_MakeCurrent(second.window, second.context)) return 0;
    const TextureId texture = MakeTexture(width, height, nullptr, true);
    glBindTexture(GL_TEXTURE_2D, 0); // or this context would keep it alive
    glFinish();
    SDL_GL_MakeCurrent(second.window, nullptr);
    SDL_TLSCleanup(); // of the worker, which SDL does not know: nobody else would free it
    return texture;
}

} // namespace engine::gpu
