#pragma once

namespace DrombPuzzle {

/// The player's coins. What they change is saved with them.
class Purse {
public:
    virtual ~Purse() = default;
    static Purse& I();

    virtual int CurCoinNum() const = 0;
    virtual void AddCoin(int coins) = 0;
    /// False, and nothing has changed, with too few coins.
    virtual bool UseCoin(int coins) = 0;
};

}  // namespace DrombPuzzle
