#include "framework/tools/BigNumExtension.h"

#include "framework/tools/CLog.h"

namespace {

/// A decimal number taken apart: digits times ten to the exponent.
struct Decimal {
    BigInteger digits;
    int exponent = 0;
};

template <class F>
Decimal DecimalOf(F number) {
    if (std::isinf(number)) number = std::numeric_limits<F>::max();
    std::string text = ToText(number);
    Decimal decimal;
    if (const size_t e = text.find('E'); e != std::string::npos) {
        decimal.exponent = ParseInt(std::string_view(text).substr(e + 1)).value_or(0);
        text.resize(e);
    }
    if (const size_t point = text.find('.'); point != std::string::npos) {
        decimal.exponent -= static_cast<int>(text.size() - point - 1);
        text.erase(point, 1);
    }
    if (!BigInteger::Parse(text, decimal.digits)) throw std::invalid_argument("not a number");
    return decimal;
}

BigInteger Times(const BigInteger& value, const Decimal& factor) {
    const BigInteger product = value * factor.digits;
    const BigInteger power = BigInteger::PowerOfTen(static_cast<unsigned>(std::abs(factor.exponent)));
    return factor.exponent < 0 ? product / power : product * power;
}

double ToDouble(const Decimal& decimal) {
    return *ParseDouble(decimal.digits.ToString() + "E" + std::to_string(decimal.exponent));
}

BigInteger Magnitude(const BigInteger& value) { return value.Sign() < 0 ? BigInteger(0) - value : value; }
/// The digits before the point, without a sign.
std::string WholeDigits(const BigInteger& value) { return (Magnitude(value) / 100).ToString(); }

}  // namespace

void BigNumExtension::SetBigNumSymbol(const OrderedMap<int, std::string>& units) {
    symbols.clear();
    for (const auto& [digits, symbol] : units) symbols.push_back(symbol);
    step = units.Empty() ? 0 : units.Nth(0).first;
}

BigInteger BigNumExtension::GetPowByString(std::string_view text, bool scale) {
    return BigInteger::FromText(text) * (scale ? 100 : 1);
}
BigInteger BigNumExtension::GetPowByString(std::string_view text, bool cutDecimals, bool scale) {
    return GetPowByString(cutDecimals ? text.substr(0, text.find('.')) : text, scale);
}

int BigNumExtension::GetDigit(const BigInteger& value) { return static_cast<int>(WholeDigits(value).size()) - 1; }

BigInteger BigNumExtension::MulityWithFloat(const BigInteger& value, float factor) {
    return Times(value, DecimalOf(factor));
}
BigInteger BigNumExtension::MulityWithFloat(const BigInteger& value, double factor) {
    return Times(value, DecimalOf(factor));
}
BigInteger BigNumExtension::MulityWithTest(const BigInteger& value, float factor) {
    return value * ToInt64(factor * 10000000.f) / 10000000;
}

float BigNumExtension::Division(const BigInteger& a, const BigInteger& b) {
    if (a.Sign() == 0 || b.Sign() == 0) return 0;
    constexpr double most = std::numeric_limits<float>::max();
    return static_cast<float>(std::clamp(BigInteger::Ratio(a, b), -most, most));
}
BigInteger BigNumExtension::Division(const BigInteger& value, float divisor) {
    const int64_t hundredths = ToInt64(divisor * 100.f);
    if (hundredths == 0) throw std::domain_error("division by 0");
    return value * 100 / hundredths;
}

BigInteger BigNumExtension::Pow(const BigInteger& value, float power) {
    const std::string digits = WholeDigits(value);
    const double mantissa = *ParseDouble((digits + "00").substr(0, 3).insert(1, ".")) * (value.Sign() < 0 ? -1 : 1);
    const double exponent = static_cast<double>(digits.size() - 1) * power;
    const double whole = std::max(0.0, std::trunc(exponent));
    const double factor = std::pow(mantissa, power) * std::pow(10.0, exponent - whole);
    return MulityWithFloat(BigInteger::PowerOfTen(static_cast<unsigned>(whole)), static_cast<float>(factor)) * 100;
}

std::string BigNumExtension::BigToString(const BigInteger& value) {
    if (step <= 0) {
        CLog::Warning("大数据表未配置");
        return "";
    }
    if (value.Sign() == 0) return "0";
    if (value.Sign() < 0) return "-" + BigToString(Magnitude(value));

    std::string digits = value.ToString(), symbol, text;
    const size_t length = digits.size(), unit = static_cast<size_t>(step);
    if (length > unit + 2) {
        const size_t whole = length - 2, group = (whole - 1) / unit;
        symbol = symbols[std::min(group, symbols.size()) - 1];
        text = digits.substr(0, whole).insert(whole - group * unit, ".").substr(0, 4);
    } else {
        if (digits.size() < 2) digits.insert(0, "0");
        digits.insert(digits.size() - 2, ".");
        text = length > 3 ? digits.substr(0, 4) : std::string(4 - std::min<size_t>(4, digits.size()), '0') + digits;
    }
    const size_t point = text.find('.');
    if (length <= 5 && point != std::string::npos && text.find_first_not_of('0', point + 1) == std::string::npos)
        text.resize(point);
    if (text.ends_with('.')) text.pop_back();
    return text + symbol;
}

BigInteger BigNumExtension::OfflineGain(int start, int end, const BigInteger& perUnit,
                                        const std::vector<OfflineAdd>& adds) {
    BigInteger extra;
    for (const OfflineAdd& add : adds) {
        if (start >= add.endTime || add.starTime >= end) continue;
        if (add.starTime >= add.endTime) {
            engine::Log::Warning("离线增量收益结束时间不能小于开始时间");
            continue;
        }
        const int64_t overlap = int64_t{std::min(end, add.endTime)} - std::max(start, add.starTime);
        extra += BigInteger(overlap) * perUnit * add.multiple;
    }
    return perUnit * (int64_t{end} - start) + extra / 10000;
}

double BigNumExtension::MultiplyFloat(double a, double b) {
    const Decimal x = DecimalOf(a), y = DecimalOf(b);
    return ToDouble({x.digits * y.digits, x.exponent + y.exponent});
}

double BigNumExtension::ReductDouble(double a, double b) {
    const Decimal x = DecimalOf(a), y = DecimalOf(b);
    const int exponent = std::min(x.exponent, y.exponent);
    const auto raised = [&](const Decimal& each) {
        return each.digits * BigInteger::PowerOfTen(static_cast<unsigned>(each.exponent - exponent));
    };
    return ToDouble({raised(x) - raised(y), exponent});
}
