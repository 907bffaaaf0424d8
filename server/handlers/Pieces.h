// Pieces of equipment. Each species wears six particular ones, each in its own place. They are in the same list as a
// creature's fruit and carried item, which number their places separately.
#pragma once
#include "Session.h"

bool IsPiece(const Equipment& worn);
bool WearsAllPieces(const Card& card);
void PutOnPiece(Session& session, Card& card, int itemId);
