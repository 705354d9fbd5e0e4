// Tells a handler that has waited whether the user is still looking at what it was doing.
#pragma once

// Taken at the start of a handler; no longer current once another device or tab was chosen, or the window
// closed.
class Ticket {
 public:
  Ticket();
  bool Current() const;

 private:
  int number_;
};

// Whoever changes the selection or the tab calls this.
void ExpireTickets();
