#include "orva/upload/upload_plan.h"

// Polls that were missed long ago say nothing about today's blocks: an answer ahead of them clears the count.
void UploadPlan::AddQuestion(int target, const Frame& question) {
  QList<qsizetype> places;
  for (qsizetype i = 0; i < steps.size(); ++i)
    if (steps[i].target == target) places << i;
  const UploadStep first = steps[places.first()], last = steps[places.last()];
  steps.insert(places.last() + 1, {target, question, last.percent, last.caption, 0});
  steps.insert(places.first(), {target, question, 0, first.caption, 0, true});
}
