#pragma once

#include <map>

#include "game/foundation/Singleton.h"

namespace game {

enum class DocumentType; // a document's id without its last digit

// The documents that the player collects.
class DocumentMgr : public Singleton<DocumentMgr> {
public:
    bool Showing = false; // one is being read

    void Init(); // counts them, and those that the player has

private:
    std::map<DocumentType, std::map<int, bool>> AllDocs; // whether each is found, by its id
    std::map<DocumentType, int> DocCount, DocTotal;
};

} // namespace game
