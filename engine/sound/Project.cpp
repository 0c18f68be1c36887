/*
 * Turns the JSON text of the sound content into one set of parameters, buses, states and events,
 * and answers lookups in it. Each source is parsed into a File that collects its own errors. The
 * constructor then merges the files, checks each against the merged result and drops those with
 * errors, until a pass drops none. What the tables hold after that refers only to things that
 * exist. Product() and the lookups rely on this and do not check again.
 */
#include "engine/sound/Project.h"

#include <algorithm>
#include <set>

#include "engine/base/Error.h"
#include "engine/base/Maths.h"
#include "engine/type/Fields.h"

ENUM_NAMES(engine::sound::Full, 0, 1);

namespace engine {

template <>
struct FieldKind<sound::Names> : ClosedKind<sound::Names> {
    static std::string Name() { return "a text or a list of texts"; }
    // A single text becomes a list of one, so the rest of the code handles lists only.
    static void Read(sound::Names& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() == Content::Kind::Text) return void(field = {{content.AsText()}});
        FieldKind<std::vector<std::string>>::Read(field, content, reader);
    }
};

template <>
struct FieldKind<sound::Factors> : ClosedKind<sound::Factors> {
    using Base = std::map<std::string, std::vector<std::pair<float, float>>>;
    static std::string Name() { return "{ \"Parameter\": [[value, factor], ...] }"; }
    // Reads through the plain map type, as reading Factors itself would come back here. Product()
    // relies on both steps after that: its search needs points in rising order of value, and it
    // takes the first or last point of a line, so none may be empty.
    static void Read(sound::Factors& field, const Content& content, ContentReader& reader) {
        FieldKind<Base>::Read(field, content, reader);
        for (auto& [parameter, line] : field) {
            if (line.empty()) reader.Error(parameter + " needs at least one [value, factor]");
            std::ranges::sort(line);
        }
    }
};

template <>
struct FieldKind<sound::Choice> : ClosedKind<sound::Choice> {
    static std::string Name() { return "a file, a list of files or { \"State\": group }"; }
    // A text or a list goes into "files". An object must have "State" with a text that is not
    // empty as its only member, so a misspelt or additional key is reported instead of ignored.
    static void Read(sound::Choice& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() != Content::Kind::Object)
            return FieldKind<sound::Names>::Read(field.files, content, reader);
        field.stateGroup = content["State"].AsText();
        if (field.stateGroup.empty() || content.Members().size() != 1)
            detail::WrongKind(Name(), content, reader);
    }
};

} // namespace engine

