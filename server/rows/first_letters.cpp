// Letters from the people of the valley to whoever has come so far for the first time.
#include "Letters.h"
#include "Server.h"
#include "Table.h"

namespace {

constexpr int COPPER_BELL = 100200003, ROUGH_STONE = 100430001;

struct FirstLetter {
    int level;
    const char *sender, *portrait, *title, *text;
    rec::List<ItemMsg> items;
};
const FirstLetter LETTERS[] = {
    {1,
     "老纪",
     "Npc_Ji",
     "欢迎来橡铃镇",
     "钟响了，我就知道有人到了。\n三只铜铃你先拿着，山谷里的都爱听。\n设置里有个填兑换码的地方，"
     "填「晚饭六点」，还有一份。",
     {{.itemId = COPPER_BELL, .itemCount = 3}}},
    {14, "风很大", "VN2_Hero_Shi", "晚饭会还有椅子", "我们行会六点开饭。你这个个头，进得来了。\n来之前把手洗了。", {}},
    {15,
     "大江",
     "Npc_Dajiang",
     "船底捡的",
     "船底刮下来一块石头，看着不一般。\n拿去工作台上磨磨看，里头兴许有本事。",
     {{.itemId = ROUGH_STONE, .itemCount = 1}}},
    {25,
     "四位师傅",
     "Npc_Season_1",
     "茶泡上了",
     "听说你走得挺远了。我们四个一人守一季，随时来坐，随时来打。\n茶凉得慢，不急。",
     {}}};

struct Post {
    size_t written = 0;
    static constexpr const char* NAME = "firstLetters";
    template <class V>
    void Each(V& v) {
        v(written);
    }
};

}  // namespace

SERVER_ROWS(first_letters) {
    table.After([](Session& session) {
        Player& player = session.player;
        for (size_t& next = player.Get<Post>().written;
             player.info.id && next < std::size(LETTERS) && player.info.level >= LETTERS[next].level; ++next) {
            const FirstLetter& letter = LETTERS[next];
            SendMail(session.server, player, letter.title, letter.text, letter.items,
                     {.name = letter.sender, .iconUrl = letter.portrait});
        }
    });
}
