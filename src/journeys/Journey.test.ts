import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { Journey } from './Journey';

const { APPROVED, COMPLETED: CLOSED, REOPENED } = Journey.Status;
const { IN_PROGRESS, COMPLETED, NOT_STARTED } = Journey.CompletionStatus;

it.each([
  [{ completedPercentage: 100, journeyStatus: 1 }, COMPLETED],
  [{ completedPercentage: 40 }, IN_PROGRESS],
  [{ completedPercentage: 0, journeyStatus: 2 }, IN_PROGRESS],
  // `status` is about approval, `journeyStatus` about the learner's progress.
  [{ status: CLOSED }, NOT_STARTED],
])('reads the progress of %o', (record, journeyStatus) => {
  expect(new Journey(record).journeyStatus).toBe(journeyStatus);
});

it.each([
  [{ assignmentType: 1, journeyMetaData: '{"assignmentType":2,"assignmentFlow":3}' }, 2, 3, false],
  [{ assignmentType: 2, isCertificateAvailable: null, journeyMetaData: '{broken' }, 2, 0, true],
  [{ isIdap: false }, 1, 0, true],
])('prefers `journeyMetaData` to the fields of %o', (record, assignmentType, assignmentFlow, isIdap) => {
  expect(new Journey(record)).toMatchObject({ assignmentType, assignmentFlow, isIdap });
});

it.each([
  [99, null, 4, 5, false],
  [100, '{"webhookResponse":"sent"}', 4, 5, true],
  [100, '{"webhookResponse":"sent"}', 0, 0, false],
  [100, '{"webhookResponse":null}', 0, 0, true],
  [100, '{broken', 0, 0, true],
])('asks for feedback at %s %% (%s, ids %s, %s): %s', (done, standing, evaluationId, runId, isAsked) => {
  const journey = new Journey({ journeyMetaData: '{"surveyId":7}' });
  expect(journey.canShowSurvey(done, standing, evaluationId, runId)).toBe(isAsked);
});

it('does not change the record or the date that it is given', () => {
  const record = { managerComments: [{ comments: 'old' }, { comments: 'new', isLearner: true }] };
  new Journey(record);
  expect(new Journey(record).getLearnerMessageForResubmission()).toBe('new');
  expect(record.managerComments[0].comments).toBe('old');

  const start = new Date(2026, 4, 17);
  const journey = new Journey();
  journey.setJourneyAnticipatedMonth(start);
  expect(journey.isModuleTargetMonthInsideJourney(new Date(2026, 4, 1))).toBe(true);
  expect(journey.isModuleTargetMonthInsideJourney(new Date(2026, 5, 1))).toBe(false);
  expect(start.getDate()).toBe(17);
});

it('can be planned month by month, submitted, approved and reopened', () => {
  const journey = new Journey({ moduleCollection: [{ id: 4, isAssigned: true }] });
  journey.updateJourneyElements({ moduleId: 5 });
  journey.updateJourneyElements({ moduleId: 4 });
  expect(journey.getElementIds()).toEqual([4, 5]);

  const added = journey.getModuleById(5)!;
  expect(added.sequenceNumber).toBe(2);
  const june = new Date(2026, 5, 20);
  added.setTargetMonth(june);
  expect(journey.getElementsForMonth(june)).toEqual([added]);
  const early = { batchId: 1, scheduledDate: new Date(2026, 5, 3) };
  for (const entry of [early, early, { batchId: 2, scheduledDate: new Date(2026, 6, 3) }]) {
    added.setScheduleDetails(entry);
  }
  expect(added.getBatchesForMonth(june)).toEqual([early]);
  journey.updateJourneyElements({ moduleId: 5 });
  expect(journey.getElementIds()).toEqual([4]);

  journey.onSubmittingApproval();
  expect([journey.canEditJourney(), journey.isJourneySubmittedForApproval()]).toEqual([false, true]);
  journey.setJourneyStatus(APPROVED);
  journey.reopenApprovedJourney();
  expect([journey.canEditJourney(), journey.status]).toEqual([true, REOPENED]);
});

it('gives a certificate where the organisation has a design for journeys', () => {
  const finished = new Journey({ currentUserCompletion: 100, isCertificateAvailable: true });
  const sign = (moduleType: number) =>
    signInWith(
      {},
      {
        getModuleCertificateConfiguration: () => [{ moduleType, preferredCertificateDesignIds: [3] }],
      },
    );
  sign(1);
  expect(finished.canShowCertificate()).toBe(false);
  sign(100);
  expect(finished.canShowCertificate()).toBe(true);
});
