/*
 * Checks big integers against OpenSSL and the game's number helpers against fixed results. Random
 * operands are made as decimal text, go through both libraries and are compared as text again, so
 * neither side's inner form matters. The seeds are fixed, which makes a failure repeatable.
 * Several helpers treat a stored number as hundredths of the shown one: 150 is shown as 1.50.
 */
#include <openssl/bn.h>

#include "engine/base/Random.h"
#include "framework/tools/BigNumExtension.h"

using Big = BigNumExtension;

namespace {

/// The same calculation by another library.
std::string Other(const std::string& a, char operation, const std::string& b) {
    using Number = std::unique_ptr<BIGNUM, void (*)(BIGNUM*)>;
    const auto read = [](const std::string& text) {
        // BN_dec2bn allocates the number only if the pointer is null. The returned Number then
        // owns it and frees it.
        BIGNUM* number = nullptr;
        BN_dec2bn(&number, text.c_str());
        return Number(number, BN_free);
    };
    const Number x = read(a), y = read(b), result(BN_new(), BN_free);
    const std::unique_ptr<BN_CTX, void (*)(BN_CTX*)> context(BN_CTX_new(), BN_CTX_free);
    switch (operation) {
        case '+': BN_add(result.get(), x.get(), y.get()); break;
        case '-': BN_sub(result.get(), x.get(), y.get()); break;
        case '*': BN_mul(result.get(), x.get(), y.get(), context.get()); break;
        // BN_div yields quotient and remainder together, and null drops the one not wanted. It
        // rounds towards zero, and the remainder takes the dividend's sign: -7 by 2 gives -3 and
        // -1.
        case '/': BN_div(result.get(), nullptr, x.get(), y.get(), context.get()); break;
        case '%': BN_div(nullptr, result.get(), x.get(), y.get(), context.get()); break;
    }
    char* text = BN_bn2dec(result.get());
    // The text belongs to OpenSSL, so it is copied before it is freed.
    std::string digits = text;
    OPENSSL_free(text);
    return digits == "-0" ? "0" : digits;
}

std::string RandomDigits(Random& random, int most) {
    // The first digit is at least 1. So there are no leading zeros, which ToString couldn't give
    // back, and the number can be used as a divisor.
    std::string digits(1, static_cast<char>('1' + random.Range(0, 8)));
    for (int left = random.Range(0, most - 1); left > 0; --left) digits += static_cast<char>('0' + random.Range(0, 9));
    return (random.Chance(0.3f) ? "-" : "") + digits;
}

TEST(BigInteger, AgreesWithAnotherLibrary) {
    Random random(11);
    for (int i = 0; i < 3000; ++i) {
        const std::string a = RandomDigits(random, 120), b = RandomDigits(random, 60);
        const BigInteger x = BigInteger::FromText(a), y = BigInteger::FromText(b);
        ASSERT_EQ(x.ToString(), a);
        ASSERT_EQ((x + y).ToString(), Other(a, '+', b));
        ASSERT_EQ((x - y).ToString(), Other(a, '-', b));
        ASSERT_EQ((x * y).ToString(), Other(a, '*', b));
        ASSERT_EQ((x / y).ToString(), Other(a, '/', b)) << a << " / " << b;
        ASSERT_EQ((x % y).ToString(), Other(a, '%', b)) << a << " % " << b;
        // x is smaller exactly if x - y is negative; for equal numbers the difference is "0".
        ASSERT_EQ(x < y, Other(a, '-', b)[0] == '-');
    }
    // Blanks and leading zeros are accepted, but one wrong character makes the whole text 0: "12a"
    // is not read as 12.
    EXPECT_EQ(BigInteger::FromText(" 0012 "), 12);
    EXPECT_EQ(BigInteger::FromText("12a"), 0);
    EXPECT_EQ(BigInteger::FromText("-"), 0);
    EXPECT_THROW(BigInteger(1) / 0, std::exception);
}

TEST(BigNum, TimesAFloatIsExactOnItsDigits) {
    EXPECT_EQ(Big::MulityWithFloat(100000, 1.1f), 110000);
    EXPECT_EQ(Big::MulityWithFloat(100000, -0.3), -30000);
    // In binary, 1e-5f is about 9.99999975e-6 and would give 9.99999975e24. Only its short decimal
    // digits lead to exactly 10^25.
    EXPECT_EQ(Big::MulityWithFloat(BigInteger::PowerOfTen(30), 1e-5f), BigInteger::PowerOfTen(25))
        << "nothing is lost to the exponent form";
    EXPECT_EQ(Big::MulityWithFloat(3, 2e9f), BigInteger(6000000000));
    // Infinity has no digits to work with and counts as the largest float.
    EXPECT_EQ(Big::MulityWithFloat(1, std::numeric_limits<float>::infinity()),
              Big::MulityWithFloat(1, std::numeric_limits<float>::max()));
    Random random(12);
    for (int i = 0; i < 2000; ++i) {
        const std::string a = RandomDigits(random, 60);
        // At most six digits, which a float can hold and give back unchanged. The expected value
        // is a * hundredths / 100, cut towards zero: 7 and -150 give -1050 / 100 = -10.
        const int hundredths = random.Range(-999999, 999999);
        ASSERT_EQ(Big::MulityWithFloat(BigInteger::FromText(a), static_cast<float>(hundredths) / 100).ToString(),
                  Other(Other(a, '*', std::to_string(hundredths)), '/', "100"))
            << a << " * " << hundredths;
    }
}

TEST(BigNum, QuotientsAndPowers) {
    EXPECT_FLOAT_EQ(Big::Division(7000, BigInteger(100)), 70.f);
    EXPECT_FLOAT_EQ(Big::Division(1, BigInteger(3)), 1.f / 3);
    // Both numbers are far beyond the range of a double, so converting them before dividing would
    // give infinity by infinity.
    EXPECT_FLOAT_EQ(Big::Division(BigInteger::PowerOfTen(400), BigInteger::PowerOfTen(398) * 3), 100.f / 3);
    EXPECT_FLOAT_EQ(Big::Division(1, BigInteger::PowerOfTen(12)), 1e-12f);
    EXPECT_FLOAT_EQ(Big::Division(-5, BigInteger(2)), -2.5f);
    EXPECT_EQ(Big::Division(0, 5), 0);
    // A zero divisor gives 0 here, whereas BigInteger's own operator throws; a float divisor as
    // small as 0.001 is refused with a domain_error.
    EXPECT_EQ(Big::Division(5, BigInteger(0)), 0);
    EXPECT_EQ(Big::Division(1000, 2.5f), 400);
    EXPECT_THROW(Big::Division(1000, 0.001f), std::domain_error);
    EXPECT_EQ(Big::Pow(20000, 2), BigInteger(4000000)) << "200 squared is 40000";
    EXPECT_EQ(Big::Pow(0, 2), 0);
    // In hundredths this is -200 cubed, -8000000, stored as -800000000. Each multiplication beyond
    // the first factor has to take out one factor of 100.
    EXPECT_EQ(Big::Pow(-20000, 3), BigInteger(-800000000));
    EXPECT_DOUBLE_EQ(Big::MultiplyFloat(0.1, 3), 0.3);
    EXPECT_DOUBLE_EQ(Big::ReductDouble(0.3, 0.1), 0.2);
}

TEST(BigNum, Texts) {
    LogCapture log;
    // Without a table of symbols the text is empty and an error is logged. The table is static, so
    // it has to be set before the cases below.
    Big::SetBigNumSymbol({});
    EXPECT_EQ(Big::BigToString(100), "");
    EXPECT_TRUE(log.Has("大数据表未配置"));
    Big::SetBigNumSymbol({{3, "K"}, {6, "M"}, {9, "B"}});
    struct Case {
        const char *stored, *shown;
    };
    // Three leading digits remain and the rest is cut, not rounded: 123456700 stands for 1234567
    // and becomes 1.23M, 1234 stands for 12.34 and becomes 12.3.
    for (const Case& c :
         {Case{"123456700", "1.23M"}, Case{"12345600", "123K"}, Case{"123400", "1.23K"}, Case{"12345", "123"},
          Case{"7", "0.07"}, Case{"50", "0.50"}, Case{"100", "1"}, Case{"150", "1.50"}, Case{"0", "0"},
          Case{"1234", "12.3"}, Case{"99999999999999999", "999B"}, Case{"-123400", "-1.23K"}})
        EXPECT_EQ(Big::BigToString(BigInteger::FromText(c.stored)), c.shown) << c.stored;

    // With the last argument true the fraction is dropped and 12 becomes 1200; without it, a text
    // with a fraction gives 0.
    EXPECT_EQ(Big::GetPowByString("12.5", true, true), 1200);
    EXPECT_EQ(Big::GetPowByString("12.5", true), 0);
    EXPECT_EQ(Big::GetPowByString("", true, true), 0);
    EXPECT_EQ(Big::GetDigit(123456), 3);
}

TEST(BigNum, OfflineIncome) {
    LogCapture log;
    // 100 units at 10; twice as much for 20 of them, and half as much again for 50.
    EXPECT_EQ(Big::OfflineGain(0, 100, 10,
                               {{90, 200, 10000}, {-50, 10, 10000}, {0, 50, 5000}, {200, 300, 10000}, {60, 60, 10000}}),
              1450);
    EXPECT_EQ(log.Count("离线增量收益结束时间不能小于开始时间"), 1);
}

}  // namespace
