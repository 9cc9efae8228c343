import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { activityPlayer } from '../../../test/activityPlayer';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { parseJson } from '../../core/lib/parseJson';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { Activity } from '../../models/activity/Activity';
import { RouteNames } from '../../shell/RouteNames';
import { queryClient } from '../../ui/lists/queryClient';
import { AssignmentActivityView } from './AssignmentActivityView';
import { parseTextToBlocs } from './answerText';

let finishUpload = (_: object) => {};
let finishCancelledUpload = (_: object) => {};
vi.mock('../../media/uploads/UploadSheet', () => ({
  UploadSheet: (props: Record<'onUploadComplete' | 'onLateUpload', typeof finishUpload>) => {
    finishUpload = props.onUploadComplete;
    finishCancelledUpload = props.onLateUpload;
    return null;
  },
}));

const server = fakeServer();
const { calls, props } = activityPlayer();
const SAVE = 'saveParticipantAssignmentResponse';
const DRAFT = 1;
const SUBMITTED = 2;

const record = (more: object = {}) => ({
  assignmentId: 3,
  analyticsId: 1,
  assignmentStatus: 0,
  assignmentQuestions: [{ questionId: 5, questionObject: '{"blocks":[{"text":"What now?"}]}' }],
  ...more,
});
const handedIn = (text: string) => {
  const [question] = record().assignmentQuestions;
  const responseObject = parseTextToBlocs(text);
  return record({ assignmentStatus: SUBMITTED, assignmentQuestions: [{ ...question, responseObject }] });
};
const graded = (more: object = {}) =>
  record({
    assignmentStatus: 4,
    remainingAttempts: 2,
    assignmentMetaData: '{"reattemptsAllowed":true}',
    gradingSettings: '{"maxPoints":10,"allowGrading":true}',
    assignmentQuestions: [
      {
        questionId: 5,
        responseObject: parseTextToBlocs('Last time'),
        gradeReceived: '{"grade":7,"averageGrade":7,"gradedByUserId":1}',
      },
    ],
    ...more,
  });
const sent = () =>
  server.sent
    .filter(({ url }) => url.includes(SAVE))
    .map(({ body }) => [
      body.assignmentStatus,
      JSON.parse(body.assignmentQuestions[0].responseObject).blocks[0].text,
    ]);
const completions = () =>
  server.sent.filter(({ headers }) => headers.authToken && atob(headers.authToken) === 'true').length;

beforeEach(() => {
  const user = { userName: 'mila', userId: 2, allowOffline: () => false, clientSegment: 'Corporate' };
  signInWith({}, user);
  server.answer('updateAnalytics', {});
  server.answer('getStudentAssignment/7/false/2', record());
  server.answer(SAVE, true);
});
afterEach(() => queryClient.clear());

const openAssignment = async (more: object = {}) => {
  render(<AssignmentActivityView {...props({ route: { key: 'a', name: 'a' }, ...more })} />);
  await screen.findByText('What now?');
};
const write = (value: string) =>
  fireEvent.change(screen.getByTestId('assignment-answer'), { target: { value } });
const press = (testID: string) => fireEvent.click(screen.getByTestId(testID));
const said = () => server.showSnackbar.mock.calls.map(([{ text }]) => text);

it('hands in the text that was there at the press, after the draft that was being saved', async () => {
  await openAssignment();
  const answerDraft = server.hold(SAVE);
  write('One');
  press('assignment-save');
  write('Two');
  press('assignment-go-on');
  write('Three');
  await act(async () => {});
  expect(sent()).toEqual([[DRAFT, 'One']]);
  server.answer(SAVE, true);
  await act(() => answerDraft(true));
  expect(await screen.findByText('Two')).toBeTruthy();
  expect(screen.queryByTestId('assignment-answer')).toBeNull();
  expect(said()).toEqual(['Your answers were saved', 'Your answers were submitted']);
  press('activity-next');
  await vi.waitFor(() => expect(calls.onNext).toHaveBeenCalledTimes(1));
  expect(sent()).toEqual([
    [DRAFT, 'One'],
    [SUBMITTED, 'Two'],
  ]);
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(1);
  expect(completions()).toBeGreaterThan(0);
});

