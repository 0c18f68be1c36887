#pragma once

#include <deque>
#include <future>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resource/ResourceLoader.h"

namespace engine {

// All loaded files, with who needs them. The inside of Resources.
class ResourceStore {
public:
    struct File {
        enum class State { Waiting, InWork, Ready, Damaged };

        ResourceFile file;
        const ResourceLoader* loader = nullptr;
        std::future<std::shared_ptr<void>> data; // while the worker decodes it
        State state = State::Waiting;
        std::vector<std::unique_ptr<Asset>> assets; // none when damaged
        std::vector<std::shared_ptr<File>> uses;    // files that this one refers to
        int users = 0;                              // files, rooms and background loads
        bool kept = false;                          // code asked for it
    };
    using FilePtr = std::shared_ptr<File>;
    struct Found {
        FilePtr file; // null when there is nothing
        std::vector<Ref<Asset>> assets;
    };

    static ResourceStore& Current(); // one a run
    ResourceStore() = default;
    ~ResourceStore();

    // Notes who asked: the file being read, or else code, for which it stays loaded.
    std::vector<Ref<Asset>> Get(std::string_view path, const TypeInfo& type);
    Found Find(std::string_view path, const TypeInfo& type);        // notes nothing
    Ref<Asset> Borrow(std::string_view path, const TypeInfo& type); // for as long as it is referred to
    FilePtr Prepare(std::string_view path,
                    const TypeInfo& type); // decodes in the background; null when missing
    void Release(const FilePtr& file);     // one user less
    // What this file refers to has one user less, too: soon, as somebody may still show it.
    void ReleaseUses(const FilePtr& file);
    void DropOne();                     // of those; once a frame, as pictures are slow to free
    void Unload(std::string_view path); // what still has users stays

    // While it lives, assets are asked for by this file; by nobody, if null: then they are held already.
    class Asking {
    public:
        explicit Asking(FilePtr file);
        ~Asking();
        Asking(const Asking&) = delete;

    private:
        std::pair<bool, FilePtr> m_Before;
    };

private:
    FilePtr Open(std::string_view path, const ResourceLoader& loader);
    void Finish(const FilePtr& file);
    void Make(File& file);
    void DropUnused(const FilePtr& file);

    std::map<std::pair<std::string, const ResourceLoader*>, FilePtr> m_Files;
    std::deque<FilePtr> m_Leaving;     // of each, one user has gone
    std::pair<bool, FilePtr> m_Asking; // true: instead of code
};

} // namespace engine