namespace engine::sound {

namespace {

// The top level of one file, before merging. A section that several files have is joined in
// Merge().
struct Sections {
    RECORD(Sections)
    std::map<std::string, float> parameters;
    std::map<std::string, Bus> buses;
    std::map<std::string, std::map<std::string, std::string>> states;
    std::map<std::string, Event> events;
};

RECORD_FIELDS(Sections) {
    FIELD(parameters, "Parameters");
    FIELD(buses, "Buses");
    FIELD(states, "States");
    FIELD(events, "Events");
}

} // namespace

RECORD_FIELDS(Bus) {
    FIELD(in, "In");
    FIELD(gain, "Gain");
}

RECORD_FIELDS(Event) {
    FIELD(play, "Play");
    FIELD(loop, "Loop");
    FIELD(bus, "Bus");
    FIELD(gain, "Gain");
    FIELD(pitch, "Pitch");
    FIELD(near, "Near");
    FIELD(far, "Far");
    FIELD(fadeIn, "FadeIn");
    FIELD(fadeOut, "FadeOut");
    FIELD(max, "Max");
    FIELD(full, "Full");
    FIELD(stop, "Stop");
    FIELD(pause, "Pause");
    FIELD(resume, "Resume");
}

// Multiplies one factor for each parameter; without any the result is 1. With [[0, 0], [100, 1]] a
// value of 25 lies a quarter of the way and gives 0.25. Outside the line the nearest end holds: -5
// gives 0 and 130 gives 1.
float Factors::Product(const ByName<float>& parameters) const {
    float product = 1;
    for (const auto& [parameter, line] : *this) {
        // The map must have every parameter named here, as the result of find() is used unchecked.
        // CheckFactors() makes sure of it for the project's own parameters.
        const float value = parameters.find(parameter)->second;
        // The first point beyond the value, so from <= value < to below and the two never
        // coincide. Two points at the same value make a step: exactly there the later one counts.
        const auto next = std::ranges::upper_bound(line, value, {}, &std::pair<float, float>::first);
        if (next == line.begin() || next == line.end()) {
            product *= next == line.begin() ? line.front().second : line.back().second;
            continue;
        }
        const auto& [from, low] = next[-1];
        const auto& [to, high] = *next;
        product *= Lerp(low, high, InverseLerp(from, to, value));
    }
    return product;
}

// One source while the project is built: it is the reader for its own content, so whatever goes
// wrong is kept with the file it belongs to.
struct Project::File : ContentReader {
    explicit File(const Source& source) : ContentReader(source.path), path(source.path) {
        try {
            FieldKind<Sections>::Read(sections, Content::Parse(source.text, path), *this);
        } catch (const engine::Error& error) {
            // Text that cannot be parsed becomes an error of this file, so the other files still
            // load.
            ContentReader::Error(error.what());
        }
        // The section is part of the name, so a bus and an event may share theirs. States count
        // one by one with their group, so several files can add to the same group.
        for (const auto& [name, value] : sections.parameters) names.insert("Parameters." + name);
        for (const auto& [name, bus] : sections.buses) names.insert("Buses." + name);
        for (const auto& [name, event] : sections.events) names.insert("Events." + name);
        for (const auto& [group, states] : sections.states)
            for (const auto& [state, file] : states) names.insert("States." + group + "." + state);
    }

