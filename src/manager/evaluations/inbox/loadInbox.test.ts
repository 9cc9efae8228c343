import { beforeEach, expect, test } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { evaluationGroups } from './evaluationGroups';
import { emptyInbox, loadInbox } from './loadInbox';

const server = fakeServer({
  evaluationMicroServiceAPIUrl: 'https://evaluation.test/',
  approvalWorkflowAPIUrl: 'https://approvals.test/',
  ojtMicroServiceApiUrl: 'https://ojt.test',
});

beforeEach(() =>
  signInWith({
    [ApplicationSettingId.SYSTEM_CONFIGURATION]: {
      approvalWorkflowConfiguration: { isEnabled: true },
      ojtConfiguration: { isEnabled: true },
    },
  }),
);

const tiles = (inbox: typeof emptyInbox) => evaluationGroups(inbox).map(({ key, count }) => [key, count]);

test('a service that fails keeps its last tiles and does not affect the others', async () => {
  const survey = { evaluationType: '3', evaluationId: 5 };
  const peer = { evaluationType: 2, evaluationCategory: 2 };
  server.answer('getMyPendingEvaluations', [peer, survey, { evaluationType: 4 }, peer]);
  server.answer('workflows/request', { data: [{}], isTruncated: false });
  server.answer('/count', { current: { take: 0, conduct: 2 }, history: { take: 3, conduct: 0 } });
  const first = await loadInbox(emptyInbox, () => {});
  const expected = [
    ['pendingSurveys', 1],
    ['peerFeedback', 2],
    ['approvalRequestsReceived', ''],
    ['requestedForApprovals', ''],
    ['ojtTake', 0],
    ['ojtConduct', 2],
  ];
  expect(tiles(first)).toEqual(expected);

  server.refuse('getMyPendingEvaluations');
  server.answer('workflows/request', { data: [], isTruncated: false });
  const second = await loadInbox(first, () => {});
  expect(tiles(second)).toEqual(expected.filter(([key]) => !String(key).includes('pproval')));
});
