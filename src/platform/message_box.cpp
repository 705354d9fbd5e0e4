#include "platform/message_box.h"

#include <QApplication>
#include <QFileDialog>
#include <QFileInfo>
#include <QGridLayout>
#include <QInputDialog>
#include <QMessageBox>

#include "platform/clock.h"
#include "platform/program/program_end.h"

namespace {

ScriptedDialogs* script = nullptr;

QMessageBox::StandardButtons StandardButtons(Buttons buttons) {
  switch (buttons) {
    case Buttons::OkCancel:
      return QMessageBox::Ok | QMessageBox::Cancel;
    case Buttons::YesNo:
      return QMessageBox::Yes | QMessageBox::No;
    case Buttons::YesNoCancel:
      return QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel;
    case Buttons::Ok:
      break;
  }
  return QMessageBox::Ok;
}

QMessageBox::Icon IconOf(MessageIcon icon) {
  switch (icon) {
    case MessageIcon::Information:
      return QMessageBox::Information;
    case MessageIcon::Question:
      return QMessageBox::Question;
    case MessageIcon::Warning:
      return QMessageBox::Warning;
    case MessageIcon::Error:
      return QMessageBox::Critical;
    case MessageIcon::None:
      break;
  }
  return QMessageBox::NoIcon;
}

Answer AnswerOf(int button) {
  switch (button) {
    case QMessageBox::Yes:
      return Answer::Yes;
    case QMessageBox::No:
      return Answer::No;
    case QMessageBox::Cancel:
      return Answer::Cancel;
    default:
      return Answer::Ok;
  }
}

// A question that nobody has answered wasn't agreed to.
Answer Unanswered(Buttons buttons) {
  if (buttons == Buttons::Ok) return Answer::Ok;
  return buttons == Buttons::YesNo ? Answer::No : Answer::Cancel;
}

bool AsksYesNo(Buttons buttons) { return buttons == Buttons::YesNo || buttons == Buttons::YesNoCancel; }

// A prepared text; nothing when a person must be asked.
std::optional<QString> ScriptedText(const QString& text, const QString& title) {
  if (!script) return std::nullopt;
  script->asked.append({text, title});
  return script->texts.isEmpty() ? QString() : script->texts.takeFirst();
}

QString ChooseFileToSave(const QString& title, const QString& suggestion, const QString& filter) {
  if (const auto prepared = ScriptedText(suggestion, title)) return *prepared;
  QFileDialog dialog(QApplication::activeWindow(), title, suggestion, filter);
  dialog.setAcceptMode(QFileDialog::AcceptSave);
  return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}

// A box is made as wide as its text, and its title would be cut.
int WidthForTitle(const QString& title) {
  constexpr int IconAndButtons = 120;
  QFont font = QApplication::font();
  font.setBold(true);
  return QFontMetrics(font).horizontalAdvance(title) * 5 / 4 + IconAndButtons;
}

QList<AskedQuestion>& Posted() {
  static QList<AskedQuestion> posted;
  return posted;
}

bool showingPosted = false;

void ShowPosted() {
  if (showingPosted) return;  // the box that is open goes on with the next one
  showingPosted = true;
  while (!Posted().isEmpty()) {
    const AskedQuestion next = Posted().takeFirst();
    ShowMessage(next.text, next.title, next.icon);
  }
  showingPosted = false;
}

Answer OpenBox(const QString& text, const QString& title, MessageIcon icon, Buttons buttons,
               QMessageBox::StandardButton onEnter = QMessageBox::NoButton) {
  if (script) {
    script->asked.append({text, title, icon, buttons});
    if (!script->answers.isEmpty()) return script->answers.takeFirst();
    return AsksYesNo(buttons) ? Answer::Yes : Answer::Ok;
  }
  QMessageBox box(QApplication::activeWindow());
  box.setWindowTitle(title);
  box.setTextFormat(Qt::PlainText);
  box.setText(text);
  box.setIcon(IconOf(icon));
  box.setStandardButtons(StandardButtons(buttons));
  box.setDefaultButton(onEnter);
  if (auto* places = qobject_cast<QGridLayout*>(box.layout())) {
    places->addItem(new QSpacerItem(WidthForTitle(title), 0), places->rowCount(), 0, 1,
                    places->columnCount());
  }
  const int button = box.exec();
  return button == QDialog::Rejected ? Unanswered(buttons) : AnswerOf(button);
}

// As the file dialog itself asks.
bool MayReplace(const QFileInfo& file, const QString& title) {
  return !file.exists() || OpenBox(file.fileName() + " already exists.\nDo you want to replace it?", title,
                                   MessageIcon::Warning, Buttons::YesNo, QMessageBox::No) == Answer::Yes;
}

}  // namespace

Answer ShowMessage(const QString& text, const QString& title, MessageIcon icon, Buttons buttons) {
  return ProgramIsEnding() ? Unanswered(buttons) : OpenBox(text, title, icon, buttons);
}

void ShowLastWarning(const QString& text, const QString& title) {
  OpenBox(text, title, MessageIcon::Warning, Buttons::Ok);
}

void PostMessageBox(const QString& text, const QString& title, MessageIcon icon) {
  const bool waits = std::any_of(Posted().cbegin(), Posted().cend(), [&](const AskedQuestion& other) {
    return other.text == text && other.title == title;
  });
  if (waits) return;
  Posted().append({text, title, icon});
  Clock::After(0, &ShowPosted);
}

std::optional<QString> AskText(const QString& prompt, const QString& title, const QString& start,
                               bool secret) {
  if (script) {
    script->asked.append({prompt, title, MessageIcon::Question, Buttons::OkCancel});
    return script->texts.isEmpty() ? std::nullopt : std::optional(script->texts.takeFirst());
  }
  QInputDialog dialog(QApplication::activeWindow());
  dialog.setWindowTitle(title);
  dialog.setLabelText(prompt);
  dialog.setTextValue(start);
  dialog.setTextEchoMode(secret ? QLineEdit::Password : QLineEdit::Normal);
  dialog.resize(std::max(dialog.sizeHint().width(), WidthForTitle(title)), dialog.sizeHint().height());
  return dialog.exec() == QDialog::Accepted ? std::optional(dialog.textValue()) : std::nullopt;
}

QString AskOpenFile(const QString& title, const QString& folder, const QString& filter, OpenChoice choice) {
  if (const auto prepared = ScriptedText(folder, title)) return *prepared;
  QFileDialog dialog(QApplication::activeWindow(), title, folder, filter);
  dialog.setFileMode(choice == OpenChoice::AnyName ? QFileDialog::AnyFile : QFileDialog::ExistingFile);
  return dialog.exec() == QDialog::Accepted ? dialog.selectedFiles().value(0) : QString();
}

QString AskSaveFile(const QString& title, const QString& suggestion, const QString& filter,
                    const QString& extension) {
  // Qt's own default suffix takes the ".10" of "Store 4.10" for an extension.
  const QString ending = '.' + extension;
  QString path = ChooseFileToSave(title, suggestion, filter);
  while (!path.isEmpty() && !path.endsWith(ending, Qt::CaseInsensitive)) {
    path += ending;
    if (MayReplace(QFileInfo(path), title))
      break;  // the dialog has asked only about the name as it was typed
    path = ChooseFileToSave(title, path, filter);
  }
  return path;
}

ScriptedDialogs::ScriptedDialogs() { script = this; }
ScriptedDialogs::~ScriptedDialogs() { script = nullptr; }

QStringList ScriptedDialogs::AskedTexts() const {
  QStringList all;
  for (const AskedQuestion& question : asked) all.append(question.text);
  return all;
}
