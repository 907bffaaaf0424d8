#include <sstream>

#include "Clock.h"
#include "Digest.h"
#include "Format.h"
#include "RandomStream.h"
#include "Test.h"
#include "Texts.h"
#include "Utf.h"

TEST("Format fills in the placeholders that the game's texts use, and leaves others alone") {
    CHECK_EQ(Format("({0}/{1})", size_t(3), 50), "(3/50)");
    CHECK_EQ(Format("{1}{0}{1} {{0}}", "a", std::string("b")), "bab {0}");
    CHECK_EQ(Format("{0:D2}:{1:d2}:{2:D02}|{0:d3}|{0:D1}", 7, 12, 123), "07:12:123|007|7");
    CHECK_EQ(Format("{0:D2} {0} {1}", -5, INT64_MIN), "-05 -5 -9223372036854775808");
    struct Row {
        float value;
        const char *plain, *one, *leastOne, *two;
    };
    const Row rows[] = {{0.46f, "0.46", ".5", "0.5", "0.46"},
                        {12, "12", "12", "12", "12.00"},
                        {0, "0", "", "0", "0.00"},
                        {0.285f, "0.285", ".3", "0.3", "0.29"},
                        {-0.04f, "-0.04", "", "0", "-0.04"},
                        {99.96f, "99.96", "100", "100", "99.96"},
                        {0.1f + 0.2f, "0.3", ".3", "0.3", "0.30"},
                        {1234567.8f, "1234568", "1234568", "1234568", "1234568.00"},
                        {0.00001f, "0.00001", "", "0", "0.00"},
                        {-2.5e9f, "-2500000000", "-2500000000", "-2500000000", "-2500000000.00"}};
    for (const Row& r : rows) {
        CHECK_EQ(Format("{0}|{0:#.#}|{0:#0.#}|{0:f2}", r.value),
                 Format("{0}|{1}|{2}|{3}", r.plain, r.one, r.leastOne, r.two));
    }
    CHECK_EQ(Format("{0} {0:#0.##} {0:0.0}", 1.0 / 3), "0.333333333333333 0.33 0.3");
    for (const char* harmless :
         {"{", "}", "{}", "{x}", "a{0", "{5}", "{0;2}", "{-1}", "{99999999999999999999}", "100%s%n"})
        CHECK_EQ(Format(harmless, 1), harmless);
    CHECK_EQ(Format("{0:D999999999}", 1).size(), size_t(99));
}

TEST("Texts come from a table that can be replaced") {
    Texts::Replace(
        "\xEF\xBB\xBF// a comment = x\r\n\tA = first\nB = 剩余{0}天\\n{1:D2} = 1 \n\nnothing\nC =\nA=second // "
        "stays\n");
    CHECK_EQ(Text("A"), "second // stays");
    CHECK_EQ(Text("B", 3, 4), "剩余3天\n04 = 1");
    CHECK_EQ(Text("C"), "C");
    CHECK(Texts::Has("B") && !Texts::Has("C") && !Texts::Has("nothing"));
    Texts::Replace("");
    CHECK_EQ(Text("B", 3), "B");
}

TEST("Dates count ticks since year 1, print in all formats, and convert to local time and back") {
    CHECK_EQ(DateTime(1970, 1, 1).Ticks(), 621355968000000000);
    const DateTime date(2024, 2, 29, 7, 5, 9);
    CHECK_EQ(date.ToString("yyyy-MM-dd HH:mm:ss|yyyy.MM.dd  HH:mm:ss|M月d日 yy|fff"),
             "2024-02-29 07:05:09|2024.02.29  07:05:09|2月29日 24|000");
    CHECK_EQ(date.ToString("d"), "02/29/2024");
    CHECK_EQ(date.DayOfWeek(), 4);
    CHECK_EQ(date.AddDays(1).Day(), 1);
    CHECK_EQ((date.AddSeconds(90061.5) - date).Days(), 1);
    const TimeSpan span = TimeSpan::FromSeconds(90061.5);
    CHECK_EQ(
        Format("{0} {1} {2} {3} {4}", span.Days(), span.Hours(), span.Minutes(), span.Seconds(), span.Milliseconds()),
        "1 1 1 1 500");
    CHECK_EQ(DateTime::FromUnixMs(1709190309123).ToUnixMs(), 1709190309123);

    // New York, where 2:30 is skipped in spring and 1:30 comes twice in autumn.
    const char* const before = getenv("TZ");
    const std::string old = before ? before : "";
    setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
    tzset();
    CHECK_EQ(DateTime(2024, 7, 1, 12).ToLocal().Hour(), 8);
    CHECK_EQ(DateTime(2024, 1, 1, 12).ToLocal().Hour(), 7);
    for (const DateTime& utc : {DateTime(2024, 3, 10, 6, 59), DateTime(2024, 3, 10, 7), DateTime(2024, 11, 3, 4),
                                DateTime(2024, 11, 3, 7), DateTime(1960, 1, 1)})
        CHECK_EQ(utc.ToLocal().ToUtc().ToString("yyyy-MM-dd HH:mm"), utc.ToString("yyyy-MM-dd HH:mm"));
    Clock::Set(DateTime(2024, 7, 1, 12));
    CHECK_EQ(Clock::Now().ToString("HH:mm"), "08:00");
    before ? setenv("TZ", old.c_str(), 1) : unsetenv("TZ");
    tzset();
    Clock::Start(DateTime(2024, 7, 1, 12));
    CHECK(Clock::UtcNow() - DateTime(2024, 7, 1, 12) < TimeSpan::FromSeconds(1));
}