it.each([
  ['saves nothing more when it is left after the hand-in, also', true, 1],
  ['saves its completion when it is left, if that failed at the hand-in,', false, 2],
])('%s in a partner’s hosted course', async (_, isSavedAtOnce, saves) => {
  await openAssignment({ isHostedModule: true });
  const accept = isSavedAtOnce ? () => {} : server.refuse('updateAnalytics');
  write('One');
  press('assignment-go-on');
  await vi.waitFor(() => expect(completions()).toBe(1));
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  accept();
  if (isSavedAtOnce) server.refuse('updateAnalytics');
  press('activity-back');
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(completions()).toBe(saves);
  // Like the assignment itself, its usage is saved without the partner's module.
  expect(server.lines()).not.toContainEqual(expect.stringContaining('updateAnalytics?'));
});

it('doesn’t complete the activity at the hand-in where the evaluation decides whether it is passed', async () => {
  server.answer('getStudentAssignment', record({ assignmentMetaData: '{"isPassNeeded":true}' }));
  await openAssignment({ canAccessNextActivityWithRespectToRigidFlow: true, isToComplete: true });
  write('One');
  press('assignment-go-on');
  await vi.waitFor(() => expect(said()).toEqual(['Your answers were submitted']));
  // The next activity is still locked.
  expect(screen.getByTestId('activity-next').textContent).toBe('Back to activities');
  press('activity-back');
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect([completions(), calls.onUpdateActivityConsumed.mock.calls]).toEqual([0, []]);
});

it('leads on from an optional assignment that is not evaluated yet', async () => {
  const onServer = { ...handedIn('One'), assignmentMetaData: '{"isPassNeeded":true}' };
  server.answer('getStudentAssignment', onServer);
  const route = { key: 'a', name: 'a', params: { activity: { isMandatory: false } } };
  await openAssignment({ route, canAccessNextActivityWithRespectToRigidFlow: true, isToComplete: true });
  expect(screen.getByTestId('activity-next').textContent).not.toBe('Back to activities');
});

const isReloadAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));

it('keeps the text when the server refuses it, and saves it before the activity is left', async () => {
  await openAssignment();
  const accept = server.refuse(SAVE);
  write('One');
  expect(isReloadAsked()).toBe(false);
  press('assignment-go-on');
  await vi.waitFor(() => expect(said().join()).toContain('couldn’t be submitted'));
  // The server may refuse the page's last save as well, so the browser asks before a reload.
  await vi.waitFor(() => expect(isReloadAsked()).toBe(true));
  expect(screen.getByDisplayValue('One')).toBeTruthy();
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  press('activity-back');
  await vi.waitFor(() => expect(server.showAlert).toHaveBeenCalledTimes(1));
  // The log tells why the text couldn't be saved.
  expect(JSON.stringify(log.mock.calls)).toContain('500');
  expect(calls.onBack).not.toHaveBeenCalled();
  accept();
  act(() => server.showAlert.mock.calls[0][0].buttons[0].onPress());
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(sent().at(-1)).toEqual([DRAFT, 'One']);
});

const comeBack = () => act(async () => void document.dispatchEvent(new Event('visibilitychange')));

const openInClass = () => {
  const selectedModule = { mappingType: Activity.ActivityMappingTypes.LIVE, liveSessionId: 1 };
  return openAssignment({ route: { key: 'a', name: 'a', params: { selectedModule } } });
};
const watchClass = () =>
  vi.spyOn(LiveClassHelper, 'sendActivitySubmissionMessageFromLearner').mockReturnValue();

