#pragma once
#include "framework/data/DataManagerBase.h"

namespace GameFramework {

/// What came into the common purse and left it, phone by phone.
struct CommonGoldParts {
    struct Part {
        std::string phone;  // none: what an earlier release kept, which no phone has counted
        int gold = 0;       // less than 0 where more was spent than won
        int changes = 0;    // the text with more of them is the newer one
        FIELDS(phone, gold, changes)
    };
    std::vector<Part> parts;
    FIELDS(parts)

    int64_t Sum() const;
    bool Has(const std::string& ofPhone) const;
    void Add(const std::string& toPhone, int64_t gold);
    void Join(const CommonGoldParts& others);
};

/// `GlobalData::CommonGold`, the gold of several games, on all phones of a player. Each phone counts what was won and
/// spent on it, and the purse is the sum: nothing is lost or counted twice, whichever record comes first, and how
/// often.
///
/// Each game that uses the purse has such a record, under a class of its own. On the phone the stored values hold the
/// same for all of them.
class CommonGoldManager : public RecordManager<CommonGoldParts> {
public:
    CommonGoldManager() { joinsServers = true; }

    /// When a game begins and its records have come; from then on `CommonGold` is this player's. `keptBefore`: what the
    /// game's record says, where an earlier release has written that.
    void Open(int keptBefore = 0);
    /// A login has told that somebody else plays on this phone. Without `from` it is who has played before.
    static void ChangePlayer(const std::string& from, const std::string& to);

    void OnSave() override;

private:
    bool isOpen = false;
};

}  // namespace GameFramework
