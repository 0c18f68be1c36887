/*
 * Turns posted events into voices and keeps them going. Post lets the event stop, pause or resume
 * other voices, then picks a recording and adds a voice; Update advances the voices, has the
 * loudest heard through the mixer and reports those that are over. Parameters act on gain and
 * pitch at each Update, while SetState swaps the recordings of voices that already play.
 * Recordings are kept by path, so that voices share them.
 */
#include "engine/sound/Player.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Transform.h"
#include "engine/resource/ResourceFile.h"
#include "engine/run/Clock.h"
#include "engine/run/Run.h"
#include "engine/sound/SoundListener.h"

namespace engine::sound {

constexpr size_t kHeard = 32; // the loudest voices; the others go on silently

static void Complain(const std::string& text) { Log::Once(LogKind::Warning, "sound: " + text); }

static Project Load() {
    std::vector<Project::Source> sources;
    for (const std::string& path : ResourceFile::List("SoundEvents", ".json"))
        sources.push_back({path + ".json", ResourceFile::Find(path, {".json"})->Read()});
    std::vector<std::string> errors;
    Project project(sources, errors);
    for (const std::string& error : errors) Log::Error(error);
    return project;
}

Player::Player() : m_Project(Load()), m_Parameters(m_Project.Defaults()) {}

Player& Player::Current() {
    static std::unique_ptr<Player> player;
    if (!player) {
        player.reset(new Player);
        // The mixer outlives the player, so its tracks need clearing too. The next call of Current
        // loads the project anew.
        AtRunEnd([] {
            Output().Clear();
            player.reset();
        });
    }
    return *player;
}

Mixer& Player::Output() {
    // Never deleted, so the sound card's thread can call Mix even while the program's statics are
    // destroyed.
    static Mixer& mixer = *new Mixer;
    return mixer;
}

// Starting

PlayingId Player::Post(const Ref<SceneObject>& object, std::string_view name,
                       Callback<void(PlayingId)> onEnd) {
    if (!object) return 0;
    const Project::Match match = m_Project.FindEvent(name);
    if (!match.event)
        return Complain("there is no event " + std::string(name) + ", for " + object->Path()), 0;
    // Before the new voice is added, so that an event which stops its own name ends the earlier
    // voices and not this one.
    Control(*match.event);
    if (!match.event->Plays()) return 0;
    const std::string file = Choose(match);
    const std::shared_ptr<Recording> recording = Find(file);
    // An empty file name still makes a voice, one without a recording; a file that failed to load
    // makes none. HasRoom is asked last, as it may stop another voice.
    if ((!recording && !file.empty()) || !HasRoom(*match.event, name)) return 0;

    const auto isSame = [&](const Voice& other) { return other.Plays(recording) && other.IsStarting(); };
    const auto others = size_t(recording && match.event->loop ? std::ranges::count_if(m_Voices, isSame) : 0);
    Voice& voice = m_Voices.emplace_back(*match.event, std::string(name), object, recording);
    voice.Shift(others);
    voice.id = ++m_LastId;
    voice.onEnd = std::move(onEnd);
    return voice.id;
}

std::string Player::Choose(const Project::Match& match) {
    const Choice& play = match.event->play;
    if (!play.stateGroup.empty()) return m_States[play.stateGroup];
    size_t choice = 0;
    if (const size_t count = play.files.size(); count > 1) {
        const auto last = m_LastChoices.find(match.event);
        // With 3 files and file 1 played last, the draw is 0 or 1, and 1 is moved up to 2: so 0 or
        // 2 plays.
        choice = m_Random() % (last == m_LastChoices.end() ? count : count - 1);
        if (last != m_LastChoices.end() && choice >= last->second) ++choice; // never the same twice running
        m_LastChoices[match.event] = choice;
    }
    std::string file = play.files[choice];
    if (const size_t star = file.find('*'); star != file.npos) file.replace(star, 1, match.rest);
    return file;
}

std::shared_ptr<Recording> Player::Find(const std::string& path) {
    if (path.empty()) return nullptr;
    // A file that fails stays in the map as null, so it is not tried again at each Post.
    const auto [entry, isNew] = m_Recordings.try_emplace(path);
    if (isNew) {
        try {
            entry->second = std::make_shared<Recording>(path);
        } catch (const Error& error) {
            Complain(error.what());
        }
    }
    return entry->second;
}

bool Player::HasRoom(const Event& event, std::string_view name) {
    if (event.max == 0) return true;
    const auto counts = [&](const Voice& voice) { return !voice.IsStopping() && voice.Name() == name; };
    if (std::ranges::count_if(m_Voices, counts) < event.max) return true;
    if (event.full == Full::Refuse) return false;
    // New voices join at the back, so the first match is usually the oldest. Once stopping, it no
    // longer counts towards the maximum.
    std::ranges::find_if(m_Voices, counts)->Stop();
    return true;
}

// Changing what plays

bool Player::IsPlaying(std::string_view name) const {
    return std::ranges::any_of(m_Voices, [&](const Voice& voice) {
        return voice.Name() == name && !voice.IsStopping() && !voice.IsOver();
    });
}

void Player::Control(const Event& event) {
    for (Voice& voice : m_Voices) {
        if (IsMeant(voice, event.stop)) voice.Stop();
        if (IsMeant(voice, event.pause)) voice.Pause(event.pause);
        if (IsMeant(voice, event.resume)) voice.Resume(event.resume);
    }
}

bool Player::IsMeant(const Voice& voice, const Names& eventsAndBuses) const {
    const auto names = [&](const std::string& name) {
        return std::ranges::find(eventsAndBuses, name) != eventsAndBuses.end();
    };
    if (names(voice.Name()) || names(voice.What().name)) return true;
    // Naming an outer bus means the voices of the buses inside it too. The walk needs each named
    // bus to be in the project.
    for (const std::string* bus = &voice.What().bus; !bus->empty(); bus = &m_Project.FindBus(*bus)->in)
        if (names(*bus)) return true;
    return false;
}

void Player::Stop(const std::function<bool(const Voice&)>& which) {
    for (Voice& voice : m_Voices)
        if (which(voice)) voice.Stop();
}

void Player::StopNow(const Ref<SceneObject>& object, std::string_view name) {
    for (Voice& voice : m_Voices)
        if (voice.Name() == name && voice.IsOn(object)) voice.StopNow();
}

void Player::SetParameter(std::string_view name, float value) {
    // Infinity or NaN could spread through the products that make gain and pitch.
    if (!std::isfinite(value)) throw Error("sound parameter " + std::string(name) + ": not finite");
    const auto parameter = m_Parameters.find(name);
    if (parameter == m_Parameters.end()) return Complain("there is no parameter " + std::string(name));
    parameter->second = value;
}

void Player::SetState(std::string_view group, std::string_view state) {
    const std::string* file = m_Project.FindState(group, state);
    if (!file) return Complain("there is no state " + std::string(group) + "." + std::string(state));
    const std::shared_ptr<Recording> recording = Find(*file);
    // Returns before m_States changes, so a file that can't be loaded leaves the old state in
    // place.
    if (!recording && !file->empty()) return;
    // Two states with the same file count as no change, and what plays goes on.
    if (std::exchange(m_States[std::string(group)], *file) == *file) return;
    // Collected apart, as adding to m_Voices would break the loop over it.
    std::vector<Voice> rests;
    for (Voice& voice : m_Voices)
        if (voice.What().play.stateGroup == group && !voice.IsStopping())
            rests.push_back(voice.Replace(recording));
    std::ranges::move(rests, std::back_inserter(m_Voices));
}

// Going on

void Player::Update() {
    const std::vector<Vector2> ears = SoundListener::Places();
    if (!ears.empty()) m_Ears = ears;
    for (Voice& voice : m_Voices)
        voice.Advance(Clock::RealFrameTime(), voice.What().pitch.Product(m_Parameters));
    Output(Output());
    ReportEnds();
}

float Player::Gain(const Event& event) const {
    float gain = event.gain.Product(m_Parameters);
    // Gains multiply up the buses: 0.5 for the event, 0.8 for its bus and 0.5 for the outer one
    // make 0.2.
    for (const Bus* bus = m_Project.FindBus(event.bus); bus; bus = m_Project.FindBus(bus->in))
        gain *= bus->gain.Product(m_Parameters);
    return gain;
}

void Player::Output(Mixer& mixer) {
    mixer.Sweep();
    std::vector<std::pair<float, Voice*>> order;
    for (Voice& voice : m_Voices) order.emplace_back(voice.Hear(m_Ears, Gain(voice.What())), &voice);
    // Stable, so that equally loud voices keep their order and don't take turns at being heard
    // around the limit.
    std::ranges::stable_sort(order, std::greater(), &std::pair<float, Voice*>::first);
    for (size_t i = 0; i < order.size(); ++i)
        order[i].second->Output(mixer, i < kHeard && order[i].first > 0);
}

void Player::ReportEnds() {
    // The voices that are over leave m_Voices before their callbacks run: onEnd may post a new
    // sound, which would move the elements under a loop over it.
    const auto over = std::ranges::stable_partition(m_Voices, [](const Voice& v) { return !v.IsOver(); });
    const std::vector<Voice> ended(std::make_move_iterator(over.begin()),
                                   std::make_move_iterator(over.end()));
    if (ended.empty()) return;
    m_Voices.erase(over.begin(), over.end());
    // A count of 1 means that only this map still holds the piece. Find loads it again when it is
    // needed.
    std::erase_if(m_Recordings, [](const auto& entry) { // long pieces take much memory
        return entry.second && entry.second->IsLong() && entry.second.use_count() == 1;
    });
    for (const Voice& voice : ended) {
        try {
            voice.onEnd(voice.id);
        } catch (const std::exception& error) {
            Log::Error("the end of " + voice.Name() + ": " + error.what());
        }
    }
}

} // namespace engine::sound
