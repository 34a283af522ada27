/*
 * Holds the ciphers, digests and Base64 against results obtained elsewhere: fixed texts from other
 * libraries, a plain XXTEA and the md5sum tool. Random input has fixed seeds, so failures can be
 * repeated. The parts fail in different ways: XXTEA and MD5 of a file throw, Base64 returns
 * nullopt, and AES returns nullopt and also reports a code through appHooks. The AES fixture
 * collects these codes in order.
 */
#include <filesystem>
#include <fstream>

#include "engine/base/Random.h"
#include "framework/tools/AES.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/Base64.h"
#include "framework/tools/MD5Utils.h"
#include "framework/tools/XXTEAHelper.h"
#include "tests/framework/tools/PlainXxtea.h"

using namespace GameFramework;
using namespace GameFramework::Tools;

namespace {

std::string RandomBytes(Random& random, int length) {
    std::string bytes(static_cast<size_t>(length), '\0');
    for (char& byte : bytes) byte = static_cast<char>(random.Next());
    return bytes;
}

TEST(XXTEA, AgreesWithThePublishedCipher) {
    // Made by another library, with the key's UTF-8 bytes.
    EXPECT_EQ(Base64::Encode(XXTEAHelper::EncryptBytes("Hello World! 你好，中国！", "1234567890")),
              "QncB1C0rHQoZ1eRiPM4dsZtRi9pNrp7sqvX76cFXvrrIHXL6");
    Random random(7);
    // The lengths cover each remainder of a division by four many times, and so each amount of
    // padding.
    for (int length = 1; length < 600; ++length) {
        const std::string plain = RandomBytes(random, length), key = RandomBytes(random, random.Range(1, 20));
        // The bytes are rounded up to whole words, with one more word for the length: 5 bytes take
        // 2 + 1 words. The vector starts zeroed, so the padding is zero.
        std::vector<uint32_t> words((static_cast<size_t>(length) + 3) / 4 + 1);
        std::memcpy(words.data(), plain.data(), plain.size());
        words.back() = static_cast<uint32_t>(length);
        uint32_t keyWords[4] = {};
        // The key is 16 bytes: a longer one is cut, a shorter one filled with zeros. Random keys
        // of different lengths reach both cases.
        std::memcpy(keyWords, key.data(), std::min<size_t>(16, key.size()));
        PlainXxtea(words.data(), static_cast<int>(words.size()), keyWords);
        const std::string expected(reinterpret_cast<const char*>(words.data()), words.size() * 4);
        const std::string cipher = XXTEAHelper::EncryptBytes(plain, key);
        ASSERT_EQ(cipher, expected) << length;
        ASSERT_EQ(XXTEAHelper::DecryptBytes(cipher, key), plain) << length;
    }
}

TEST(XXTEA, KeysAndDamage) {
    const std::string text = "三杯水 and more";
    EXPECT_EQ(XXTEAHelper::Encrypt(text, "PemuKaRolt"), XXTEAHelper::Encrypt(text, "PemuKaRo"))
        << "eight characters count";
    // Encrypt turns each key character into two bytes, low byte first, which is why eight
    // characters fill the key. The length 4 is given because the text contains zero bytes.
    EXPECT_EQ(XXTEAHelper::Encrypt(text, "ab"), XXTEAHelper::EncryptBytes(text, std::string_view("a\0b\0", 4)));
    EXPECT_EQ(XXTEAHelper::Encrypt("", "ab"), "");
    EXPECT_EQ(XXTEAHelper::Encrypt("a", "ab").size(), 8u);
    // 5 bytes need two words and the length a third, 12 bytes in all.
    EXPECT_EQ(XXTEAHelper::Encrypt("12345", "ab").size(), 12u);
    const std::string cipher = XXTEAHelper::Encrypt(text, "right");
    EXPECT_THROW(XXTEAHelper::Decrypt(cipher, "wrong"), std::runtime_error);
    Random random(1);
    for (int i = 0; i < 2000; ++i) {  // whatever comes in, it ends with an error or with some bytes
        // Only runtime_error is caught, so another kind of exception from damaged input fails the
        // test.
        try {
            EXPECT_LE(XXTEAHelper::Decrypt(RandomBytes(random, random.Range(1, 40)), "right").size(), 40u);
        } catch (const std::runtime_error&) {}
    }
}

TEST(MD5, DigestsAsOtherToolsDo) {
    struct Case {
        const char *text, *digest;
    };
    for (const Case& c : {Case{"", "d41d8cd98f00b204e9800998ecf8427e"}, Case{"abc", "900150983cd24fb0d6963f7d28e17f72"},
                          Case{"中文", "a7bac2239fcdcb3a067903d8077c4a07"}})
        EXPECT_EQ(MD5Utils::MD5(c.text), c.digest);

    const std::string path = testing::TempDir() + "md5utils";
    Random random(3);
    // MD5 works in blocks of 64 bytes, so the lengths next to 64 are where the padding moves into
    // another block.
    for (int length : {0, 1, 63, 64, 65, 65536, 200001}) {
        const std::string bytes = RandomBytes(random, length);
        // The temporary stream closes at the end of the statement, so md5sum finds the complete
        // file.
        std::ofstream(path, std::ios::binary) << bytes;
        char printed[33] = {};
        FILE* tool = popen(("md5sum " + path).c_str(), "r");
        ASSERT_EQ(fread(printed, 1, 32, tool), 32u);
        pclose(tool);
        // Starting at -1 shows that the size is really set, also for the empty file.
        int64_t size = -1;
        EXPECT_EQ(MD5Utils::MD5File(path, size), printed);
        EXPECT_EQ(MD5Utils::MD5ByteFile(bytes), printed);
        EXPECT_EQ(size, length);
    }
    EXPECT_THROW(MD5Utils::MD5File(path + ".missing"), std::filesystem::filesystem_error);
}

struct AesTest : testing::Test {
    AesTest() {
        appHooks.reportClientError = [this](int code, const std::string&) { reports.push_back(code); };
    }
    // The hook points to this fixture's `reports` and must be gone before they are.
    ~AesTest() override { appHooks = {}; }
    std::vector<int> reports;
};

TEST_F(AesTest, TextsOfTheServer) {
    // Made with a cipher written by others; each text has a byte-order mark in front.
    struct Case {
        const char *text, *key, *cipher;
    };
    for (const Case& c : {
             // The mark takes 3 bytes, so even an empty text fills one block of 16. With 13 bytes
             // of text the block is exactly full, and the padding adds a second one: 32 bytes, 44
             // characters in Base64.
             Case{"", "abc", "Vu6pBg0l3ZLah9K7YmdE5g=="},
             Case{R"({"code":0,"msg":"好的"})", "0123456789abcdef", "pN6MCsaLvN7pSM0LKcexI+ZUPg35Ko9q7kIGEhV9vKc="},
             Case{"exactly 13 by", "a key of more than sixteen", "bW3Dmz72n3IbOOKLBdWRg5Sxs49rSMeAf+OERhyRVgg="},
         }) {
        EXPECT_EQ(AES::Encrypt(c.text, c.key), c.cipher) << c.text;
        EXPECT_EQ(AES::Decrypt(c.cipher, c.key), c.text) << c.text;
    }
    EXPECT_EQ(AES::Encrypt("x", "a key of more than sixteen"), AES::Encrypt("x", "a key of more th"));
    // A short key is filled up to 16 with the character 0, not with zero bytes.
    EXPECT_EQ(AES::Encrypt("x", "abc"), AES::Encrypt("x", "abc0000000000000"));
    EXPECT_EQ(AES::Encrypt("", "abc")->size(), 24u);
    EXPECT_TRUE(reports.empty());
}

TEST_F(AesTest, FailuresAreReported) {
    EXPECT_EQ(AES::Encrypt("x", "密钥"), std::nullopt);
    EXPECT_EQ(AES::Decrypt("AAAA", "密钥"), std::nullopt);
    EXPECT_EQ(AES::Decrypt("no Base64!", "abc"), std::nullopt);
    std::string cut = *AES::Encrypt(std::string(50, 'x'), "abc");
    // Forty characters are still correct Base64, but for 30 bytes, which is no multiple of the
    // 16-byte block. So the cipher must fail here, not the decoding.
    cut.resize(40);
    EXPECT_EQ(AES::Decrypt(cut, "abc"), std::nullopt);
    // The codes tell the direction: 1008 for the failed encryption, 1007 for each of the three
    // decryptions.
    EXPECT_EQ(reports, (std::vector{1008, 1007, 1007, 1007}));
}

TEST(Base64, RefusesWhatIsNone) {
    EXPECT_EQ(Base64::Decode("d2F0ZXI=\n"), "water");
    EXPECT_EQ(Base64::Decode(""), "");
    // Of these only "d2==" is accepted: its 12 bits give the byte "w", and the four left over are
    // dropped. The others have a broken group, misplaced padding or foreign characters.
    for (const char* wrong : {"d2F", "d2F0Z=I=", "d2F0ZXI=d2F0", "d2F0----", "d2==", "d===", "水水水"})
        EXPECT_EQ(Base64::Decode(wrong),
                  std::string_view(wrong) == "d2==" ? std::optional<std::string>("w") : std::nullopt)
            << wrong;
}

TEST(AesCodec, ShiftsThereAndBack) {
    // `kept` has 30 characters, with each Chinese one counted once. Encode drops what comes after
    // them.
    const std::string text = "Protocol-Key_0123456789 中文 and what is cut off",
                      kept = "Protocol-Key_0123456789 中文 and";
    // The keys lie around 26 and at both ends of the range; INT64_MIN is the one that has no
    // positive counterpart.
    for (int64_t key : {int64_t{0}, int64_t{1}, int64_t{25}, int64_t{27}, int64_t{1735633806123},
                        int64_t{-1735633806123}, INT64_MIN, INT64_MAX})
        EXPECT_EQ(AES::Decode(AES::Encode(text, key), key), kept) << key;
    EXPECT_EQ(AES::Encode("ab", 0), Base64::Encode("ab20")) << "both parts turned round twice";
    LogCapture log;
    // Decoding with another key ends in an empty text and a log line, not in an exception.
    EXPECT_EQ(AES::Decode(AES::Encode("abc", 15 * 26), 0), "");
    EXPECT_TRUE(log.Has("Decoding error: The original length cannot be parsed."));
    EXPECT_EQ(AES::Decode("***", 0), "");
}

}  // namespace
