#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "framework/tools/BigInteger.h"

/// More income for a while.
struct OfflineAdd {
    int starTime = 0, endTime = 0;
    int multiple = 0;  // 10000 adds once the income
};

/// Scores and incomes of any size, in hundredths: 150 stands for 1.50.
class BigNumExtension {
public:
    /// A game's units, by the number of digits that they stand for: {3: "K", 6: "M", ...}. The first key is the step.
    static void SetBigNumSymbol(const OrderedMap<int, std::string>& units);

    /// Text that is no number reads as 0. `scale`: turn a plain number into hundredths.
    static BigInteger GetPowByString(std::string_view text, bool scale);
    static BigInteger GetPowByString(std::string_view text, bool cutDecimals, bool scale);
    /// The digits before the point, less one.
    static int GetDigit(const BigInteger& value);

    /// Exact on the factor's decimal digits: 1000.00 times 1.1 is 1100.00. The rest is cut off.
    static BigInteger MulityWithFloat(const BigInteger& value, float factor);
    static BigInteger MulityWithFloat(const BigInteger& value, double factor);
    static BigInteger MulityWithTest(const BigInteger& value, float factor);
    static float Division(const BigInteger& a, const BigInteger& b);  // 0 when either is 0
    /// Throws for a divisor that is 0 in hundredths.
    static BigInteger Division(const BigInteger& value, float divisor);
    /// Good to about three digits.
    static BigInteger Pow(const BigInteger& value, float power);

    /// "1.23M".
    static std::string BigToString(const BigInteger& value);

    static BigInteger OfflineGain(int start, int end, const BigInteger& perUnit, const std::vector<OfflineAdd>& adds);

    // In decimals: 0.1 * 3 is 0.3.
    static double MultiplyFloat(double a, double b);
    static double ReductDouble(double a, double b);

private:
    static inline int step = 0;
    static inline std::vector<std::string> symbols;
};
