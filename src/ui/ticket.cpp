#include "ui/ticket.h"

static int presentNumber = 0;

Ticket::Ticket() : number_(presentNumber) {}
bool Ticket::Current() const { return number_ == presentNumber; }
void ExpireTickets() { ++presentNumber; }