it.each([
  ['at the next try', 'assignment-go-on', false],
  ['on the way out', 'activity-back', false],
  ['on the way out, even with a saved draft,', 'activity-back', true],
])('completes the activity %s if only the reply to the hand-in got lost', async (_, control, isSaved) => {
  const notifyClass = watchClass();
  await openInClass();
  write('One');
  if (isSaved) {
    press('assignment-save');
    await vi.waitFor(() => expect(said()).toEqual(['Your answers were saved']));
  }
  server.answer(SAVE, () => Promise.reject(new TypeError('Failed to fetch')));
  press('assignment-go-on');
  await vi.waitFor(() => expect(said().at(-1)).toContain('couldn’t be submitted'));
  // Wait until the button can be pressed again.
  await act(async () => {});
  server.refuse(SAVE, 400);
  server.answer('getStudentAssignment', handedIn('One'));
  await comeBack();
  press(control);
  await vi.waitFor(() => expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(1));
  expect(completions()).toBeGreaterThan(0);
  expect(server.showAlert).not.toHaveBeenCalled();
  expect(notifyClass).toHaveBeenCalledTimes(1);
});

it('lets learners leave when it can’t find out whether their hand-in has arrived', async () => {
  await openAssignment();
  write('One');
  press('assignment-save');
  await vi.waitFor(() => expect(said()).toHaveLength(1));
  server.refuse(SAVE);
  press('assignment-go-on');
  await vi.waitFor(() => expect(said()).toHaveLength(2));
  const answerLate = server.hold('getStudentAssignment');
  vi.useFakeTimers();
  press('activity-back');
  await act(() => vi.advanceTimersByTimeAsync(3500));
  vi.useRealTimers();
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(server.showAlert).not.toHaveBeenCalled();

  // The late reply deletes nothing that is written at the next visit.
  server.answer('getStudentAssignment', record());
  cleanup();
  await openAssignment();
  write('Two');
  await act(() => answerLate(record()));
  const reconnect = server.refuse('');
  cleanup();
  await act(async () => {});
  reconnect();
  await openAssignment();
  expect(screen.getByTestId<HTMLTextAreaElement>('assignment-answer').value).toBe('Two');
});

it('recognises its own save after the reply got lost, and hands in a text that was changed back', async () => {
  const holds = (text: string) =>
    server.answer('getStudentAssignment', { ...handedIn(text), assignmentStatus: DRAFT });
  holds('One');
  await openAssignment();
  write('Two');
  server.answer(SAVE, () => {
    holds('Two');
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  press('assignment-save');
  await vi.waitFor(() => expect(said()).toHaveLength(1));
  write('One');
  cleanup();
  queryClient.clear();
  await openAssignment();
  expect(screen.getByDisplayValue('One')).toBeTruthy();
  write('Two, better');
  press('assignment-save');
  await vi.waitFor(() => expect(said()).toHaveLength(2));
  write('Two');
  server.answer(SAVE, true);
  holds('Two, better');
  await vi.waitFor(() => expect(screen.getByTestId('assignment-go-on').ariaDisabled).not.toBe('true'));
  press('assignment-go-on');
  await vi.waitFor(() => expect(said()).toHaveLength(3));
  expect(sent().at(-1)).toEqual([SUBMITTED, 'Two']);
});

const leaveTab = (isAtComputer = false) => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: isAtComputer } as MediaQueryList);
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
};

it.each([
  ['what is written', DRAFT],
  ['what is being handed in', SUBMITTED],
])('sends %s when a phone’s tab is left, even without the server’s latest answers', async (_, status) => {
  await openAssignment();
  server.hold('getStudentAssignment');
  write('One');
  if (status === SUBMITTED) press('assignment-go-on');
  await act(async () => {});
  expect(sent()).toEqual([]);
  leaveTab();
  await vi.waitFor(() => expect(sent()).toEqual([[status, 'One']]));
});

