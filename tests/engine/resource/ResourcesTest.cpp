/*
 * Loads content files through Resources and checks object identity, type filtering, error texts
 * and lifetime. Recipe is an asset whose fields are filled from a file and whose static count
 * shows how many objects exist. A Run wraps each case, so that EndRun clears what was loaded
 * before the next one begins. Errors gathers log text, so a case can demand either silence or a
 * certain message.
 */
#include "engine/resource/Resources.h"

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/loop/Frame.h"
#include "engine/resource/Template.h"
#include "engine/resource/TextAsset.h"
#include "engine/type/Fields.h"

using namespace engine;

namespace {

class Recipe : public Asset {
    ASSET(Recipe, Asset)
public:
    Recipe() { ++count; }
    ~Recipe() override { --count; }
    static inline int count = 0;
    int m_Eggs = 0;
    Ref<Recipe> m_Sauce;
};
ASSET_FIELDS(Recipe) {
    FIELD(m_Eggs, "Eggs");
    FIELD(m_Sauce, "Sauce");
}

// Collects what is logged while it lives.
struct Errors {
    std::string text;
    // The callback holds this, so an Errors must stay where it was made, and text stands before id
    // so that it exists when entries begin to arrive.
    uint64_t id = Log::Subscribe([this](const LogEntry& entry) { text += entry.text + "\n"; });
    ~Errors() { Log::Unsubscribe(id); }
};

struct Run { // each case starts with nothing loaded
    Run() { Resources::SetExactLoads(true); }
    ~Run() { EndRun(); }
    void Frame() { Frame::Run(0.02); }
};

} // namespace

TEST_CASE("a path gives the same object each time, of the type that is asked for, and quietly nothing else") {
    Run run;
    Errors errors;
    const Ref<Recipe> cake = Resources::Load<Recipe>("Recipes/Cake");
    REQUIRE(cake);
    CHECK(cake->m_Eggs == 4);
    CHECK(cake->m_Sauce->m_Sauce == cake); // files may refer to each other
    CHECK(Resources::Load<Recipe>("Recipes/Cake") == cake);
    CHECK(Resources::Load<Asset>("Recipes/Cake") == cake);
    // A wrong type gives null and logs nothing, as the unknown name below does.
    CHECK(!Resources::Load<Template>("Recipes/Cake"));
    CHECK(!Resources::Load<Recipe>("Recipes/Pie"));
    CHECK(Resources::Load<TextAsset>("Recipes/Shopping")->Text() == "{ \"dataList\": [] }\n");
    CHECK(errors.text == "");
    Resources::Unload("Recipes/Cake");
    CHECK(cake); // its sauce still needs it
}

TEST_CASE("paths out of the content folder, damaged files and endless templates are errors") {
    Run run;
    const std::pair<const char*, const char*> cases[] = {
        {"../game/Game", "leads out of the content folder"},
        {"/etc/passwd", "leads out of the content folder"},
        {"Recipes/Burnt", "Burnt.json: Recipe.Eggs: wants a whole number, not a text"},
        {"Templates/Endless", "the template \"Templates/Endless\" stands inside itself"},
    };
    for (const auto& [path, message] : cases) {
        CAPTURE(path);
        Errors errors;
        CHECK(!Resources::Load<Asset>(path));
        CHECK_MESSAGE(errors.text.find(message) != std::string::npos, errors.text);
    }
}

TEST_CASE("a borrowed asset goes once nobody refers to it, unless somebody else asked for it too") {
    for (const bool isAskedFor : {false, true}) {
        Run run;
        Ref<Recipe> soup = Resources::Borrow<Recipe>("Recipes/Soup");
        CHECK(Resources::Borrow<Recipe>("Recipes/Soup") == soup);
        // The result is dropped, since the request itself is what keeps the soup loaded after the
        // last Ref is gone.
        if (isAskedFor) Resources::Load<Recipe>("Recipes/Soup");
        for (int frame = 0; frame < 5; ++frame) run.Frame();
        CHECK(soup->m_Eggs == 1);
        soup = nullptr;
        for (int frame = 0; frame < 5; ++frame) run.Frame();
        // The destructor lowers count, so 0 proves that the borrowed object was deleted, while 1
        // shows that Load outweighs Borrow.
        CHECK(Recipe::count == (isAskedFor ? 1 : 0));
    }
}

TEST_CASE("a background load is done in the next frame, and the last release unloads") {
    Run run;
    int calls = 0;
    auto first = Resources::LoadAsync<Template>("Templates/House", [&](Ref<Template> house) {
        CHECK(house);
        ++calls;
    });
    auto second = Resources::LoadAsync<Template>("Templates/House");
    auto missing = Resources::LoadAsync<Template>("Templates/Nowhere", [&](Ref<Template> nothing) {
        CHECK(!nothing);
        ++calls;
    });
    CHECK(!first.IsDone());
    CHECK(first.Progress() < 1);
    CHECK(calls == 0);
    run.Frame();
    // One call comes from first and one from missing, whose callback gets null; second was given
    // no callback.
    CHECK(calls == 2);
    CHECK(missing.IsDone());
    CHECK(first.Progress() == 1);
    const Ref<Template> house = first.Get();
    CHECK(second.Get() == house);

    // Both handles hold the template. The Ref does not: house turns null as soon as second lets go
    // as well.
    first.Release();
    first.Release(); // counts once
    CHECK(house);
    second.Release();
    CHECK(!house);

    auto third = Resources::LoadAsync<Template>("Templates/House");
    run.Frame();
    const Ref<Template> kept = Resources::Load<Template>("Templates/House");
    third.Release();
    CHECK(kept);
    // The plain Load is a request of its own that outlasts the last handle, so it takes Unload to
    // end it.
    Resources::Unload("Templates/House");
    CHECK(!kept);
}
