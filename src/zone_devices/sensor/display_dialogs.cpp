#include "zone_devices/sensor/display_dialogs.h"

#include <QHBoxLayout>
#include <QPushButton>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "zone_devices/form/settings_form.h"
#include "zone_devices/sensor/sensor_settings.h"

namespace {

constexpr int DialogWidth = 3800;  // twips

struct DialogLook {
  QString name, caption, titles;
  QList<Setting> settings;  // all in one byte
  QString footnote = {};
};

QList<DialogLook> Looks() {
  Setting options = DisplayOptions({.zoning = true});
  options.choices.removeAt(OverrideButtonBit);
  return {{"frmZV_DZSDisplayOption",
           "Display Options ",
           "lblDZSDisplayOption",
           {options},
           "Note: This parameter is not used on non-display versions. "},
          {"frmZV_DZSBacklight",
           "Backlight",
           "lblDZSBacklightTitle",
           {BacklightLevel(0, 0, "Momentary Backlight").Under(BacklightNote("all time")),
            BacklightLevel(1, 1, "Continuous Backlight")}}};
}

class DisplayDialog : public Window {
 public:
  DisplayDialog(const DialogLook& look, const WorkingSet& set, const std::function<void(quint8)>& accepted)
      : Window(look.name), form_(set, {look.titles, "lbl"}) {
    setWindowTitle(look.caption);
    setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
    auto* ok = Named("cmdOk", new QPushButton("Ok"));
    auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
    LayOut(look, ok, cancel);
    SetCancelButton(cancel);
    connect(cancel, &QPushButton::clicked, this, [this] { Unload(); });
    connect(ok, &QPushButton::clicked, this, [this, accepted, place = look.settings.first().place] {
      accepted(*form_.Set().Raw(place));
      Unload();
    });
  }

 private:
  void LayOut(const DialogLook& look, QWidget* ok, QWidget* cancel) {
    auto* rows = new QVBoxLayout(this);
    for (const Setting& setting : look.settings) rows->addWidget(form_.MakeControl(setting));
    if (!look.footnote.isEmpty()) {
      auto* note = Named(look.titles + "(1)", new Label(look.footnote));
      note->setWordWrap(true);
      SetBold(note, true);
      rows->addWidget(note);
    }
    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(ok);
    buttons->addWidget(cancel);
    rows->addLayout(buttons);
    const int wide = std::max(PixelsOfTwips(DialogWidth), minimumSizeHint().width());
    setFixedSize(wide, heightForWidth(wide));
  }

  SettingsForm form_;
};

}  // namespace

Window* OpenDisplayDialog(const WorkingSet& set, OrvaNumber parameter, QWidget* over,
                          const std::function<void(quint8 raw)>& accepted) {
  for (const DialogLook& look : Looks()) {
    if (look.settings.first().place != parameter || !set.Raw(parameter)) continue;
    auto* dialog = new DisplayDialog(look, set, accepted);
    dialog->move(over->window()->geometry().bottomRight() - dialog->rect().bottomRight());
    dialog->PresentOver(over);
    return dialog;
  }
  return nullptr;
}
