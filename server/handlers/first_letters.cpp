// Mails for players who reach a level, from content/world/letters.txt.
#include "Drops.h"
#include "Letters.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "story_chat_tables.h"

namespace {

struct SentLetters {
    int written = 0;  // from older saved games: all mails up to this number have been sent
    std::vector<int> sent;
    SAVED("firstLetters", written, sent)
};

enum Part { TITLE, WORDS, SENDER, PORTRAIT };
std::string Read(int letter, Part part) {
    constexpr int FIRST_ID = 541'000'000, IDS_PER_LETTER = 10;
    const auto& lines = GetTable<StoryChatList>("storyChat").m_list;
    const auto line =
        std::ranges::find(lines, FIRST_ID + letter * IDS_PER_LETTER + part, &XwLocalStoryChatInfo::m_StoryChatId);
    return line == lines.end() ? "" : std::string(line->m_ChatContent);
}

}  // namespace

SERVER_HANDLERS(first_letters) {
    router.AfterRequest([](Session& session) {
        static const auto s_letters = ReadXmlTable("letters");
        Player& player = session.player;
        if (!player.info.id) return;
        SentLetters& post = player.Get<SentLetters>();
        for (const auto& letter : s_letters) {
            const int id = letter.at("letter");
            if (player.info.level < letter.at("level") || id <= post.written || std::ranges::count(post.sent, id))
                continue;
            post.sent.push_back(id);
            SendMail(session.server, player, Read(id, TITLE), Read(id, WORDS),
                     RollDrop(session.server, letter.contains("drop") ? letter.at("drop") : 0),
                     {.name = Read(id, SENDER), .iconUrl = Read(id, PORTRAIT)});
        }
    });
}
