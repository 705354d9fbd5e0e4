// Shows a diagram: its texts are labels, its lines, bars and swatches are painted.
#pragma once

#include <QWidget>

#include "staging/diagram.h"

class DiagramView : public QWidget {
 public:
  DiagramView(const Diagram& diagram, QWidget* parent);
};

void PlaceText(const DiagramText& text, QWidget* parent);