    std::string path;
    Sections sections;
    std::set<std::string> names; // all that it defines
};

Project::~Project() = default;

Project::Project(const std::vector<Source>& sources, std::vector<std::string>& errors) {
    std::vector<std::unique_ptr<File>> files;
    for (const Source& source : sources) {
        auto file = std::make_unique<File>(source);
        // Only the later of two files gets the error and drops out, so the order of the sources
        // matters.
        for (const auto& other : files)
            for (const std::string& name : file->names)
                if (other->names.contains(name)) file->Error(name + " is defined in " + other->path + " too");
        files.push_back(std::move(file));
    }
    // Without a file that is left out, others may lack what they refer to: look again.
    for (bool changed = true; changed;) {
        // If A defines a bus that B uses and A fails its check, B still passes in that round and
        // fails in the next, when the bus is gone. Each repetition has dropped at least one file,
        // so this ends, and the last merge has only files that passed.
        Merge(files);
        for (const auto& file : files)
            if (file->Errors().empty()) Check(*file);
        changed = std::erase_if(files, [&](const auto& file) {
            errors.insert(errors.end(), file->Errors().begin(), file->Errors().end());
            return !file->Errors().empty();
        });
    }
}

// Starts from nothing, as it runs again after files were dropped. insert() would keep the first of
// two equal names, but files with such clashes have errors and are skipped.
void Project::Merge(const std::vector<std::unique_ptr<File>>& files) {
    m_Parameters.clear(), m_Buses.clear(), m_States.clear(), m_Events.clear();
    for (const auto& file : files) {
        if (!file->Errors().empty()) continue;
        const Sections& sections = file->sections;
        m_Parameters.insert(sections.parameters.begin(), sections.parameters.end());
        m_Buses.insert(sections.buses.begin(), sections.buses.end());
        m_Events.insert(sections.events.begin(), sections.events.end());
        for (const auto& [group, states] : sections.states)
            m_States[group].insert(states.begin(), states.end());
    }
    // FindEvent() compares patterns by the length of this name, so it must equal the key.
    for (auto& [name, event] : m_Events) event.name = name;
}

void Project::Check(File& file) const {
    for (const auto& [name, bus] : file.sections.buses) {
        ContentReader::Place place(file, "Buses." + name);
        CheckFactors(bus.gain, file);
        const Bus* next = &bus;
        // Follows the bus towards the ears. A way without a circle takes at most as many steps as
        // there are buses. If two buses lead into each other, the third step exceeds 2 and stops a
        // walk that would not end. A missing bus ends it too, as "next" becomes null.
        for (size_t steps = 0; next && !next->in.empty(); next = FindBus(next->in)) {
            if (!FindBus(next->in)) file.Error("there is no bus \"" + next->in + "\"");
            if (++steps > m_Buses.size()) return file.Error("the bus leads into itself");
        }
    }
    for (const auto& [name, event] : file.sections.events) {
        ContentReader::Place place(file, "Events." + name);
        CheckEvent(event, file);
    }
}

void Project::CheckFactors(const Factors& factors, File& file) const {
    for (const auto& [parameter, line] : factors)
        if (!m_Parameters.contains(parameter)) file.Error("there is no parameter \"" + parameter + "\"");
}

void Project::CheckEvent(const Event& event, File& file) const {
    CheckFactors(event.gain, file);
    CheckFactors(event.pitch, file);
    if (!event.bus.empty() && !FindBus(event.bus)) file.Error("there is no bus \"" + event.bus + "\"");
    if (!event.play.stateGroup.empty() && !m_States.contains(event.play.stateGroup))
        file.Error("there are no states \"" + event.play.stateGroup + "\"");
    // Far 0 means that the event has no place, so Near is not compared with it.
    if (event.far != 0 && event.far <= event.near) file.Error("Far must be more than Near");
    if (event.near < 0 || event.fadeIn < 0 || event.fadeOut < 0 || event.max < 0)
        file.Error("Near, FadeIn, FadeOut and Max cannot be negative");
    // Targets are looked up like posted names, so "Play_event_Door" is accepted where only
    // "Play_event_*" is defined, and so is the pattern itself.
    for (const Names* targets : {&event.stop, &event.pause, &event.resume})
        for (const std::string& target : *targets)
            if (!FindBus(target) && !FindEvent(target).event)
                file.Error("there is no event or bus \"" + target + "\"");
}

const Bus* Project::FindBus(std::string_view name) const {
    const auto found = m_Buses.find(name);
    return found == m_Buses.end() ? nullptr : &found->second;
}

const std::string* Project::FindState(std::string_view group, std::string_view state) const {
    const auto states = m_States.find(group);
    if (states == m_States.end()) return nullptr;
    const auto found = states->second.find(state);
    return found == states->second.end() ? nullptr : &found->second;
}

// For "Play_event_Door" the pattern "Play_event_*" matches with "Door" as the rest: from position
// 11, 15 + 1 - 12 = 4 characters. An exact match has an empty rest.
Project::Match Project::FindEvent(std::string_view name) const {
    if (const auto exact = m_Events.find(name); exact != m_Events.end()) return {&exact->second, {}};
    Match best;
    for (const auto& [pattern, event] : m_Events) {
        const size_t star = pattern.find('*');
        // The star may stand for nothing, so a name can be one shorter than the pattern. Any
        // shorter and start and end would overlap: "ab*ba" must not match "aba". Only the first
        // star is special.
        if (star == pattern.npos || name.size() + 1 < pattern.size()) continue;
        // Of patterns with equal length the first in the map's order stays.
        if (best.event && best.event->name.size() >= pattern.size()) continue;
        const std::string_view end = std::string_view(pattern).substr(star + 1);
        if (!name.starts_with(pattern.substr(0, star)) || !name.ends_with(end)) continue;
        best = {&event, std::string(name.substr(star, name.size() + 1 - pattern.size()))};
    }
    return best;
}

} // namespace engine::sound
