// Lays a manual out on pages and writes them as a PDF.
#pragma once

#include <QString>

// Pictures are looked for from the given folder. False when the PDF could not be written.
bool WriteManual(const QString& markdown, const QString& folder, const QString& pdf);
