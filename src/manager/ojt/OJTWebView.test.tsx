import { render, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import type { WebAppHostProps } from '../../webapps/WebAppHost';
import { OJTWebView } from './OJTWebView';

const shown = vi.hoisted(() => ({ host: null as WebAppHostProps | null, isPageThere: false }));
vi.mock('../../webapps/WebAppHost', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebAppHost: (props: WebAppHostProps) => {
      shown.host = props;
      useImperativeHandle(props.ref, () => ({ goBack: () => shown.isPageThere }) as any);
      return null;
    },
  };
});

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });

function open(params: object = {}, otpEnabled = false) {
  signInWith({ [ApplicationSettingId.SYSTEM_CONFIGURATION]: { ojtConfiguration: { otpEnabled } } });
  const stack = fakeStack('list', 'page');
  const { navigation } = stack;
  const header: { backPress?: () => void } = {};
  navigation.setParams.mockImplementation((more: object) => Object.assign(header, more));
  const ojt = { id: 5, evaluateeId: 7, name: 'Rescue' };
  const route = { key: 'page', name: '', params: { ojt, postMessageType: 'OJT_CHECK_LIST', ...params } };
  render(<OJTWebView navigation={navigation} route={route as any} />);
  return { ...stack, header };
}
const say = (type: string, message?: object) => shown.host!.handlers![type]({ type, message });

test('when the server refuses to end a training, the check list stays open and can try again', async () => {
  const refreshed = vi.fn();
  AppEvents.bind('refreshOjtList', refreshed);
  const stack = open();
  server.answer('CONCLUDE/VERIFY/7', { result: 'EXPIRED' });
  say('OJT_COMPLETED');
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(stack.open()).toEqual(['list', 'page']);
  expect(refreshed).not.toHaveBeenCalled();

  server.answer('CONCLUDE/VERIFY/7', { result: 'VERIFIED' });
  say('OJT_COMPLETED');
  say('OJT_COMPLETED');
  await waitFor(() => expect(stack.open()).toEqual(['list', RouteNames.OJT_MENTOR_COMPLETED_VIEW]));
  expect(server.sent).toHaveLength(2);
});

test('if the organisation uses codes, ending a training asks for one first', () => {
  const stack = open({}, true);
  say('OJT_COMPLETED');
  expect(stack.open()).toEqual(['list', RouteNames.OJT_OTP_VIEW]);
  expect(stack.params()).toMatchObject({ verificationCodeType: 'CONCLUDE' });
  expect(server.sent).toHaveLength(0);
});

test('the web app handles the back button once it runs', () => {
  shown.isPageThere = true;
  const { header, ...stack } = open();
  header.backPress!();
  expect(stack.open()).toHaveLength(2);
  shown.isPageThere = false;
  header.backPress!();
  expect(stack.open()).toEqual(['list']);
});

test('proofs open with their shared address, if they have one', () => {
  const { navigation } = open({ fromHistory: true });
  const proofs = [
    { id: 1, url: 'a/one.jpg?x=1', shared: 'b/one' },
    { id: 2, url: 'a/two.pdf', shared: '' },
  ];
  say('VIEW_PROOF', { proofs, fileUrlKey: 'url', sharedFileUrlKey: 'shared', index: 1 });
  expect(navigation.navigate.mock.lastCall![1].attachmentDetails).toEqual({
    attachments: [
      { attachmentId: 1, fileUrl: 'b/one', consumableUrl: 'b/one', fileExtension: 'jpg' },
      { attachmentId: 2, fileUrl: 'a/two.pdf', consumableUrl: 'a/two.pdf', fileExtension: 'pdf' },
    ],
    index: 1,
    apiUrl: '',
  });
  expect(shown.host!.replies.OJT_WEB_LOADED()).toMatchObject({
    type: 'OJT_CHECK_LIST_HISTORY',
    message: { ojt: { id: 5 } },
  });
});
