#include "framework/tools/BigInteger.h"

#include <boost/multiprecision/cpp_int.hpp>

using Number = boost::multiprecision::cpp_int;

struct BigInteger::Access {
    static_assert(sizeof(Number) <= sizeof(BigInteger::number) && alignof(Number) <= 16);
    static Number& Of(BigInteger& big) { return *std::launder(reinterpret_cast<Number*>(big.number)); }
    static const Number& Of(const BigInteger& big) {
        return *std::launder(reinterpret_cast<const Number*>(big.number));
    }
};

BigInteger::BigInteger(int64_t value) { new (number) Number(value); }
BigInteger::BigInteger(const BigInteger& other) { new (number) Number(Access::Of(other)); }
BigInteger::BigInteger(BigInteger&& other) noexcept { new (number) Number(std::move(Access::Of(other))); }
BigInteger& BigInteger::operator=(BigInteger other) noexcept {
    Access::Of(*this).swap(Access::Of(other));
    return *this;
}
BigInteger::~BigInteger() { Access::Of(*this).~Number(); }

BigInteger BigInteger::FromText(std::string_view text) {
    BigInteger value;
    Parse(text, value);
    return value;
}

bool BigInteger::Parse(std::string_view text, BigInteger& into) {
    text = Trim(text);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) text.remove_prefix(1);
    if (text.empty() || text.find_first_not_of("0123456789") != std::string_view::npos) return false;
    text.remove_prefix(std::min(text.find_first_not_of('0'), text.size() - 1));  // a leading 0 would mean octal
    Number value{std::string(text)};
    Access::Of(into) = negative ? Number(-value) : value;
    return true;
}

BigInteger BigInteger::PowerOfTen(unsigned exponent) {
    BigInteger power;
    Access::Of(power) = boost::multiprecision::pow(Number(10), exponent);
    return power;
}

BigInteger& BigInteger::operator+=(const BigInteger& other) { return Access::Of(*this) += Access::Of(other), *this; }
BigInteger& BigInteger::operator-=(const BigInteger& other) { return Access::Of(*this) -= Access::Of(other), *this; }
BigInteger& BigInteger::operator*=(const BigInteger& other) { return Access::Of(*this) *= Access::Of(other), *this; }
BigInteger& BigInteger::operator/=(const BigInteger& other) { return Access::Of(*this) /= Access::Of(other), *this; }
BigInteger& BigInteger::operator%=(const BigInteger& other) { return Access::Of(*this) %= Access::Of(other), *this; }

int BigInteger::Sign() const { return Access::Of(*this).sign(); }
int BigInteger::Compare(const BigInteger& other) const { return Access::Of(*this).compare(Access::Of(other)); }
std::string BigInteger::ToString() const { return Access::Of(*this).str(); }

double BigInteger::Ratio(const BigInteger& a, const BigInteger& b) {
    const Number top = abs(Access::Of(a)), bottom = abs(Access::Of(b));
    if (bottom.is_zero()) throw std::domain_error("division by 0");
    if (top.is_zero()) return 0;
    // Scaled so that the whole quotient has at least 64 bits.
    const auto shift = 64 + static_cast<ptrdiff_t>(msb(bottom)) - static_cast<ptrdiff_t>(msb(top));
    const Number quotient = shift > 0 ? Number((top << static_cast<unsigned>(shift)) / bottom)
                                      : Number(top / (bottom << static_cast<unsigned>(-shift)));
    const double ratio = std::ldexp(quotient.convert_to<double>(), static_cast<int>(-shift));
    return a.Sign() == b.Sign() ? ratio : -ratio;
}
