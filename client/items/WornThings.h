// Sends the requests that change what a creature wears: equipment, a fruit, a carried item, or stones. Servers may
// confirm them without sending the changed creature. Then the client's own copy of it gets the new things here.
#pragma once
#include "AnyRequest.h"
#include "XwSingleton.h"
#include "creature.h"

class WornThings : public XwSingleton<WornThings> {
public:
    // Shows the waiting window. `after` is the creature as it will be once the server has accepted.
    static void Request(const AnyRequest& request, const Card& before, const Card& after);

private:
    friend XwSingleton;
    WornThings();
    void OnStone(const SetPStoneCS& reply);
    void OnAccepted();
    void OnRefused() { m_before = m_after = {}; }

    Card m_before, m_after;  // of the pending request; empty if there is none
};
