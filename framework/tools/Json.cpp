#include "framework/tools/Json.h"

#include <simdjson.h>

#include <charconv>

namespace GameFramework::Tools {

namespace {

constexpr int deepest = 200;

class BadText : public std::runtime_error {
public:
    BadText() : std::runtime_error("not JSON") {}
};

void AppendEscape(std::string& json, char c) {
    static constexpr char digits[] = "0123456789abcdef";
    json += "\\u00";
    json += digits[(c >> 4) & 15];
    json += digits[c & 15];
}

/// Turns \uXXXX back into characters. Every other backslash is an ordinary character: old texts hold them so.
std::string Unescaped(std::string_view text) {
    std::string result;
    std::u16string units;  // a character may come as two
    for (size_t at = 0; at < text.size();) {
        unsigned unit = 0;
        const char* digits = text.data() + at + 2;
        if (text.substr(at, 2) == "\\u" && at + 6 <= text.size() &&
            std::from_chars(digits, digits + 4, unit, 16).ptr == digits + 4) {
            units += static_cast<char16_t>(unit);
            at += 6;
            continue;
        }
        if (!units.empty()) result += FromUtf16(std::exchange(units, {}));
        const size_t next = std::min(text.find('\\', at + 1), text.size());
        result += text.substr(at, next - at);
        at = next;
    }
    return result + FromUtf16(units);
}

/// Reads leniently: names may stand without quotes, commas may be missing or too many, and closing brackets may be
/// missing at the end of the text.
class Reader {
public:
    explicit Reader(std::string_view text) : text(text) {}

    std::optional<JsonData> Read() {
        Next();
        if (current == '{') return ReadObject();
        if (current == '[') return ReadArray();
        return std::nullopt;
    }

private:
    static constexpr char end = '\0';  // no text holds it

    void NextChar() { current = at < text.size() ? text[at++] : end; }

    /// To the next character that isn't blank. Blanks that end a text whose brackets are still open are an error.
    void Next() {
        if (at >= text.size()) {
            current = end;
            return;
        }
        at = text.find_first_not_of(" \t", at);
        if (at == std::string_view::npos) throw BadText();
        NextChar();
    }

    JsonData ReadValue() {
        if (current == '{') return ReadObject();
        if (current == '[') return ReadArray();
        return ReadScalar();
    }

    JsonData ReadObject() {
        if (++depth > deepest) throw BadText();
        JsonData::Members members;
        std::unordered_map<std::string, size_t> places;  // of the names
        while (current != '}' && current != end && at < text.size()) {
            if (current != ',') {
                std::string name;
                if (!ReadName(name)) break;
                Next();
                JsonData value = ReadValue();
                const size_t place = PlaceOf(name, members, places);
                if (place == members.size()) members.push_back({std::move(name), {}});
                members[place].value = std::move(value);
            }
            Next();
        }
        --depth;
        return JsonData(std::move(members));
    }

    /// Where a member of the name stands already, or the next free place. Large tables are looked up by hash.
    static size_t PlaceOf(const std::string& name, const JsonData::Members& members,
                          std::unordered_map<std::string, size_t>& places) {
        constexpr size_t few = 16;
        if (members.size() < few)
            return static_cast<size_t>(
                std::find_if(members.begin(), members.end(), [&](const auto& each) { return each.name == name; }) -
                members.begin());
        if (places.empty())
            for (size_t i = 0; i < members.size(); ++i) places.emplace(members[i].name, i);
        return places.try_emplace(name, members.size()).first->second;
    }

    /// Everything up to the colon, without quotes. Answers whether there is a name; only a quoted one may be empty.
    bool ReadName(std::string& name) {
        bool quoted = false;
        for (; current != ':' && current != '}' && current != end; NextChar()) {
            if (current == '"')
                quoted = true;
            else if (current != '{')
                name += current;
        }
        name = Unescaped(Trim(name));
        return quoted || !name.empty();
    }

    JsonData ReadArray() {
        if (++depth > deepest) throw BadText();
        JsonData::List elements;
        for (Next(); current != ']' && current != end; Next()) {
            if (current == ',') continue;
            if (current == '}') throw BadText();
            JsonData element = ReadValue();
            if (!element.IsNothing()) elements.push_back(std::move(element));
        }
        --depth;
        return JsonData(std::move(elements));
    }

