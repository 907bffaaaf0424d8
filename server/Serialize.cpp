#include "Serialize.h"

#include "Utf.h"

std::string_view TakeName(std::string_view& names) {
    const std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 2));  // and the space after the comma
    return name;
}

void JsonWriter::AddText(std::string_view text) {
    json += '"';
    for (const char letter : text) {
        constexpr char DIGITS[] = "0123456789abcdef";
        if (letter == '"' || letter == '\\') (json += '\\') += letter;
        else if (uint8_t(letter) >= ' ') json += letter;
        else ((json += "\\u00") += DIGITS[letter / 16]) += DIGITS[letter % 16];
    }
    json += '"';
}

void JsonReader::SkipSpaces() { m_rest.remove_prefix(std::min(m_rest.find_first_not_of(" \n\r\t"), m_rest.size())); }
bool JsonReader::Take(char sign) {
    SkipSpaces();
    if (!m_rest.starts_with(sign)) return false;
    m_rest.remove_prefix(1);
    return true;
}

void JsonReader::Require(char sign) {
    if (!Take(sign))
        throw std::runtime_error(std::string("no ") + sign + " before " + std::string(m_rest.substr(0, 20)));
}

std::string JsonReader::TakeText() {
    std::string text;
    Require('"');
    for (size_t end; (end = m_rest.find_first_of("\"\\")) != m_rest.npos;) {
        text += m_rest.substr(0, end);
        const char sign = m_rest[end];
        m_rest.remove_prefix(end + 1);
        if (sign == '"') return text;
        const char kind = m_rest.empty() ? ' ' : m_rest[0];
        m_rest.remove_prefix(std::min<size_t>(1, m_rest.size()));
        constexpr std::string_view KINDS = "bfnrt", SIGNS = "\b\f\n\r\t";
        uint32_t code = 0;
        if (kind == 'u') {
            const std::string_view digits = m_rest.substr(0, 4);
            std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
            m_rest.remove_prefix(digits.size());
            text += Utf::Encode(char32_t(code));
        } else if (const size_t known = KINDS.find(kind); known != KINDS.npos) text += SIGNS[known];
        else text += kind;
    }
    throw std::runtime_error("a text has no end");
}

std::string_view JsonReader::TakeNumber() {
    SkipSpaces();
    const std::string_view number = m_rest.substr(0, m_rest.find_first_of(",]} \n\r\t"));
    if (number.empty() || number.find_first_of("\"[{:") != number.npos)
        throw std::runtime_error("no number before " + std::string(m_rest.substr(0, 20)));
    m_rest.remove_prefix(number.size());
    return number;
}

void JsonReader::Skip() {
    for (const char* signs : {"[]", "{}"})
        if (Take(signs[0])) {
            while (!Take(signs[1])) {
                Skip();
                if (!Take(',')) Take(':');
            }
            return;
        }
    SkipSpaces();
    if (m_rest.starts_with('"')) TakeText();
    else TakeNumber();
}
