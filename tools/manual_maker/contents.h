// The contents of a manual: a table whose rows each begin with the name of a chapter and hold a {{page}}.
#pragma once

#include <QString>

#include "page_breaks.h"

// Puts the chapter's page in the place of each {{page}}. A manual that has contents lists all its chapters
// there, in their order: if not, the result says so, and is empty otherwise.
QString NumberContents(QTextDocument& document, const QList<Page>& pages);
