#include "Table.h"

#include "Log.h"

namespace {
std::map<std::string, void (*)(Table&)>& Features() {
    static std::map<std::string, void (*)(Table&)> features;
    return features;
}
}  // namespace

Table::Feature::Feature(const char* name, void (*rows)(Table&)) {
    if (!Features().emplace(name, rows).second)
        throw std::logic_error("two files have SERVER_ROWS for " + std::string(name));
}

Table::Table() {
    for (const auto& [name, rows] : Features()) rows(*this);
}

void Table::TellNews(Session& session) const {
    for (const auto& tell : m_news) try {
            tell(session);
        } catch (const std::exception& error) {  // the others are told all the same
            Log::Error(std::string("server, news: ") + error.what());
        }
}

void Table::Add(int msgId, const Row& row) {
    if (!(row.door == Fight ? m_fightRows : m_rows).emplace(msgId, row).second)
        throw std::logic_error("two rows answer message " + std::to_string(msgId) + " " + EnumName(ProtocolId(msgId)));
}
