import { expect, test } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { type ApprovalRequest, ApprovalWorkflowAPIHelper as api } from './ApprovalWorkflowAPIHelper';

const server = fakeServer({ approvalWorkflowAPIUrl: 'https://approvals.test/' });

test('learners see their own requests, approvers those that wait for them', async () => {
  signInWith({}, { userId: 7 });
  server.answer('', { data: [], isTruncated: false });
  await api.getApprovalWorkflowRequests();
  await api.getApprovalWorkflowHistory({ isLearner: false, searchText: 'a&b', limit: 10 });
  const [own, others] = server.sent.map(({ url }) => Object.fromEntries(new URL(url).searchParams));
  expect(own).toMatchObject({ isLearner: 'true', offset: '0', limit: '1', SearchText: '' });
  expect(others).toMatchObject({ isApprover: 'true', ApproverId: '7', SearchText: 'a&b', limit: '10' });
  expect(others).not.toHaveProperty('isLearner');
});

const request = { workflowId: 3, entityId: 5, approverMappings: [{ orderNo: 1 }] } as ApprovalRequest;

test('sends a reason only with a rejection', async () => {
  server.answer('3/approval-action', true);
  await api.workflowApprovalAction(request, 'APPROVED', 'Fine');
  const { body } = server.sent[0];
  expect(body).toMatchObject({
    entityId: 5,
    orderNo: 1,
    approverId: 0,
    proxyId: 0,
    proxyName: '',
    action: 'APPROVED',
  });
  expect(body).not.toHaveProperty('comments');
  await api.workflowApprovalAction(request, 'REJECTED', 'Too soon');
  expect(server.sent[1].body).toMatchObject({ action: 'REJECTED', comments: 'Too soon' });
});

test('an answer counts unless the service refuses it', async () => {
  server.answer('', '');
  expect(await api.workflowApprovalAction(request, 'APPROVED')).toBeTruthy();
  server.refuse('', 500, 'true');
  expect(await api.workflowApprovalAction(request, 'APPROVED')).toBeTruthy();
  server.refuse('', 500, 'false');
  await expect(api.workflowApprovalAction(request, 'APPROVED')).rejects.toMatchObject({ status: 500 });
  server.answer('', { status: false });
  await expect(api.workflowApprovalAction(request, 'APPROVED')).rejects.toMatchObject({ status: 200 });
});
