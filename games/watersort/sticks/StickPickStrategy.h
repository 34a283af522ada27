#pragma once

namespace DrombPuzzle {

class StickItemCtrl;

/// Which pieces of a skewer move, and where they may go: the run of one kind at its top onto its own kind, or onto an
/// empty skewer, as many as fit.
class StickPickStrategy {
public:
    explicit StickPickStrategy(StickItemCtrl* stick) : m_cupItemCtrl(stick) {}

    int ParePushColorID = 0;  // the kind that it would move, or has just received

    void CupUp();
    void CupDown();
    bool Fits(const StickItemCtrl& target) const;
    /// Says why not, where the process wants that.
    bool CheckIsCanPushTo(StickItemCtrl* target) const;
    /// Records the pour onto the selected skewer and begins it.
    void ParePushWater();
    void PareReceiveWater();
    void RefreshParePushColorID(int kind);

private:
    StickItemCtrl* m_cupItemCtrl;
};

}  // namespace DrombPuzzle