it.each([
  {
    rule: 'sends a hand-in again if the page closes before the reply',
    leave: async () => {
      server.hold(SAVE);
      press('assignment-go-on');
      await act(() => vi.advanceTimersByTimeAsync(100));
      window.dispatchEvent(new Event('pagehide'));
    },
    saves: [
      [SUBMITTED, 'One'],
      [SUBMITTED, 'One'],
    ],
  },
  {
    rule: 'saves when a phone’s tab is left, even if the server’s latest answers can’t be loaded',
    leave: () => {
      server.refuse('getStudentAssignment');
      leaveTab();
    },
    saves: [[DRAFT, 'One']],
  },
  {
    rule: 'saves nothing after a hand-in without a reply until the server says whether it has arrived',
    leave: async () => {
      server.answer(SAVE, () => Promise.reject(new TypeError('Failed to fetch')));
      press('assignment-go-on');
      await act(() => vi.advanceTimersByTimeAsync(100));
      server.hold('getStudentAssignment');
      leaveTab();
    },
    saves: [[SUBMITTED, 'One']],
  },
  {
    rule: 'drops a draft whose turn comes after the hand-in',
    leave: async () => {
      const answerDraft = server.hold(SAVE);
      press('assignment-save');
      write('Two');
      leaveTab();
      press('assignment-go-on');
      await act(() => vi.advanceTimersByTimeAsync(100));
      server.answer(SAVE, false);
      await answerDraft(true);
    },
    saves: [
      [DRAFT, 'One'],
      [SUBMITTED, 'Two'],
    ],
  },
])('$rule', async ({ leave, saves }) => {
  await openAssignment();
  vi.useFakeTimers();
  write('One');
  await leave();
  await act(() => vi.advanceTimersByTimeAsync(2000));
  vi.useRealTimers();
  expect(sent()).toEqual(saves);
});

it('doesn’t show a deleted file again after an older reply, and saves texts while a file is being deleted', async () => {
  const [question] = record().assignmentQuestions;
  let responseAttachments = [
    { attachmentId: 8, fileUrl: 'plan.pdf' },
    { attachmentId: 9, fileUrl: 'photo.jpg' },
  ];
  const held = () =>
    record({
      responseSettings: '{"allowAttachment":true}',
      assignmentQuestions: [{ ...question, responseAttachments }],
    });
  server.answer('getStudentAssignment', held);
  await openAssignment();
  const remove = () => {
    fireEvent.click(screen.getAllByLabelText('Delete')[0]);
    act(() => server.showAlert.mock.lastCall![0].buttons[1].onPress());
  };
  const answerDeletion = server.hold('deleteFileAttachment');
  remove();
  let answerFetch = () => {};
  const pause = new Promise<void>((resolve) => (answerFetch = resolve));
  server.answer('getStudentAssignment', () => {
    const asItWas = held();
    return pause.then(() => asItWas);
  });
  await comeBack();
  responseAttachments = responseAttachments.slice(1);
  await act(() => answerDeletion(true));
  await vi.waitFor(() => expect(screen.queryByText('plan.pdf')).toBeNull());
  await act(async () => answerFetch());
  // The server may still return the deleted file.
  await comeBack();
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect([screen.queryByText('plan.pdf'), screen.queryAllByText('photo.jpg').length]).toEqual([null, 1]);

  server.hold('deleteFileAttachment');
  remove();
  write('One');
  leaveTab();
  await vi.waitFor(() => expect(sent()).toEqual([[DRAFT, 'One']]));
});

it('removes a file that the server has already deleted, also if it was added a moment ago', async () => {
  await openAssignment();
  act(() => finishUpload({ attachmentId: 8, fileName: 'plan.pdf' }));
  server.refuse('deleteFileAttachment', 400);
  fireEvent.click(screen.getByLabelText('Delete'));
  act(() => server.showAlert.mock.lastCall![0].buttons[1].onPress());
  await vi.waitFor(() => expect(screen.queryByText('plan.pdf')).toBeNull());
});

it('deletes a file that was cancelled too late, and shows it if that fails, as the trainer gets it', async () => {
  await openAssignment();
  server.answer('deleteFileAttachment/8', true);
  await act(async () => finishCancelledUpload({ attachmentId: 8, fileName: 'plan.pdf' }));
  await vi.waitFor(() => expect(server.lines().at(-1)).toContain('deleteFileAttachment/8'));
  server.refuse('deleteFileAttachment/9');
  server.refuse('getStudentAssignment');
  await act(async () => finishCancelledUpload({ attachmentId: 9, fileName: 'photo.jpg' }));
  expect(await screen.findByText('photo.jpg')).toBeTruthy();
  expect(screen.queryByText('plan.pdf')).toBeNull();
});

