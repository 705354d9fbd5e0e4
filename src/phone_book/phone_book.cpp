#include "phone_book/phone_book.h"

#include <algorithm>

#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"

namespace {

const QString FileName = "NetworkNames.dat";

// Two values share a field of the file. The first ends at the mark, so it can't hold it.
struct SharedField {
  QChar mark;

  QString First(const QString& field) const { return field.section(mark, 0, 0); }
  QString Second(const QString& field) const { return field.section(mark, 1); }
  QString Join(const QString& first, const QString& second) const {
    return QString(first).remove(mark) + mark + second;
  }
};

const SharedField NameAndContact{QChar(0xB0)};
const SharedField Numbers{'&'};
const SharedField HostAndPort{'&'};

// The fields behind the names and the numbers, in the order of the file.
constexpr QString PhoneBookEntry::*PlainFields[] = {
    &PhoneBookEntry::street,      &PhoneBookEntry::cityLine,        &PhoneBookEntry::connectUsing,
    &PhoneBookEntry::linkType,    &PhoneBookEntry::temperatureUnit, &PhoneBookEntry::outsideLine,
    &PhoneBookEntry::callWaiting,
};

bool unreadable = false;  // the file is there, but couldn't be read

// Each entry is read from its own line, so that a damaged one can't shift the others.
PhoneBookEntry ReadEntry(const QString& line) {
  RecordReader fields(line);
  PhoneBookEntry entry;
  const QString names = fields.Next();
  entry.name = NameAndContact.First(names);
  entry.contact = NameAndContact.Second(names);
  const QString numbers = fields.Next();
  entry.modemNumber = Numbers.First(numbers);
  entry.voiceNumber = Numbers.Second(numbers);
  for (const auto field : PlainFields) entry.*field = fields.Next();
  return entry;
}

void WriteEntry(RecordWriter& file, const PhoneBookEntry& entry) {
  QStringList fields{NameAndContact.Join(entry.name, entry.contact),
                     Numbers.Join(entry.modemNumber, entry.voiceNumber)};
  for (const auto field : PlainFields) fields << entry.*field;
  for (QString& field : fields) file << field.remove('\n').remove('\r');
  file.EndLine();
}

}  // namespace

bool PhoneBookEntry::UsesModem() const { return linkType == "Modem" && !IsComPort(connectUsing); }
QString PhoneBookEntry::Host() const {
  return linkType.contains(HostAndPort.mark) ? HostAndPort.First(linkType) : QString();
}
QString PhoneBookEntry::TcpPort() const { return HostAndPort.Second(linkType); }

QString LinkTypeOf(const QString& connection, const QString& host, const QString& port) {
  return connection == TcpConnection ? HostAndPort.Join(host, port) : "Modem";
}

QString GetNetworkNamesPath() { return FileToWrite(FileName); }

bool LoadPhoneBook() {
  PhoneBook.clear();
  const QString path = FileToRead(FileName);
  const auto text = ReadTextFile(path);
  unreadable = !path.isEmpty() && !text;
  if (!text) return false;
  for (const QString& line : text->split('\n'))
    if (!line.trimmed().isEmpty()) PhoneBook.append(ReadEntry(line));
  return true;
}

bool SavePhoneBook(const PhoneBookEntries& entries) {
  if (unreadable) return false;
  RecordWriter file;
  for (const PhoneBookEntry& entry : entries) WriteEntry(file, entry);
  if (!WriteTextFile(GetNetworkNamesPath(), file.Text())) return false;
  PhoneBook = entries;
  return true;
}

void SayPhoneBookNotSaved() {
  ShowMessage(GetNetworkNamesPath() + " could not be saved." +
                  (unreadable ? "\nIt is there but cannot be read, and is left as it is." : ""),
              "Network Phone Book", MessageIcon::Error);
}

void SortPhoneBook(PhoneBookEntries& entries) {
  std::stable_sort(entries.begin(), entries.end(),
                   [](const PhoneBookEntry& a, const PhoneBookEntry& b) { return a.name < b.name; });
}

QStringList NetworksInPhoneBook() {
  QStringList names;
  for (const PhoneBookEntry& entry : PhoneBook) names.append(entry.name);
  return names;
}

int FindNetwork(const QString& name) {
  const auto found = std::find_if(PhoneBook.cbegin(), PhoneBook.cend(),
                                  [&](const PhoneBookEntry& entry) { return entry.name == name; });
  return found == PhoneBook.cend() ? -1 : static_cast<int>(found - PhoneBook.cbegin());
}

QString StoredNameOf(const QString& typed) {
  if (FindNetwork(typed) >= 0) return typed;
  for (const PhoneBookEntry& entry : PhoneBook)
    if (entry.name.trimmed().compare(typed.trimmed(), Qt::CaseInsensitive) == 0) return entry.name;
  return typed;
}

bool IsComPort(const QString& connection) { return connection.startsWith("COM"); }
