#include "phone_book/field_text.h"

#include "platform/files/text_file.h"

QString FirstRefusedCharacter(const QString& text, const QString& marks) {
  for (const char32_t code : text.toUcs4()) {
    if (code == '"') return "a quote";
    if (code < ' ' || code == QChar::LineSeparator || code == QChar::ParagraphSeparator)
      return "a line break";
    const QString character = QString::fromUcs4(&code, 1);
    if (marks.contains(character) || AsStored(character) != character) return '"' + character + '"';
  }
  return {};
}
