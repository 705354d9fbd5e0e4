// The networks that the user knows, one entry each, and the file that keeps them.
#pragma once

#include <QList>
#include <QStringList>

inline const QString TcpConnection = "TCP/IP";  // the connection that is neither a port nor a modem

// The connection window offers this one when no other is known; it keeps the latest connection's settings.
inline const QString AutoPollNetwork = "New_Network_AutoPoll";
inline const QString LastPollNetwork = "NetworkFromLastPoll";

struct PhoneBookEntry {
  QString name;
  QString contact;
  QString modemNumber;
  QString voiceNumber;
  QString street;
  QString cityLine;      // city, state and zip in one line: phone_book/city_line.h
  QString connectUsing;  // "COM1", a modem's name, or "TCP/IP"
  QString linkType;      // "Direct" or "Modem"; for TCP/IP the host and the port with "&" between
  QString temperatureUnit;
  QString outsideLine;
  QString callWaiting;  // the digits that switch it off; empty: it stays on

  bool UsesModem() const;
  QString Host() const;
  QString TcpPort() const;
  bool operator==(const PhoneBookEntry&) const = default;
};

// What is stored as the link type. A serial port counts as a modem there.
QString LinkTypeOf(const QString& connection, const QString& host, const QString& port);

using PhoneBookEntries = QList<PhoneBookEntry>;

inline PhoneBookEntries PhoneBook;  // as the file holds it

QString GetNetworkNamesPath();

// False when there is no file or it can't be read; the book is empty then.
bool LoadPhoneBook();

// Replaces the file and then the book; when that fails, both stay as they were. A file that is there and
// couldn't be read is never replaced.
bool SavePhoneBook(const PhoneBookEntries& entries);
void SayPhoneBookNotSaved();

// By name; capitals come before small letters.
void SortPhoneBook(PhoneBookEntries& entries);

QStringList NetworksInPhoneBook();
int FindNetwork(const QString& name);  // the first entry of that name, or -1

// The stored network that a typed name stands for, else that name. Letter case and outer blanks make no other
// network: its files don't tell them apart either.
QString StoredNameOf(const QString& typed);

bool IsComPort(const QString& connection);
