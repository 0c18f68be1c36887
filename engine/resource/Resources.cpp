/*
 * Passes requests for assets on to the run's ResourceStore, and turns the errors it throws into
 * log entries and empty results. Immediate requests are answered within the call. A background
 * load is prepared first, looked up again once its data is ready, and reported after the
 * preparations under way. Its state is shared by the handles and the waiting steps, so it lasts as
 * long as one of them needs it.
 */
#include "engine/resource/Resources.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/resource/Later.h"
#include "engine/resource/ResourceStore.h"
#include "engine/resource/Worker.h"

namespace engine {

struct Loading::State {
    ResourceStore::FilePtr file; // held; null when there is none, and after Release
    Ref<Asset> asset;
    bool done = false;
    bool released = false;
};

bool Loading::IsDone() const { return !m_State || m_State->done; }

float Loading::Progress() const {
    if (IsDone()) return 1;
    const auto& file = m_State->file;
    return file && file->data.valid() && !IsReady(file->data) ? 0 : 0.5f; // read and decoded: half the way
}

Ref<Asset> Loading::Loaded() const { return m_State && m_State->done ? m_State->asset : nullptr; }

void Loading::Release() {
    if (!m_State) return;
    m_State->released = true;
    // Before the load is done only the flag is set, and Start gives the user back after the
    // callback. Clearing the file keeps a second Release from counting down twice.
    if (m_State->done && m_State->file)
        ResourceStore::Current().Release(std::exchange(m_State->file, nullptr));
}

// Paths come from tables and code: a bad one is an error in the log, not in the caller's flow.
template <class F>
static auto Refuse(const F& action) -> decltype(action()) {
    try {
        return action();
    } catch (const Error& error) {
        Log::Error(error.what());
        return {};
    }
}

std::vector<Ref<Asset>> Resources::Find(std::string_view path, const TypeInfo& type) {
    return Refuse([&] { return ResourceStore::Current().Get(path, type); });
}

Ref<Asset> Resources::FindToBorrow(std::string_view path, const TypeInfo& type) {
    return Refuse([&] { return ResourceStore::Current().Borrow(path, type); });
}

std::shared_ptr<Loading::State> Resources::Start(std::string_view path, const TypeInfo& type,
                                                 std::function<void(const Ref<Asset>&)> done) {
    ResourceStore& store = ResourceStore::Current();
    const auto state = std::make_shared<Loading::State>();
    // A refused path leaves null here, which counts as ready, so the callback still comes later,
    // with an empty asset.
    state->file = Refuse([&] { return store.Prepare(path, type); });
    const auto isReady = [state] {
        return !state->file || !state->file->data.valid() || IsReady(state->file->data);
    };
    FinishLater(isReady, [=, &store, &type, path = std::string(path)] {
        const ResourceStore::FilePtr prepared = std::exchange(state->file, nullptr);
        if (prepared) {
            auto [file, assets] = store.Find(path, type);
            if (file) {
                // Find notes nobody, so the load counts itself as a user; Release takes that one
                // back.
                ++file->users;
                state->file = file;
                state->asset = assets.front();
            }
        }
        AfterPreparations([=, &store] {
            state->done = true;
            done(state->asset);
            // Comes after the callback, which still gets the asset; if the callback released it
            // itself, the file is already null.
            if (state->released && state->file) store.Release(std::exchange(state->file, nullptr));
        });
    });
    return state;
}

void Resources::Unload(std::string_view path) { ResourceStore::Current().Unload(path); }
void Resources::AddRoot(std::string folder) { ResourceFile::AddRoot(std::move(folder)); }
void Resources::SetExactLoads(bool exact) { engine::SetExactLoads(exact); }

} // namespace engine
