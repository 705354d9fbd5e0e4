#include "orva/upload/upload_plan.h"

void UploadPlan::Add(int target, const QList<UploadStep>& blocks) {
  UploadStep first = blocks.first(), last = blocks.last();
  for (UploadStep* call : {&first, &last}) {
    call->frame.reset();
    call->pause = 0;
    call->calls = true;
  }
  first.percent = 0;
  for (UploadStep step : QList{first} + blocks + QList{last}) {
    step.target = target;
    steps << step;
  }
}
