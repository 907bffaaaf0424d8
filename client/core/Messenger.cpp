#include "Messenger.h"

#include "Engine.h"
#include "Log.h"

struct Channel {
    const char* name = "";
    std::vector<AnyCallback> listeners;
    int running = 0;                   // broadcasts in progress; until they end, listeners keep their positions
    bool hasRemovedListeners = false;  // the list contains removed or destroyed listeners
    bool permanent = false;

    void RemoveDeadListeners() {
        if (running) return;
        std::erase_if(listeners, [](const AnyCallback& l) { return !l || l.IsGone(); });
        hasRemovedListeners = false;
    }
};

namespace {
Channel* Channels() {
    // Never destroyed, since static objects remove their listeners late.
    static Channel* const channels = new Channel[XwMacro::E_MAX];
    return channels;
}
}  // namespace

std::string AnyCallback::GetName() const { return m_type ? NameOf(*m_type) : "none"; }

bool Messenger::HasListeners(int event) { return !Channels()[event].listeners.empty(); }

void Messenger::Add(int event, const char* name, AnyCallback listener) {
    Channel& channel = Channels()[event];
    channel.name = name;
    // Removes the listeners of closed windows before the list grows. Otherwise they would pile up for an event that is
    // never broadcast.
    if (channel.listeners.size() == channel.listeners.capacity()) channel.RemoveDeadListeners();
    channel.listeners.push_back(std::move(listener));
}

void Messenger::Remove(int event, const AnyCallback& listener) {
    Channel& channel = Channels()[event];
    const auto found = std::find(channel.listeners.begin(), channel.listeners.end(), listener);
    if (found == channel.listeners.end()) return;
    if (channel.running) {
        *found = {};
        channel.hasRemovedListeners = true;
    } else channel.listeners.erase(found);
}

Messenger::Round::Round(int event) : m_channel(Channels()[event]), m_end(m_channel.listeners.size()) {
    ++m_channel.running;
}

Messenger::Round::~Round() {
    if (--m_channel.running == 0 && m_channel.hasRemovedListeners) m_channel.RemoveDeadListeners();
}

bool Messenger::Round::Next() {
    while (m_at < m_end) {
        const AnyCallback& next = m_channel.listeners[m_at++];
        if (next && !next.IsGone()) {
            listener = next;  // a copy, since listeners added during the call may reallocate the list
            return true;
        }
        m_channel.hasRemovedListeners = true;
    }
    return false;
}

void Messenger::Round::LogException() const { LogCaught(std::string(m_channel.name) + " in " + listener.GetName()); }

void Messenger::MarkAsPermanent(int event) { Channels()[event].permanent = true; }

void Messenger::Cleanup() {
    for (Channel& channel : std::span(Channels(), XwMacro::E_MAX)) {
        if (channel.permanent) continue;
        for (AnyCallback& listener : channel.listeners) listener = {};
        channel.hasRemovedListeners = true;
        channel.RemoveDeadListeners();
    }
}

void Messenger::PrintEventTable() {
    Log::Info("\t\t\t=== MESSENGER PrintEventTable ===");
    for (const Channel& channel : std::span(Channels(), XwMacro::E_MAX)) {
        if (channel.listeners.empty()) continue;
        std::string line = std::string("\t\t\t") + channel.name + "\t\t";
        for (const AnyCallback& listener : channel.listeners) line += listener.GetName() + " ";
        Log::Info(line);
    }
    Log::Info("\t\t\t=================================");
}
