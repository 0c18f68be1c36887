/*
 * Reads a clip, whose tracks come as an object with a member for each track name and so need a
 * reader of their own.
 */
#include "engine/animation/Clip.h"

#include "engine/type/Fields.h"

namespace engine {

template <>
struct FieldKind<Clip::TrackList> : ClosedKind<Clip::TrackList> {
    static std::string Name() { return "an object of tracks"; }
    static void Read(Clip::TrackList& field, const Content& content, ContentReader& reader) {
        if (content.GetKind() != Content::Kind::Object) return detail::WrongKind(Name(), content, reader);
        field.all.clear();
        for (const auto& [name, keys] : content.Members()) {
            ContentReader::Place place(reader, "." + name);
            ClipTrack track(name, keys, reader);
            // A track without keys is dropped, and reading goes on with the next.
            if (track.IsValid()) field.all.push_back(std::move(track));
        }
    }
};

ASSET_FIELDS(Clip) {
    FIELD(m_Length, "Length");
    FIELD(m_Loop, "Loop");
    FIELD(m_RootMotion, "RootMotion");
    FIELD(m_Tracks, "Tracks");
    FIELD(m_Calls, "Calls");
}

void Clip::CheckFields(ContentReader& reader) const {
    // Written as "not above" so that NaN is refused as well.
    if (!(m_Length > 0)) reader.Error("the Length has to be above 0 seconds");
}

} // namespace engine
