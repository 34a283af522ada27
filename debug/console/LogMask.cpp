#include "debug/console/LogMask.h"

#include "debug/core/StringTools.h"

namespace CommonGameModule::Debugger {

namespace {

constexpr std::string_view secretNames[] = {
    "token",   "secret", "password", "passwd",    "pwd",    "authorization", "cookie",   "session",  "apikey",
    "api_key", "appkey", "app_key",  "email",     "mobile", "idcard",        "realname", "username", "userid",
    "user_id", "openid", "deviceid", "device_id", "dev_id", "latitude",      "longitude"};

bool IsNamePart(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-'; }
bool IsBlank(char c) { return c == ' ' || c == '\t'; }
bool IsQuote(char c) { return c == '"' || c == '\''; }

/// The name before a ":" or "=", without quotes around it.
std::string_view NameBefore(std::string_view line, size_t sign) {
    size_t end = sign;
    while (end > 0 && (IsBlank(line[end - 1]) || IsQuote(line[end - 1]) || line[end - 1] == '\\')) --end;
    size_t begin = end;
    while (begin > 0 && IsNamePart(line[begin - 1])) --begin;
    return line.substr(begin, end - begin);
}

struct Span {
    size_t begin, end;
};

/// The value behind a sign: what is quoted, or one word; with "Bearer" the word after it, too.
Span ValueBehind(std::string_view line, size_t sign) {
    size_t begin = sign + 1;
    while (begin < line.size() && (IsBlank(line[begin]) || line[begin] == '\\')) ++begin;
    if (begin < line.size() && IsQuote(line[begin])) {
        // In a text within a text both quotes are escaped; else an escaped one belongs to the value.
        const char quote = line[begin];
        const bool isInner = begin > 0 && line[begin - 1] == '\\';
        size_t end = ++begin;
        while (end < line.size() && line[end] != (isInner ? '\\' : quote)) end += !isInner && line[end] == '\\' ? 2 : 1;
        return {begin, std::min(end, line.size())};
    }
    const auto wordEnd = [&](size_t from) {
        return std::min(line.find_first_of(" \t\r\n,;&}])\"'<", from), line.size());
    };
    size_t end = wordEnd(begin);
    const std::string_view word = line.substr(begin, end - begin);
    if ((EqualNoCase(word, "Bearer") || EqualNoCase(word, "Basic")) && end + 1 < line.size()) end = wordEnd(end + 1);
    return {begin, end};
}

bool SaysNothing(std::string_view value) {
    return value.empty() || EqualNoCase(value, "true") || EqualNoCase(value, "false") || EqualNoCase(value, "null");
}

std::string HideSecrets(std::string_view line) {
    std::string shown;
    size_t done = 0;
    for (size_t sign = line.find_first_of(":="); sign != std::string_view::npos;
         sign = line.find_first_of(":=", sign + 1)) {
        if (sign < done || !IsSecretName(NameBefore(line, sign))) continue;
        const Span value = ValueBehind(line, sign);
        if (SaysNothing(line.substr(value.begin, value.end - value.begin))) continue;
        shown.append(line.substr(done, value.begin - done)).append("***");
        done = value.end;
    }
    return shown.append(line.substr(done));
}

bool IsPlain(std::string_view line) {
    return std::none_of(line.begin(), line.end(),
                        [](char c) { return (c >= 0 && c < ' ' && c != '\n' && c != '\t') || c == 0x7F || c < 0; });
}

/// "\x1B" for what has no picture; broken letters become U+FFFD.
std::string Visible(std::string_view line) {
    std::string text;
    text.reserve(line.size());
    for (const char32_t letter : ToCodePoints(line)) {
        if (letter == '\r') continue;
        if ((letter < ' ' && letter != '\n' && letter != '\t') || (letter >= 0x7F && letter < 0xA0)) {
            constexpr const char* digits = "0123456789ABCDEF";
            text.append("\\x").append({digits[letter / 16], digits[letter % 16]});
        } else {
            AppendUtf8(text, letter);
        }
    }
    return text;
}

}  // namespace

bool IsSecretName(std::string_view name) {
    if (name.size() < 3) return false;
    const std::string lower = Lower(name);
    return std::any_of(std::begin(secretNames), std::end(secretNames),
                       [&](std::string_view secret) { return lower.find(secret) != std::string::npos; });
}

std::string MaskedLine(std::string_view line) {
    std::string text = HideSecrets(line.substr(0, MostLineBytes));
    if (!IsPlain(text)) text = Visible(text);
    if (line.size() > MostLineBytes) text += Format("{0} [{1} bytes, cut]", UGUI::StringTools::Cut, line.size());
    return text;
}

}  // namespace CommonGameModule::Debugger
