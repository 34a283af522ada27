#include "games/watersort/data/SaveRecords.h"

#include "engine/base/Texts.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle {

void ADManager::OnSave() {
    if (const AdControl* ads = AdControl::TryGet()) data.lastShowCupInsertADT = ToInt(double{ads->lastSpT} * 1000);
    RecordManager::OnSave();
}

void ADManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    AdControl::I().lastSpT = static_cast<float>(data.lastShowCupInsertADT) / 1000;
}

}  // namespace DrombPuzzle
