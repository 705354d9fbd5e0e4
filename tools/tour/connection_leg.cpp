#include "tools/tour/legs.h"

void ConnectionLeg(Tour& tour) {
  const QString phoneBook = "frmKVSWNetworkPhoneBookX", entry = "frmKVSWAddNewNetworkX";
  tour.Picture(ConnectionWindowName, "window");
  tour.Click(ConnectionWindowName, "cmdPhoneBook");
  tour.Picture(phoneBook, "phone-book");
  tour.Click(phoneBook, "cmdEdit");
  tour.Picture(entry, "phone-book-entry");
  tour.Click(entry, "cmdCancel");
  tour.Click(phoneBook, "cmdDone");
  tour.Connect();
  tour.Wait(8);
  tour.Picture("frmKVSWSplash", "search");
}
