#pragma once

#include <map>
#include <string>

#include "engine/object/Ref.h"
#include "engine/run/Tween.h"
#include "game/foundation/Singleton.h"

namespace game {

class DocumentScreen;

namespace Util {
// A document's id without its last digit, and the text id of the kind's name.
enum class DocumentType { Sir = 12001, Spark, Spec, World, Misc, Max };
} // namespace Util
using Util::DocumentType;

// The documents that the player collects. What he has found once stays found.
class DocumentMgr : public Singleton<DocumentMgr> {
public:
    using Documents = std::map<int, bool>; // whether each is found, by its id

    bool Showing = false; // one is being read

    void Init();
    void AcquireDoc(int id);                       // he has picked it up
    void ActiveDocScreen(int id, bool openFromUi); // nothing while one is being read
    void CloseDocScreen();                         // the level is left

    const std::map<DocumentType, Documents>& GetAllDocs() const { return AllDocs; }
    const Documents& GetDocs(DocumentType type) { return AllDocs[type]; }
    int GetDocCount(DocumentType type); // of the found ones
    int GetDocTotal(DocumentType type) { return int(GetDocs(type).size()); }
    std::string GetDocNum(DocumentType type); // "1/3"
    bool IsShowingDocument() const { return Showing; }
    static std::string TextOf(int id); // in the player's language, else in English

private:
    void ShowScreen(int id, bool openFromUi);
    void OnScreenClosed(bool openFromUi);

    std::map<DocumentType, Documents> AllDocs;
    Ref<DocumentScreen> DocScreen;
    Tween m_Opening;
};

} // namespace game
