#include "network_view/description_editor.h"

#include <QLineEdit>
#include <QPushButton>
#include <QValidator>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "network_view/found_units.h"
#include "platform/controls/control.h"

namespace {

// Changes what is typed or pasted as it comes, so that the box shows what the file will hold.
class DescriptionValidator : public QValidator {
 public:
  using QValidator::QValidator;
  State validate(QString& text, int&) const override {
    text = FitForDescription(text);
    return Acceptable;
  }
};

}  // namespace

DescriptionEditor::DescriptionEditor()
    : Window("frmZV_EditZoneDescription"),
      cboSelectController_(Named("cboSelectController", new ComboBox(this))),
      cboSelectZone_(Named("cboSelectZone", new ComboBox(this))),
      txtZoneDescription_(Named("txtZoneDescription", new QLineEdit(this))) {
  setWindowTitle("Edit Descriptions");
  setFont(QFont("Arial", 8));
  setFixedSize(PixelsOfTwips(3030), PixelsOfTwips(2055));
  auto* ok = Named("cmdOK", new QPushButton("OK", this));
  Place(cboSelectController_, 120, 120, 2775, 330);
  Place(cboSelectZone_, 120, 600, 2775, 330);
  Place(txtZoneDescription_, 120, 1080, 2775, 315);
  Place(ok, 1680, 1560, 1215, 375);
  txtZoneDescription_->setValidator(new DescriptionValidator(this));
  SetDefaultButton(ok);

  connect(cboSelectController_, &ComboBox::Chosen, this, &DescriptionEditor::ShowDevice);
  connect(cboSelectZone_, &ComboBox::Chosen, this, &DescriptionEditor::ShowZone);
  connect(txtZoneDescription_, &QLineEdit::textChanged, this, &DescriptionEditor::Describe);
  connect(ok, &QPushButton::clicked, this, &DescriptionEditor::SaveAndClose);
}

void DescriptionEditor::OnLoad() {
  QStringList lines;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    if (!UnitPresent[unit]) continue;
    units_.append(unit);
    lines.append(FormatNumber(unit, "00") + ' ' + GetDeviceClassName(GetDeviceType(unit)));
  }
  cboSelectController_->SetLines(lines);
  Silently(cboSelectController_)->setCurrentIndex(0);
  ShowDevice(0);
}

void DescriptionEditor::ShowDevice(int line) {
  unit_ = units_.value(line);
  zones_ = DescribedZonesOf(unit_);
  QStringList names;
  for (const DescribedZone& zone : zones_) {
    if (!zone.name.isEmpty()) names.append(zone.name);
  }
  cboSelectZone_->SetLines(names);
  cboSelectZone_->setEnabled(HasZonesToDescribe(unit_) && !names.isEmpty());
  Silently(cboSelectZone_)->setCurrentIndex(0);
  ShowZone(0);
}

void DescriptionEditor::ShowZone(int line) {
  const bool hasSlot = line < zones_.size();
  slot_ = zones_.value(line).slot;
  txtZoneDescription_->setEnabled(hasSlot);
  Silently(txtZoneDescription_)->setText(hasSlot ? ZoneDescriptions[unit_][slot_] : QString());
}

void DescriptionEditor::Describe(const QString& text) { ZoneDescriptions[unit_][slot_] = text; }

void DescriptionEditor::SaveAndClose() {
  if (!NetworkKeepsFiles() || StoreZoneDescriptions()) Unload();
}