TEST("Digests and ciphers agree with their standards") {
    CHECK_EQ(Digest::Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    for (const auto& [plain, coded] :
         std::map<std::string, std::string>{{"", ""}, {"f", "Zg=="}, {"foob", "Zm9vYg=="}, {"foobar", "Zm9vYmFy"}}) {
        CHECK_EQ(Digest::ToBase64(plain), coded);
        CHECK_EQ(Digest::FromBase64(coded).value_or("none"), plain);
    }
    CHECK(!Digest::FromBase64("Zg=") && !Digest::FromBase64("Z*g="));
    // The same as: openssl enc -des-cbc -K 3132333435363738 -iv 3132333435363738
    const std::string secret = Digest::EncryptDes("hello world", "12345678").value();
    CHECK_EQ(Digest::ToBase64(secret), "CyqS6B+0nOGkMmaqyup7gQ==");
    CHECK_EQ(Digest::DecryptDes(secret, "12345678").value_or("none"), "hello world");
    CHECK_EQ(Digest::DecryptDes(Digest::EncryptDes("", "12345678").value(), "12345678").value_or("none"), "");
    CHECK(!Digest::EncryptDes("x", "short") && !Digest::DecryptDes("seven..", "12345678") &&
          !Digest::DecryptDes(secret, "87654321"));
}

TEST("Text lengths count UTF-16 units, and invalid UTF-8 bytes are replaced") {
    CHECK_EQ(Utf::Length("a铃🔔"), 4);
    CHECK_EQ(Utf::Weight("a铃🔔é"), 9);
    CHECK_EQ(Utf::Cut("a铃🔔b", 3), "a铃");
    CHECK_EQ(Utf::Cut("a铃🔔b", 4), "a铃🔔");
    CHECK_EQ(Utf::Encode(Utf::Decode("a铃🔔")), "a铃🔔");
    for (const char* broken : {"\x80", "\xC0\xAF", "\xE9", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"})
        CHECK_EQ(Utf::Decode(broken), std::u32string(strlen(broken), 0xFFFD));
    CHECK(Utf::SameName("x_Follow铃", "X_follow铃") && !Utf::SameName("ab", "abc"));
}

TEST("A random stream is the same on every machine, and stays within its bounds") {
    RandomStream a(42), b(42), c(43);
    Strings drawn;
    for (int i = 0; i < 6; ++i) drawn.push_back(ToText(a.Range(5, 15)));
    CHECK_EQ(drawn, (Strings{"12", "6", "7", "8", "5", "13"}));
    CHECK(std::abs(b.Value() - 0.741565f) < 1e-6f);
    int counts[10] = {}, hits = 0;
    for (int i = 0; i < 100000; ++i) {
        ++counts[c.Range(5, 15) - 5];
        hits += c.Chance(0.06f);
        const float f = c.Range(-0.1f, 0.3f);
        CHECK(f >= -0.1f && f <= 0.3f);
    }
    for (int count : counts) CHECK(std::abs(count - 10000) < 500);
    CHECK(std::abs(hits - 6000) < 400);
    CHECK(c.Chance(1) && !c.Chance(0));
    CHECK_EQ(c.Range(3, 3), 3);
    CHECK(c.Range(INT32_MIN, INT32_MAX) != c.Range(INT32_MIN, INT32_MAX));
}