    JsonData ReadScalar() {
        if (current == '"') {
            const size_t close = std::min(text.find('"', at), text.size());
            const std::string_view inside = text.substr(at, close - at);
            at = std::min(close + 1, text.size());
            return JsonData(Value(Unescaped(inside)));
        }
        if (current == '}' || current == ']') {  // a member without value
            --at;
            return {};
        }
        if (current == end) throw BadText();
        const size_t begin = at - 1;
        const size_t stop = std::min(text.find_first_of("\",}]", begin), text.size());
        const std::string_view word = Trim(text.substr(begin, stop - begin));
        at = stop < text.size() && (text[stop] == ',' || text[stop] == '"') ? stop + 1 : stop;
        switch (current) {
            case 't':
            case 'T':
            case 'f':
            case 'F': return JsonData(Value(EqualNoCase(word, "true")));
            case 'n':
            case 'N': return {};
        }
        if (const auto whole = ParseInt64(word)) return JsonData(Value(*whole));
        if (const auto number = ParseDouble(word)) return JsonData(Value(*number));
        throw BadText();
    }

    std::string_view text;
    size_t at = 0;
    char current = end;
    int depth = 0;
};

}  // namespace

std::optional<JsonData> Json::ToObject(std::string_view text) {
    try {
        if (text.find_first_of("\r\n") == std::string_view::npos) return Reader(text).Read();
        // Texts written by hand are indented; a break and the blank after it count for nothing, wherever they stand.
        std::string oneLine(text);
        for (const char* skipped : {"\r ", "\n ", "\r", "\n"}) oneLine = engine::Replace(oneLine, skipped, "");
        return Reader(oneLine).Read();
    } catch (const BadText&) {
        return std::nullopt;
    }
}

std::string Json::ToJson(const JsonData& data) {
    std::string json;
    WriteData(json, data);
    return WholeCharacters(std::move(json));
}

std::string Json::WholeCharacters(std::string json) {
    return simdjson::validate_utf8(json) ? json : FromUtf16(ToUtf16(json));
}

void Json::WriteText(std::string& json, std::string_view text) {
    json += '"';
    for (size_t at = 0; at < text.size();) {
        const size_t next = std::min(text.find_first_of("\"\r\n\\", at), text.size());
        json += text.substr(at, next - at);
        if (next == text.size()) break;
        // A backslash stands for itself, unless the reader would take what follows for an escape.
        if (text[next] == '\\' && text.substr(next, 2) != "\\u")
            json += '\\';
        else
            AppendEscape(json, text[next]);
        at = next + 1;
    }
    json += '"';
}

void Json::WriteName(std::string& json, std::string_view name) {
    json += '"';
    for (size_t i = 0; i < name.size(); ++i) {
        const char c = name[i];
        const bool atAnEnd = i == 0 || i + 1 == name.size();  // the reader trims names
        const bool special = std::string_view("\"\r\n:{}").find(c) != std::string_view::npos ||
                             (c == '\\' && name.substr(i, 2) == "\\u");
        if (special || (atAnEnd && (c == ' ' || c == '\t')))
            AppendEscape(json, c);
        else
            json += c;
    }
    json += '"';
}

void Json::WriteData(std::string& json, const JsonData& data) {
    const std::string_view type = data.Type();
    bool first = true;
    if (type == DataType::STRING) {
        WriteText(json, data.ToString());
    } else if (type == DataType::BOOL) {
        json += Lower(data.ToString());
    } else if (type == DataType::ARRAY) {
        json += '[';
        for (const JsonData& element : data.GetList()) {
            if (!std::exchange(first, false)) json += ',';
            WriteData(json, element);
        }
        json += ']';
    } else if (type == DataType::OBJECT) {
        json += '{';
        for (const auto& [name, value] : data.GetMembers()) {
            if (!std::exchange(first, false)) json += ',';
            WriteName(json, name);
            json += ':';
            if (value.IsNothing())
                json += "null";
            else
                WriteData(json, value);
        }
        json += '}';
    } else {
        json += data.ToString();
    }
}

}  // namespace GameFramework::Tools
