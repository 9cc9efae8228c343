import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { GeoFencingHelper } from '../../../core/location/GeoFencingHelper';
import { AttendanceQrErrorCodes as Codes, useAttendanceMarker } from './useAttendanceMarker';

const PATH = 'api/classrooms/5/batches/1/attendance';
const VENUE = { lat: 55.47, lng: 8.45 };
/** 0.001 degrees of latitude are 111 metres. */
const northOfVenue = (degrees: number) => ({
  coords: { latitude: VENUE.lat + degrees, longitude: VENUE.lng } as any,
  isMocked: false,
});

const server = fakeServer();
beforeEach(() => signInWith({}, { userId: 7 }));

const start = (more: object = {}) =>
  renderHook(() =>
    useAttendanceMarker({
      selectedBatchId: 1,
      selectedSessionId: 0,
      shouldCheckBatch: true,
      shouldCheckSession: false,
      ...more,
    }),
  ).result;

const code = (fields: object = {}) => JSON.stringify({ moduleId: 5, batchId: 1, ...fields });

it('marks the learner as present, once for each scan', async () => {
  const fire = vi.spyOn(AppEvents, 'fire');
  server.answer(PATH, { moduleName: 'Knots', batchName: 'May' });
  const result = start();
  act(() => {
    result.current.read(code());
    result.current.read(code());
  });
  await waitFor(() => expect(result.current.showSuccessModal).toBe(true));
  expect(server.sent).toMatchObject([{ path: `${PATH}?checkLocation=true`, body: { sessionId: 0 } }]);
  expect(result.current).toMatchObject({ isLoading: false, moduleDetails: { moduleName: 'Knots' } });
  expect(fire).toHaveBeenCalledWith('refreshTodo');
  act(() => result.current.finish());
  act(() => result.current.read(code()));
  await waitFor(() => expect(server.sent).toHaveLength(2));
});

it.each<[string, string, object]>([
  ['no JSON', 'https://x.org', {}],
  ['null', 'null', {}],
  ['another batch', code({ batchId: 2 }), {}],
  ['a batch by its text', code({ batchId: '1' }), {}],
  ['a batch for a session', code(), { selectedSessionId: 8, shouldCheckSession: true }],
  ['no module', JSON.stringify({ batchId: 1 }), { shouldCheckBatch: false }],
])('refuses an invalid code without asking the server: %s', (_, text, options) => {
  const result = start(options);
  act(() => result.current.read(text));
  expect(result.current).toMatchObject({
    showFailureModal: true,
    primaryErrorMessage: 'This code isn’t for your session',
  });
  expect(server.sent).toEqual([]);
});

it.each<[string, object | null, text: string, isExpired: boolean]>([
  ['not in the batch', { errorCode: Codes.INVALID_AUDIENCE_IN_BATCH }, 'isn’t for your session', false],
  ['another session', { errorCode: Codes.INVALID_BATCH_SESSION }, 'isn’t for your session', false],
  ['too early', { errorCode: Codes.BATCH_OR_SESSION_NOT_STARTED }, 'hasn’t started yet', false],
  ['too late', { errorCode: Codes.BATCH_OR_SESSION_EXPIRED }, 'has expired', true],
  ['an unknown reason', { errorCode: 99 }, 'couldn’t be marked', false],
  ['a no within a 200', { status: false }, 'couldn’t be marked', false],
  ['a no with its reason', { status: false, errorCode: Codes.BATCH_OR_SESSION_EXPIRED }, 'has expired', true],
  ['no answer', null, 'couldn’t be marked', false],
])('explains why the server refuses: %s', async (_, answer, text, isExpired) => {
  server.answer(PATH, answer);
  const result = start();
  act(() => result.current.read(code()));
  await waitFor(() => expect(result.current.primaryErrorMessage).toContain(text));
  expect(result.current).toMatchObject({
    isLoading: false,
    showFailureModal: !isExpired,
    showSessionExpiredModal: isExpired,
    showSuccessModal: false,
  });
});

it.each<[string, number | null, text: string, requests: number]>([
  ['near the venue', 0.002, '', 2],
  ['too far away', 0.0024, 'You’re not at', 1],
  ['nowhere', null, 'Your location couldn’t be found', 1],
])('checks where the learner is: %s', async (_, degrees, text, requests) => {
  server.answer(PATH, { errorCode: Codes.INVALID_LOCATION, location: VENUE });
  server.answer('checkLocation=false', { moduleName: 'Knots' });
  const position = vi.spyOn(GeoFencingHelper, 'getPosition');
  if (degrees === null) position.mockRejectedValue({ errorCode: 3 });
  else position.mockResolvedValue(northOfVenue(degrees));
  const result = start();
  act(() => result.current.read(code()));
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.primaryErrorMessage).toContain(text);
  expect(result.current.showSuccessModal).toBe(text === '');
  expect(server.sent).toHaveLength(requests);
});
