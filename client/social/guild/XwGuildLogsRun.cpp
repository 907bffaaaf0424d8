#include "XwGuildLogsRun.h"

#include <ranges>

#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwServerTime.h"

XW_COMPONENT(XwGuildLogsRun)

void XwGuildLogsRun::Create() { ResourceMgr::CreateUiPrefab("XwGuildLogs"); }
void XwGuildLogsRun::CloseWindow() { Destroy(GetObject()); }
void XwGuildLogsRun::Created() {
    OnReply(&XwGuildLogsRun::Show);
    HttpMgr::HttpCmdWaitingRequest(AllianceLogListCS{});
}

void XwGuildLogsRun::Show(const AllianceLogListSC& log) {
    std::vector<std::pair<DateTime, std::string>> days;  // the newest first, also within a day
    for (const Alliancelog& entry : std::views::reverse(log.logMsgs)) {
        const DateTime time = XwServerTime::ToDateTime(XwServerTime::ToMs(entry.logTime));
        auto day = std::ranges::find(days, time.Date(), &std::pair<DateTime, std::string>::first);
        if (day == days.end()) day = days.insert(days.end(), {time.Date(), ""});
        day->second += time.ToString("\nHH:mm   ") + entry.content;
    }
    SetActive(m_nothing, days.empty());
    std::string all;
    for (const auto& [day, lines] : days)
        all += Format("{0}[568EE0]{1}[-]{2}", all.empty() ? "" : "\n\n", Text("GUILD_LOG_DAY", day.Month(), day.Day()),
                      lines);
    m_text->SetText(all);
}
