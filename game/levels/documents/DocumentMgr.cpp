/*
 * Fills the document lists from the table and the lasting save file, grouped by type.
 */
#include "game/levels/documents/DocumentMgr.h"

#include "game/frame/saves/SaveMgr.h"
#include "game/frame/tables/CSVReader.h"
#include "game/frame/tables/DataTables.h"

namespace game {

void DocumentMgr::Init() {
    using Util::SaveMgr;
    const CSVReader& table = CSV::DRDocuments::Instance();
    for (int row = 0; row < table.num(); ++row) {
        const int id = table.getInt(row, "ID");
        // Dropping the last digit gives the type: id 123 belongs to type 12.
        const auto type = DocumentType(id / 10);
        const bool isFound = SaveMgr::Instance().GetData(SaveMgr::SaveKey::Document, id, false,
                                                         Util::DataDefine::SavePath_MaxProgress);
        AllDocs[type][id] = isFound;
        // These counts add up, so Init must run only once.
        DocTotal[type] += 1;
        DocCount[type] += isFound;
    }
}

} // namespace game
