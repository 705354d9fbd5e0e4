// What the lists, the editor and the converters rely on in every row of a table.
#pragma once

#include "table_source.h"

// One line for each thing that is wrong, with its place in the source; none when the tables can be written.
QStringList Complaints(const TableSource& source);
