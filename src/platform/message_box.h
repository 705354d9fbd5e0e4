// Message boxes and questions. In a test nothing appears: the answers are given beforehand.
#pragma once

#include <QList>
#include <QString>
#include <optional>

enum class MessageIcon { None, Information, Question, Warning, Error };
enum class Buttons { Ok, OkCancel, YesNo, YesNoCancel };
enum class Answer { Ok, Cancel, Yes, No };

Answer ShowMessage(const QString& text, const QString& title = "ZV", MessageIcon icon = MessageIcon::None,
                   Buttons buttons = Buttons::Ok);

// The only box that opens also when the program is ending.
void ShowLastWarning(const QString& text, const QString& title);

// Says something from the outermost event loop, after the present handler; one box at a time.
// What waits to be said already isn't said twice.
void PostMessageBox(const QString& text, const QString& title = "ZV", MessageIcon icon = MessageIcon::None);

// Asks for a line of text; nothing when the user cancels.
std::optional<QString> AskText(const QString& prompt, const QString& title, const QString& start = QString(),
                               bool secret = false);

// File dialogs. The filter reads "Text files (*.txt);;All files (*)". The empty text means cancelled.
// The save box asks before it replaces a file, and adds the extension to a name that ends otherwise.
enum class OpenChoice { ExistingFile, AnyName };
QString AskOpenFile(const QString& title, const QString& folder, const QString& filter,
                    OpenChoice choice = OpenChoice::ExistingFile);
QString AskSaveFile(const QString& title, const QString& suggestion, const QString& filter,
                    const QString& extension);

struct AskedQuestion {
  QString text;
  QString title;
  MessageIcon icon = MessageIcon::None;
  Buttons buttons = Buttons::Ok;
};

// For tests: while one exists, boxes and dialogs are answered from it and what was asked is kept.
// A question without a prepared answer gets the first of its buttons; a dialog without one is cancelled.
class ScriptedDialogs {
 public:
  ScriptedDialogs();
  ~ScriptedDialogs();

  void WillAnswer(Answer answer) { answers.append(answer); }
  void WillEnter(const QString& textOrFile) { texts.append(textOrFile); }

  QList<AskedQuestion> asked;  // in order; a test may clear it
  QList<Answer> answers;
  QList<QString> texts;  // for AskText and the file dialogs

  QStringList AskedTexts() const;
};