it('sends no draft after a hand-in whose reply got lost, even when the tab is left', async () => {
  await openAssignment();
  write('One');
  server.answer(SAVE, () => {
    server.answer('getStudentAssignment', handedIn('One'));
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  press('assignment-go-on');
  await vi.waitFor(() => expect(said()).toHaveLength(1));
  leaveTab();
  await vi.waitFor(() => expect(screen.queryByTestId('assignment-answer')).toBeNull());
  expect(sent()).toEqual([[SUBMITTED, 'One']]);
});

const ofTwo = (texts: string[], more: object = {}) =>
  record({
    assignmentQuestions: texts.map((text, index) => ({
      questionId: index,
      questionObject: parseTextToBlocs(index === 0 ? 'What now?' : 'And then?'),
      responseObject: parseTextToBlocs(text),
    })),
    ...more,
  });
const holdsTwo = (...texts: string[]) => server.answer('getStudentAssignment', ofTwo(texts));
/** Gives this answer to the next request for the assignment only. */
const answerNextFetch = (answer: object) => {
  const takeBack = server.answer('getStudentAssignment', () => {
    takeBack();
    return answer;
  });
};
const answers = () => screen.getAllByTestId<HTMLTextAreaElement>('assignment-answer');
const sentTexts = () =>
  server
    .bodyOf(SAVE)
    .assignmentQuestions.map(({ responseObject }: any) => parseJson(responseObject)?.blocks[0].text);

it('saves what another device has written where nothing was written here', async () => {
  holdsTwo('', '');
  await openAssignment();
  fireEvent.change(answers()[0], { target: { value: 'Here' } });
  holdsTwo('There', 'There');
  fireEvent.click(screen.getAllByTestId('assignment-save')[0]);
  await vi.waitFor(() => expect(said()).toEqual(['Your answers were saved']));
  expect(sentTexts()).toEqual(['Here', 'There']);
  expect(answers().map(({ value }) => value)).toEqual(['Here', 'There']);
});

it.each([
  ['at a computer', true],
  ['on a phone', false],
])('saves the other device’s text, too, when the tab is left %s', async (_, isAtComputer) => {
  holdsTwo('', '');
  await openAssignment();
  fireEvent.change(answers()[0], { target: { value: 'Here' } });
  await act(async () => {});
  holdsTwo('', 'There');
  leaveTab(isAtComputer);
  await vi.waitFor(() => expect(sentTexts()).toEqual(['Here', 'There']));
});

it('ignores the server’s answers if they come after the save: they may be older than it', async () => {
  holdsTwo('', '');
  await openAssignment();
  fireEvent.change(answers()[0], { target: { value: 'Here' } });
  await act(async () => {});
  const answerFetch = server.hold('getStudentAssignment');
  leaveTab();
  await vi.waitFor(() => expect(sentTexts()).toEqual(['Here', undefined]));
  await act(() => answerFetch(ofTwo(['Before', 'There'])));
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(server.lines().filter((line) => line.includes(SAVE))).toHaveLength(1);
  expect(answers()[0].value).toBe('Here');
});

it('saves the other device’s text, too, when the page is closed before the first save', async () => {
  holdsTwo('', '');
  await openAssignment();
  holdsTwo('There', 'There');
  fireEvent.change(answers()[0], { target: { value: 'Here' } });
  await vi.waitFor(() => expect(answers().map(({ value }) => value)).toEqual(['Here', 'There']));
  act(() => void window.dispatchEvent(new Event('pagehide')));
  await vi.waitFor(() => expect(sentTexts()).toEqual(['Here', 'There']));
});

it('shows what another device has saved when the learner comes back, and says nothing about its own hand-in', async () => {
  const responseSettings = '{"allowAttachment":true}';
  server.answer('getStudentAssignment', ofTwo(['One', ''], { responseSettings }));
  await openAssignment();
  const newer = ofTwo(['One, two', '']);
  const files = [{ attachmentId: 9, fileUrl: 'photo.jpg' }];
  const [first, second] = newer.assignmentQuestions;
  const withPhoto = { ...newer, assignmentQuestions: [{ ...first, responseAttachments: files }, second] };
  server.answer('getStudentAssignment', withPhoto);
  for (const _ of [1, 2]) await comeBack();
  await vi.waitFor(() => expect(answers()[0].value).toBe('One, two'));
  expect(screen.getAllByText('photo.jpg')).toHaveLength(1);
  server.answer('getStudentAssignment', newer);
  await comeBack();
  await vi.waitFor(() => expect(screen.queryByText('photo.jpg')).toBeNull());

  fireEvent.change(answers()[1], { target: { value: 'Three' } });
  fireEvent.click(screen.getAllByTestId('assignment-go-on').at(-1)!);
  await vi.waitFor(() => expect(said()).toHaveLength(1));
  expect(sentTexts()).toEqual(['One, two', 'Three']);
  server.answer('getStudentAssignment', ofTwo(['One, two', 'Three'], { assignmentStatus: SUBMITTED }));
  await comeBack();
  expect(said()).toEqual(['Your answers were submitted']);
});

it('reports no failure when it can’t get the server’s answers at the first letter or after the tab was left', async () => {
  const tellFailure = vi.fn();
  AppEvents.bind('ajax:failure', tellFailure);
  await openAssignment();
  const fetches = () => server.sent.filter(({ url }) => url.includes('getStudentAssignment')).length;
  const before = fetches();
  server.refuse('getStudentAssignment', 503);
  write('One');
  await vi.waitFor(() => expect(fetches()).toBe(before + 1));
  leaveTab(true);
  await vi.waitFor(() => expect(fetches()).toBe(before + 2));
  await act(async () => {});
  expect(tellFailure).not.toHaveBeenCalled();
  AppEvents.unbind('ajax:failure', tellFailure);
});

it('says at the first letter that another device has handed in, and sends nothing over it', async () => {
  holdsTwo('', '');
  await openAssignment();
  server.hold('getStudentAssignment');
  answerNextFetch(ofTwo(['There', 'There'], { assignmentStatus: SUBMITTED }));
  fireEvent.change(answers()[0], { target: { value: 'H' } });
  expect(await screen.findAllByText('There')).toHaveLength(2);
  expect(screen.queryAllByTestId('assignment-answer')).toEqual([]);
  act(() => void window.dispatchEvent(new Event('pagehide')));
  await act(async () => {});
  expect([said(), sent()]).toEqual([['You’ve already submitted this.'], []]);
});

it('keeps what was saved after the first letter when an older reply comes late', async () => {
  holdsTwo('', '');
  await openAssignment();
  let answerFetch = (_: object) => {};
  const before = server.sent.length;
  answerNextFetch(new Promise<object>((resolve) => (answerFetch = resolve)));
  fireEvent.change(answers()[0], { target: { value: 'One' } });
  await vi.waitFor(() => expect(server.sent).toHaveLength(before + 1));
  fireEvent.click(screen.getAllByTestId('assignment-save')[0]);
  await vi.waitFor(() => expect(said()).toHaveLength(1));
  answerFetch(ofTwo(['', '']));
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(answers()[0].value).toBe('One');
});

it('keeps what it has saved while the server still returns the old answers, but shows newer ones', async () => {
  const reopen = () => {
    cleanup();
    queryClient.clear();
    return openAssignment();
  };
  const shown = () => answers().map(({ value }) => value);
  holdsTwo('Old', '');
  await openAssignment();
  for (const [index, value] of ['Here', 'There'].entries()) {
    fireEvent.change(answers()[index], { target: { value } });
    fireEvent.click(screen.getAllByTestId('assignment-save')[index]);
    await vi.waitFor(() => expect(said()).toHaveLength(index + 1));
  }
  expect(sentTexts()).toEqual(['Here', 'There']);
  await comeBack();
  expect(shown()).toEqual(['Here', 'There']);
  await reopen();
  expect(shown()).toEqual(['Here', 'There']);
  holdsTwo('Old', 'Elsewhere');
  await comeBack();
  await vi.waitFor(() => expect(shown()).toEqual(['Here', 'Elsewhere']));
  fireEvent.click(screen.getAllByTestId('assignment-go-on').at(-1)!);
  await vi.waitFor(() => expect(said()).toHaveLength(3));
  await reopen();
  expect(screen.queryAllByTestId('assignment-answer')).toEqual([]);
});

it('can be edited again if the server says so after it answered the hand-in with a bare false', async () => {
  await openAssignment();
  server.answer(SAVE, false);
  write('One');
  press('assignment-go-on');
  await vi.waitFor(() => expect(said()).toHaveLength(1));
  cleanup();
  queryClient.clear();
  await openAssignment();
  expect(screen.getByDisplayValue('One')).toBeTruthy();
});

it('says that another device has handed in, and shows those answers', async () => {
  await openAssignment();
  write('Here');
  server.answer('getStudentAssignment', handedIn('There'));
  press('assignment-save');
  expect(await screen.findByText('There')).toBeTruthy();
  expect([said(), sent()]).toEqual([['You’ve already submitted this.'], []]);
  await vi.waitFor(() => expect(completions()).toBeGreaterThan(0));
});

it.each([
  [
    'a draft and a hand-in are waiting',
    async () => {
      server.answer('getStudentAssignment', handedIn('There'));
      press('assignment-save');
      press('assignment-go-on');
    },
  ],
  [
    'two checks find it',
    async () => {
      const answerFetches = server.hold('getStudentAssignment');
      for (const _ of [1, 2]) await comeBack();
      await act(() => answerFetches(handedIn('There')));
    },
  ],
])('says only once that another device has handed in, even if %s', async (_, findOut) => {
  const notifyClass = watchClass();
  await openInClass();
  write('Here');
  await act(async () => {});
  await findOut();
  expect(await screen.findByText('There')).toBeTruthy();
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(said()).toEqual(['You’ve already submitted this.']);
  expect(notifyClass).not.toHaveBeenCalled();
});

it('notifies the module that has opened it last of the completion', async () => {
  server.answer('getStudentAssignment', handedIn('One'));
  const own = props({ route: { key: 'a', name: 'a' }, isToComplete: true });
  const { rerender } = render(<AssignmentActivityView {...own} />);
  await screen.findByText('What now?');
  const notifyLast = vi.fn();
  rerender(<AssignmentActivityView {...own} onUpdateActivityConsumed={notifyLast} />);
  press('activity-back');
  await vi.waitFor(() => expect(notifyLast).toHaveBeenCalledTimes(1));
  expect(calls.onUpdateActivityConsumed).not.toHaveBeenCalled();
});

it('keeps unsaved answers on the device, for the learner who wrote them alone', async () => {
  const open = async (userId: number) => {
    cleanup();
    queryClient.clear();
    signInWith({}, { userName: `${userId}`, userId, allowOffline: () => false, clientSegment: 'Corporate' });
    await openAssignment();
    return screen.getByTestId<HTMLTextAreaElement>('assignment-answer').value;
  };
  server.answer('getStudentAssignment', record());
  server.refuse(SAVE);
  await open(2);
  write('Here');
  expect(await open(3)).toBe('');
  expect(await open(2)).toBe('Here');
  const [question] = record().assignmentQuestions;
  const responseObject = parseTextToBlocs('There');
  server.answer('getStudentAssignment', record({ assignmentQuestions: [{ ...question, responseObject }] }));
  expect(await open(2)).toBe('Here\nThere');
});

it('saves at once when the page is closed, and without keepalive if the browser refuses that', async () => {
  await openAssignment();
  write('One');
  const before = server.sent.length;
  server.answer(SAVE, ({ keepalive }) => (keepalive ? Promise.reject(new TypeError('Too long')) : true));
  act(() => void window.dispatchEvent(new Event('pagehide')));
  await vi.waitFor(() => expect(server.sent).toHaveLength(before + 2));
  expect(server.sent.slice(before).map(({ path, keepalive }) => [path.includes(SAVE), keepalive])).toEqual([
    [true, true],
    [true, false],
  ]);
});

it('completes an activity that was handed in before without the server being notified of its completion', async () => {
  server.answer('getStudentAssignment', handedIn('One'));
  await openAssignment({ isToComplete: true });
  press('activity-back');
  await vi.waitFor(() => expect(calls.onBack).toHaveBeenCalledTimes(1));
  expect(calls.onUpdateActivityConsumed).toHaveBeenCalledTimes(1);
  expect(completions()).toBe(1);
});

it('can’t be handed in with a text alone where a file is required', async () => {
  const gradingSettings = '{"grades":[{"maxPoint":5,"isAttachmentMandatory":true}]}';
  server.answer(
    'getStudentAssignment',
    record({ gradingSettings, responseSettings: '{"allowAttachment":true}' }),
  );
  await openAssignment();
  write('One');
  expect(screen.getByTestId('assignment-go-on').getAttribute('aria-disabled')).toBe('true');
});

it.each([
  [80, true, 2, 'Fail', true],
  [80, true, 0, 'Fail', false],
  [60, true, 2, 'Pass', false],
  [undefined, true, 1, 'Your scorecard', true],
])(
  'shows 7 of 10 points, with %s needed',
  async (passPercentage, reattemptsAllowed, left, title, canRetry) => {
    server.answer(
      'getStudentAssignment',
      graded({
        remainingAttempts: left,
        assignmentMetaData: JSON.stringify({ passPercentage, reattemptsAllowed }),
      }),
    );
    render(<AssignmentActivityView {...props()} />);
    expect(await screen.findByText(title)).toBeTruthy();
    expect(screen.getByText(/7 \/ 10/)).toBeTruthy();
    expect(screen.queryByTestId('assignment-reattempt') !== null).toBe(canRetry);
  },
);

it.each([
  ['the result on show', 1, graded()],
  ['the result on show, but an unknown status,', 1, graded({ assignmentStatus: 5 })],
  ['an attempt begun on another device', 0, record({ assignmentStatus: 1, remainingAttempts: 2 })],
  ['an attempt handed in on another device', 0, { ...handedIn('Two'), remainingAttempts: 2 }],
  ['an attempt evaluated since', 0, graded({ remainingAttempts: 1 })],
])('with %s on the server, another try costs %i attempts', async (_, resets, held) => {
  server.answer('getStudentAssignment', graded());
  server.answer('3/reset', true);
  render(<AssignmentActivityView {...props()} />);
  fireEvent.click(await screen.findByTestId('assignment-reattempt'));
  server.answer('getStudentAssignment', held);
  const before = server.sent.length;
  fireEvent.click(await screen.findByLabelText('Yes'));
  // Wait for the check before the reset, the reset itself, and the reload after it.
  await vi.waitFor(() => expect(server.sent.length - before).toBeGreaterThanOrEqual(2 + resets));
  expect(server.lines().filter((line) => line.includes('reset'))).toHaveLength(resets);
});

it.each([
  [
    'the next attempt, even while the server still returns the last result',
    true,
    graded(),
    'assignment-answer',
  ],
  ['the same result if the server has opened no attempt', false, graded(), 'assignment-reattempt'],
  [
    'the result of an attempt that was evaluated since',
    true,
    graded({ remainingAttempts: 1 }),
    'assignment-reattempt',
  ],
])('shows %s', async (_, reply, held, shown) => {
  server.answer('getStudentAssignment', graded());
  server.answer('3/reset', reply);
  render(<AssignmentActivityView {...props()} />);
  fireEvent.click(await screen.findByTestId('assignment-reattempt'));
  server.answer('getStudentAssignment', held);
  fireEvent.click(await screen.findByLabelText('Yes'));
  // The assignment is loaded when it opens, before the reset and after it.
  const loads = () => server.lines().filter((line) => line.includes('getStudentAssignment'));
  await vi.waitFor(() => expect(loads()).toHaveLength(3));
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(await screen.findByTestId(shown)).toBeTruthy();
  expect(screen.queryByDisplayValue('Last time')).toBeNull();
});

it('shows the score when its notification is tapped, and reloads nothing before the hand-in', async () => {
  const follow = () => act(async () => AppEvents.fire('notice:followed', RouteNames.REVAMP_ACTIVITY_VIEW));
  await openAssignment();
  const before = server.sent.length;
  await follow();
  expect(server.sent).toHaveLength(before);
  cleanup();
  queryClient.clear();
  server.answer('getStudentAssignment', handedIn('One'));
  await openAssignment();
  server.answer('getStudentAssignment', graded());
  await follow();
  expect(await screen.findByTestId('assignment-reattempt')).toBeTruthy();
});
