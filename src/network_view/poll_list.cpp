#include "network_view/poll_list.h"

#include "core/network_files.h"
#include "core/shared_state.h"
#include "phone_book/phone_book.h"
#include "platform/program_files.h"
#include "platform/text_file.h"

bool NetworkKeepsFiles() {
  return !SingleControllerMode && !SafeFileName(NetworkName).isEmpty() && NetworkName != AutoPollNetwork;
}

void StorePollList() {
  if (!NetworkKeepsFiles()) return;
  QList<Address> present;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (UnitPresent[unit]) present.append(unit);
  }
  const QString name = PollListFile(NetworkName);
  RecordReader stored(ReadTextFile(FileToRead(name)).value_or(QString()));
  if (present.isEmpty() || present.size() < stored.NextNumber()) return;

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
  WriteTextFile(FileToWrite(name), list.Text());
}
