// No text of a staging window is cut, covers another, or stands in the grid.
#include <QGroupBox>
#include <QLabel>

#include "bus/bus_events.h"
#include "core/status_accessors.h"
#include "staging/staging_window.h"
#include "tests/staging/staging_support.h"

class StagingLayoutTest : public StagingTest {
 protected:
  static void Check(const QLabel& label) {
    using namespace ChartGrid;
    QWidget* parent = label.parentWidget();
    const std::string what = (label.window()->objectName() + ": " + label.text()).toStdString();
    EXPECT_TRUE(parent->rect().contains(label.geometry())) << what;
    for (const QWidget* other : parent->findChildren<QWidget*>(Qt::FindDirectChildrenOnly)) {
      if (other == &label || Caption(other).isEmpty()) continue;
      EXPECT_FALSE(other->geometry().intersects(label.geometry()))
          << what << " and " << Caption(other).toStdString();
    }
    if (!parent->objectName().endsWith("ingStages")) return;
    const QPoint corner(PixelsOfTwips(Right), PixelsOfTwips(SetpointY + StepsEachWay * StepHeight));
    EXPECT_FALSE(QRect({PixelsOfTwips(Left), 0}, corner).intersects(label.geometry())) << what;
  }

  void CheckAllWindows() {
    for (const StagedBy control :
         {StagedBy::ZoneSensor, StagedBy::Thermostat, StagedBy::DischargeAir, StagedBy::FreshAir}) {
      StagingWindow& window = slot_.Open(control, Unit);
      emit OnBus().ParameterBlockArrived(Unit, 5);
      for (const QLabel* label : window.findChildren<QLabel*>())
        if (!label->text().isEmpty()) Check(*label);
      window.Unload();
    }
  }

  WindowSlot<StagingWindow> slot_;
};

TEST_F(StagingLayoutTest, EveryKindOfUnitInBothUnits) {
  const std::tuple<int, const char*, int, int> rooftops[] = {
      {63, "6.01", 4, 3}, {64, "4.10", 1, 1}, {93, "5.21", 2, 3}, {55, "4.10", 4, 2}, {79, "5.21", 3, 0}};
  for (const char* unit : {"F", "C"}) {
    TemperatureUnit = unit;
    for (const auto& [type, version, compressors, option] : rooftops) {
      Store(type, version, compressors);
      for (int block = 0; block <= 9; ++block)
        for (int byte = 0; byte < ParametersInBlock; ++byte)
          OrvaDeviceBlock[Unit][block][byte] = block == 6 ? 2 + byte / 2 : 40;
      SetRaw({5, 4}, option);
      if (option == 0) UnitStatusTable[Unit][IsFourStageThermostat.byte] = IsFourStageThermostat.mask;
      CheckAllWindows();
    }
    for (const int kind : {0, 2}) {
      StoreNTC(kind, 3, 2);
      CheckAllWindows();
    }
  }
}

TEST_F(StagingLayoutTest, AStageBeyondTheAxisShowsAndLeavesTheLegendAlone) {
  Store(48, "5.21", 1);
  SetValues({{{6, 7}, 1}, {{6, 9}, 6}});
  const QImage chart =
      slot_.Open(StagedBy::ZoneSensor, Unit).findChild<QWidget*>("fraHeatingStages")->grab().toImage();
  const auto isRedAt = [&](int y) {
    return chart.pixelColor(PixelsOfTwips(3060), PixelsOfTwips(y)) == Qt::red;
  };
  EXPECT_TRUE(isRedAt(ChartGrid::LegendTop - 75));
  EXPECT_FALSE(isRedAt(ChartGrid::SwatchTop - 45));
}
