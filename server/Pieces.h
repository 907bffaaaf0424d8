// Pieces of equipment: each kind of creature asks for six, in places of their own. They lie in the same list as its
// fruit and what it carries, whose places are numbered anew.
#pragma once
#include "Session.h"

bool IsPiece(const Equipment& worn);
bool WearsAllPieces(const Card& card);
void PutOnPiece(Session& session, Card& card, int itemId);
