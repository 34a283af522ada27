#include "framework/data/CommonGoldManager.h"

#include "engine/device/Device.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/UserDataPrefs.h"

namespace GameFramework {

namespace {

std::string KeyOf(const std::string& user) { return std::string(UserDataKey::CommonGold) + "/" + user; }

CommonGoldParts OnThisPhone(const std::string& user) {
    CommonGoldParts kept;
    FromJson(UserDataPrefs::GetString(KeyOf(user)), kept);
    return kept;
}

/// What this phone is called in all records; kept beside the number of the same key.
std::string ThisPhone() {
    if (UserDataPrefs::GetString(UserDataKey::CommonGold).empty())
        UserDataPrefs::SetString(UserDataKey::CommonGold, Device::NewGuid());
    return UserDataPrefs::GetString(UserDataKey::CommonGold);
}

int InPurse(const CommonGoldParts& purse) { return static_cast<int>(std::clamp<int64_t>(purse.Sum(), 0, INT32_MAX)); }
/// Since the parts were counted.
int64_t Changed(const CommonGoldParts& purse) { return int64_t{GlobalData::CommonGold} - InPurse(purse); }

void Keep(const std::string& user, const CommonGoldParts& purse) {
    UserDataPrefs::SetString(KeyOf(user), ToJson(purse));
}

}  // namespace

int64_t CommonGoldParts::Sum() const {
    return std::accumulate(parts.begin(), parts.end(), int64_t{0},
                           [](int64_t sum, const Part& part) { return sum + part.gold; });
}

bool CommonGoldParts::Has(const std::string& ofPhone) const {
    return std::any_of(parts.begin(), parts.end(), [&](const Part& part) { return part.phone == ofPhone; });
}

void CommonGoldParts::Add(const std::string& toPhone, int64_t gold) {
    if (gold == 0) return;
    if (!Has(toPhone)) parts.push_back({.phone = toPhone});
    for (Part& part : parts)
        if (part.phone == toPhone) {
            part.gold = static_cast<int>(std::clamp<int64_t>(part.gold + gold, INT32_MIN, INT32_MAX));
            part.changes = std::min(part.changes, INT32_MAX - 1) + 1;
        }
}

void CommonGoldParts::Join(const CommonGoldParts& others) {
    for (const Part& other : others.parts) {
        if (!Has(other.phone)) parts.push_back(other);
        for (Part& part : parts)
            if (part.phone == other.phone && std::pair(other.changes, other.gold) > std::pair(part.changes, part.gold))
                part = other;
    }
}

void CommonGoldManager::Open(int keptBefore) {
    const std::string user = GlobalData::LoginUserID();
    CommonGoldParts purse = OnThisPhone(user);
    if (UserDataPrefs::HasKey(KeyOf(user)))
        purse.Add(ThisPhone(), Changed(purse));
    else
        keptBefore = std::max(keptBefore, GlobalData::CommonGold.Get());
    purse.Join(data);
    // Two phones that knew nothing of each other may have spent the same gold. Then there is none, and no debt.
    const int least = purse.Has("") ? 0 : keptBefore;
    purse.Add("", std::max<int64_t>(0, least - purse.Sum()));

    GlobalData::CommonGold = InPurse(purse);
    Keep(user, purse);
    data = std::move(purse);
    isOpen = true;
}

void CommonGoldManager::ChangePlayer(const std::string& from, const std::string& to) {
    if (from.empty()) {
        if (UserDataPrefs::HasKey(KeyOf(from))) Keep(to, OnThisPhone(from));
        return UserDataPrefs::DeleteKey(KeyOf(from));
    }
    if (!UserDataPrefs::HasKey(KeyOf(from))) {  // an earlier release knew one purse on each phone
        CommonGoldParts his = OnThisPhone(from);
        his.Add("", GlobalData::CommonGold);
        Keep(from, his);
    }
    GlobalData::CommonGold = InPurse(OnThisPhone(to));
}

void CommonGoldManager::OnSave() {
    if (isOpen) {
        data.Add(ThisPhone(), Changed(data));
        Keep(GlobalData::LoginUserID(), data);
    }
    RecordManager::OnSave();
}

}  // namespace GameFramework
