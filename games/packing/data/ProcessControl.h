#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/packing/data/ConfigRows.h"

namespace Proj_Sarn {

namespace ABProcess {

/// Which column of `ChannelConfig` counts.
enum class ABChannelType : int { NOAB = -1, channelA, channelB, channelC, channelD };
enum class FunctionSwift : int { False, True };

struct ABProcessConst {
    /// Null for a platform, channel or row that isn't there.
    static const ChannelProcedureConfig* GetChannelProcedureConfig(ABChannelType channel, int platform);
};

}  // namespace ABProcess

/// Which variant of the game runs. Chosen once a start, before any controller is set up.
class ProcessControl : public GameFramework::ControlBase<ProcessControl> {
public:
    void InitProcedure();
    void OnInit() override;

    const ChannelProcedureConfig& procedureConfig() const { return chosen; }
    bool ABProcess_IsFridge() const { return chosen.IsFridge == 1; }  // a fridge with a door; else a mirror cabinet
    /// A drawer's coins are counted before they are paid.
    bool ABProcess_InsertRule() const { return chosen.InsertRule == 1; }
    bool ABProcess_IsAddHZP() const { return chosen.IsAddHZP == 1; }  // cabinets among the fridges
    /// Whether levels with a cabinet, or those with a fridge, belong to this variant.
    bool Has(bool cabinet) const {
        return cabinet ? !ABProcess_IsFridge() || ABProcess_IsAddHZP() : ABProcess_IsFridge();
    }
    /// The group that slides into the middle is chosen.
    bool ABProcess_IsNewMoveRule() const { return chosen.IsNewMoveRule == 1; }
    bool ABProcess_IsNewEntityPos() const { return chosen.IsNewEntityPos != 0; }
    bool ABProcess_IsNewUI() const { return chosen.IsNewUI == 1; }
    bool ABProcess_IsUseRank() const { return chosen.IsUseRank == 1; }
    bool ABProcess_IsAddAds() const { return chosen.IsAddAds == 1; }
    bool ABProcess_IsAddLimitChallenge() const { return chosen.IsAddLimitChallenge == 1; }
    bool ABProcess_IsRestartUI() const { return chosen.IsRestartUI == 1; }

    static constexpr const char* NET_chapingcelue = "NET_chapingcelue";
    static inline std::string chapingcelueConfigStr;
    /// When interstitials may come: 0 and 3 with a drawer that is opened, 1 and 2 with a level that is won. With 2 the
    /// stars pay coins on the way, with 3 the belt hides while no drawer is open.
    static inline int chapingcelue = 3;

private:
    ChannelProcedureConfig chosen;
};

}  // namespace Proj_Sarn
