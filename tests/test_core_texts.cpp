// Parsing numbers and typed texts, data files, config tables.
#include "Digest.h"
#include "Scramble.h"
#include "Test.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwConfig.h"
#include "XwStringUtils.h"
#include "XwUtils.h"
#include "item_tables.h"
#include "items_root.h"
#include "tile_map.h"

TEST("Texts that aren't numbers are parsed as 0") {
    const struct {
        const char* text;
        int whole;
        float fraction;
    } cases[] = {{"12", 12, 12},
                 {" -7 ", -7, -7},
                 {"+3", 3, 3},
                 {"010", 10, 10},
                 {"1.5", 0, 1.5f},
                 {"", 0, 0},
                 {"12a", 0, 0},
                 {"a", 0, 0},
                 {"+-3", 0, 0},
                 {"0x10", 0, 0},
                 {"nan", 0, 0},
                 {"1e99", 0, 0},
                 {"99999999999", 0, 99999999999.f}};
    for (const auto& c : cases) {
        CHECK_EQ(XwUtils::ParseInt(c.text), c.whole, c.text);
        CHECK_EQ(XwUtils::ParseFloat(c.text), c.fraction, c.text);
    }
    CHECK_EQ(XwUtils::ParseLong("99999999999"), 99999999999);
    CHECK(XwUtils::ParseBool("true") && XwUtils::ParseBool("1") && !XwUtils::ParseBool("True") &&
          !XwUtils::ParseBool(""));

    for (const char* good : {"1,2,3", "1;2;3", "1,,2,3", " 1, 2, 3"})
        CHECK(XwUtils::ParseVector3(good) == Vec3(1, 2, 3));
    for (const char* bad : {"", "1,2", "1,2,3,4", "1,2;3"}) CHECK(XwUtils::ParseVector3(bad) == Vec3());
    CHECK(XwUtils::ParseVector2("1,2") == Vec2{1, 2} && XwUtils::ParseVector2("1") == Vec2());
}

TEST("Typed texts are recognised as numbers, ids, plain texts and e-mail addresses") {
    const struct {
        const char* text;
        bool numeric, positive, qq, plain, email;
    } cases[] = {
        {"", false, false, false, false, false},
        {"0", true, false, false, true, false},
        {"01234", true, false, false, true, false},
        {"12345", true, true, true, true, false},
        {"12a", false, false, false, true, false},
        {"Ab_1", false, false, false, false, false},
        {"a@b.cd", false, false, false, false, true},
        {"(x.y-z@mail.some-host.org)", false, false, false, false, true},
        {"a@b.c1", false, false, false, false, false},
        {"a@.bcd", false, false, false, false, false},
        {"_@b.cde", false, false, false, false, false},
        {"ab@c..de", false, false, false, false, false},
    };
    for (const auto& c : cases) {
        CHECK_EQ(XwStringUtils::IsNumeric(c.text), c.numeric, c.text);
        CHECK_EQ(XwStringUtils::IsPositiveInt(c.text), c.positive, c.text);
        CHECK_EQ(XwStringUtils::IsQQ(c.text), c.qq, c.text);
        CHECK_EQ(XwStringUtils::IsNumericAndEn(c.text), c.plain, c.text);
        CHECK_EQ(XwStringUtils::IsEmail(c.text), c.email, c.text);
    }
}

