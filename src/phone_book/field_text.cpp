#include "phone_book/field_text.h"

#include "platform/text_file.h"

QString FirstRefusedCharacter(const QString& text, const QString& marks) {
  for (const QChar character : text) {
    if (character == '"') return "a quote";
    if (character < ' ' || character == QChar::LineSeparator || character == QChar::ParagraphSeparator)
      return "a line break";
    if (marks.contains(character) || DecodeText(EncodeText(character)) != character)
      return QString("\"%1\"").arg(character);
  }
  return {};
}
