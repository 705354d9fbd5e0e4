#include "network_view/found_units.h"

#include "bus/polling/poll_list.h"
#include "core/network_files.h"
#include "core/shared_state.h"
#include "phone_book/phone_book.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"

bool NetworkKeepsFiles() {
  return !SingleControllerMode && !SafeFileName(NetworkName).isEmpty() && NetworkName != AutoPollNetwork;
}

void StorePollList() {
  if (!NetworkKeepsFiles()) return;
  QList<Address> present;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (UnitPresent[unit]) present.append(unit);
  }
  // A unit that is switched off today stays in the list. A damaged list has nothing worth keeping.
  const auto stored = HasOwnPollList(NetworkName) ? ReadPollList(NetworkName) : std::nullopt;
  if (present.isEmpty() || (stored && present.size() < stored->size())) return;

  RecordWriter list;
  list << static_cast<int>(present.size());
  list.EndLine();
  for (const Address unit : present) {
    list << unit;
    list.EndLine();
  }
  for (qsizetype i = 0; i < present.size(); ++i) {
    list << QString();
    list.EndLine();
  }
  const QString name = PollListFile(NetworkName);
  if (ReadTextFile(FileToRead(name)) == list.Text() || WriteTextFile(FileToWrite(name), list.Text())) return;
  ShowMessage("The list of the units of " + NetworkName +
                  " could not be saved. At the next connection, tick \"Check for new controllers\".",
              "Zelvo", MessageIcon::Error);
}