TEST("Prices and digests are calculated as the servers do it") {
    Texts::Replace("MONEY_TYPE_FACTOR = 0.01");
    CHECK_EQ(ToText(XwStringUtils::GetRealCurrencyVal(199)), "1.99");
    CHECK_EQ(ToText(XwStringUtils::GetRealCurrencyVal(64800)), "648");
    Texts::Replace("");
    CHECK_EQ(XwStringUtils::GetRealCurrencyVal(199), 0.0);
    CHECK_EQ(XwStringUtils::CentReplaceToUsd("5 Cent, 6 Cents"), "5 USD, 6 USDs");

    CHECK_EQ(XwUtils::GetMD5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    CHECK_EQ(XwUtils::GetMD5("铃"), Digest::Md5("\xE9"));  // only as many bytes as there are characters: one of three
}

namespace {

std::string Scrambled(std::string bytes, std::string_view word) {
    Scramble(bytes, word);
    return bytes;
}

}  // namespace

TEST("Data files can be scrambled, plain or CSV, and replaced for the store review") {
    const TestFolder folder;
    Files::Write("/Xml/RC2/shop.rc2", Scrambled("<a>one\\ntwo</a>\\n", TEXT_SCRAMBLE));
    Files::Write("/Xml/RC2/privacy.rc2", "one\\ntwo");
    Files::Write("/Xml/RandomName/random_name.csv", "a,, b\r\n,,\r\n\r\nc");
    CHECK_EQ(XwFileUtils::ReadXmlFile("/Xml/RC2/shop.rc2"), "<a>one\ntwo</a>\n");
    CHECK_EQ(XwFileUtils::ReadXmlFile("/Xml/RC2/privacy.rc2", false), "one\\ntwo");
    CHECK(XwFileUtils::ReadCSVFile("/Xml/RandomName/random_name.csv") == std::vector<Strings>{{"a", " b"}, {"c"}});

    XwAppManager::SetForApCheck(true);
    Files::Write("/Xml/RC3/privacy.rc2", "review");
    CHECK_EQ(XwFileUtils::ReadXmlFile("/Xml/RC2/privacy.rc2", false), "review");
    CHECK(XwFileUtils::ReadXmlFile("/Xml/RC2/shop.rc2").starts_with("<a>"));
    XwAppManager::SetForApCheck(false);

    TestLog log;
    CHECK(XwFileUtils::ReadXmlFile("/Xml/RC2/none.rc2").empty() && !XwFileUtils::CreateTextureFromFile("none.png"));
    CHECK_EQ(log.Errors(), 1);
}

TEST("A map of 512 x 512 tiles can be read") {
    constexpr size_t TILES = 512 * 512;
    const TestFolder folder;
    PixelMapContext map;
    for (size_t i = 0; i < TILES; ++i) map.m_walkableInfoList.push_back({});
    Files::Write("/Xml/MapsPb/1.pb", Scrambled(rec::Encode(map), TABLE_SCRAMBLE));
    const auto read = XwFileUtils::ReadPbFile<PixelMapContext>("/Xml/MapsPb/1.pb");
    CHECK(read && read->m_walkableInfoList.size() == TILES);
}

static const XwConfig<XwLocalItemList> s_file("/Xml/RC2/items.pb");
static const XwModelManager s_items(s_file, &XwLocalItemList::m_itemList, &XwLocalItemInfo::m_id);

static void WriteItems(const std::string& firstName) {
    XwLocalItemList list;
    list.m_itemList = {{.m_id = 7, .m_name = firstName}, {.m_id = 9, .m_name = "nine"}, {.m_id = 7, .m_name = "again"}};
    Files::Write("/Xml/RC2/items.pb", Scrambled(rec::Encode(list), TABLE_SCRAMBLE));
    ConfigTables::InvalidateAll();
}

TEST("A config table finds its rows by id, and old rows stay valid after a reload") {
    const TestFolder folder;
    WriteItems("seven");
    const auto seven = s_items.Get(7);
    CHECK(seven && seven->m_name == "seven" && seven == s_items.Get(7));
    CHECK(!s_items.Get(8));
    CHECK_EQ(s_items.All().size(), 3u);

    WriteItems("new");
    CHECK(s_items.Get(7)->m_name == "new" && seven->m_name == "seven");

    TestLog log;
    Files::Write("/Xml/RC2/items.pb", "damaged");
    ConfigTables::InvalidateAll();
    CHECK(!s_items.Get(7) && s_file->m_dropList.empty());
    CHECK_EQ(log.Errors(), 1);  // logged once, not at every access
    ConfigTables::InvalidateAll();
}

TEST("An XML table reads the declared fields and ignores others") {
    struct Slot {
        int cost = 5;
        bool open = false;
        std::string name = "?";
    };
    const TestFolder folder;
    const XwModelManagerXml<Slot> slots("/Xml/RC2/slots.rc2",
                                        {{"cost", &Slot::cost}, {"isOpen", &Slot::open}, {"name", &Slot::name}});
    Files::Write("/Xml/RC2/slots.rc2",
                 Scrambled("<root><slot><cost>12</cost><isOpen>true</isOpen><other>1</other></slot>"
                           "<slot><name>a&amp;b</name><cost>x</cost></slot></root>",
                           TEXT_SCRAMBLE));
    CHECK_EQ(slots.All().size(), 2u);
    CHECK(slots.All()[0].cost == 12 && slots.All()[0].open && slots.All()[0].name == "?");
    CHECK(slots.All()[1].cost == 0 && !slots.All()[1].open && slots.All()[1].name == "a&b");
}
