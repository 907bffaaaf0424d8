#pragma once
class Player;
class Server;
// Gives the player a house in the home land, with empty fields and seats.
void GiveHouse(Server& server, int areaId, int houseId, const Player& owner);
