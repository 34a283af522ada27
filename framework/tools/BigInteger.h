#pragma once
#include <compare>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

/// A whole number of any size. Division cuts off towards 0 and throws on a divisor of 0.
class BigInteger {
public:
    BigInteger(int64_t value = 0);
    /// Decimal digits with an optional sign; anything else gives 0, or false from `Parse`.
    static BigInteger FromText(std::string_view text);
    static bool Parse(std::string_view text, BigInteger& into);
    static BigInteger PowerOfTen(unsigned exponent);

    BigInteger(const BigInteger& other);
    BigInteger(BigInteger&& other) noexcept;
    BigInteger& operator=(BigInteger other) noexcept;
    ~BigInteger();

    BigInteger& operator+=(const BigInteger& other);
    BigInteger& operator-=(const BigInteger& other);
    BigInteger& operator*=(const BigInteger& other);
    BigInteger& operator/=(const BigInteger& other);
    BigInteger& operator%=(const BigInteger& other);
    friend BigInteger operator+(BigInteger a, const BigInteger& b) { return std::move(a += b); }
    friend BigInteger operator-(BigInteger a, const BigInteger& b) { return std::move(a -= b); }
    friend BigInteger operator*(BigInteger a, const BigInteger& b) { return std::move(a *= b); }
    friend BigInteger operator/(BigInteger a, const BigInteger& b) { return std::move(a /= b); }
    friend BigInteger operator%(BigInteger a, const BigInteger& b) { return std::move(a %= b); }
    friend std::strong_ordering operator<=>(const BigInteger& a, const BigInteger& b) { return a.Compare(b) <=> 0; }
    friend bool operator==(const BigInteger& a, const BigInteger& b) { return a.Compare(b) == 0; }

    int Sign() const;
    std::string ToString() const;
    /// The nearest number that a double holds, also of a quotient whose parts are far larger than any double.
    static double Ratio(const BigInteger& a, const BigInteger& b);

private:
    int Compare(const BigInteger& other) const;
    struct Access;
    alignas(16) std::byte number[48];  // the library's type stays out of this header
};
inline std::string ToText(const BigInteger& number) { return number.ToString(); }
