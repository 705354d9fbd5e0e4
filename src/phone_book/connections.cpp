#include "phone_book/connections.h"

#include "phone_book/phone_book.h"
#include "platform/links/modem_link.h"

QStringList SerialPortNames(const QList<SerialPortInfo>& ports) {
  QStringList names;
  for (const SerialPortInfo& port : ports) names.append(port.Port);
  return names;
}

QStringList ConnectionNames(const QList<SerialPortInfo>& ports) {
  return SerialPortNames(ports) + GetModemNames() + QStringList(TcpConnection);
}

QString ConnectionOf(const PhoneBookEntry& entry) {
  if (!entry.UsesModem() || entry.connectUsing == TcpConnection) return entry.connectUsing;
  for (const QString& name : ConnectionNames({}))
    if (!IsComPort(name)) return name;
  return entry.connectUsing;
}

std::optional<MissingField> FindMissingField(const QString& connection, const QString& phoneNumber,
                                             const QString& host, const QString& port) {
  const bool tcp = connection == TcpConnection;
  const bool modem = !tcp && !IsComPort(connection);
  if (connection.isEmpty())
    return MissingField{MissingField::Connection,
                        "A COM port or modem must be provided. Please select a COM port or modem for your "
                        "connection."};
  if (modem && phoneNumber.isEmpty())
    return MissingField{MissingField::PhoneNumber,
                        "A phone number must be provided for remote modem connection."};
  if (tcp && host.isEmpty())
    return MissingField{MissingField::Host, "A host address must be provided for remote TCP/IP connection."};
  if (tcp && port.isEmpty())
    return MissingField{MissingField::Port, "A port number must be provided for remote TCP/IP connection."};
  return std::nullopt;
}
