import { expect, it, vi } from 'vitest';
import { LocationErrorCode, location } from './location.ts';

const phone = vi.hoisted(() => ({ known: {}, answer: {}, ask: vi.fn(), read: vi.fn() }));
vi.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: async () => phone.known,
  requestForegroundPermissionsAsync: phone.ask.mockImplementation(async () => phone.answer),
  getLastKnownPositionAsync: async () => null,
  getCurrentPositionAsync: phone.read.mockImplementation(async () => ({
    coords: { latitude: 1 },
    timestamp: 1,
  })),
}));

const precise = { granted: true, ios: { accuracy: 'full' } };
const reduced = { granted: true, ios: { accuracy: 'reduced' } };
const none = { granted: false };

it.each([
  ['an iPhone’s precise place', precise, none, 0, true],
  ['an iPhone’s rough place', none, reduced, 1, false],
  ['Android’s place, without another question', { granted: true, android: {} }, none, 0, true],
  ['no place', none, none, 1, false],
])('reads %s', async (_, known, answer, questions, isRead) => {
  phone.ask.mockClear();
  Object.assign(phone, { known, answer });
  const position = await location.getCurrentPosition().catch(({ code }) => code);
  expect(position).toEqual(
    isRead ? expect.objectContaining({ coords: { latitude: 1 } }) : LocationErrorCode.PERMISSION_DENIED,
  );
  expect(phone.ask).toHaveBeenCalledTimes(questions);
});

it.each([
  { hasGPS: true, result: { coords: { latitude: 2 } } },
  { hasGPS: false, result: { code: LocationErrorCode.SETTINGS_NOT_SATISFIED } },
])(
  'asks once more if people decline Android’s “Location Accuracy” (GPS: $hasGPS)',
  async ({ hasGPS, result }) => {
    Object.assign(phone, { known: { granted: true, android: {} } });
    phone.read.mockImplementation(async ({ mayShowUserSettingsDialog }) => {
      if (mayShowUserSettingsDialog) throw { code: 'ERR_LOCATION_SETTINGS_UNSATISFIED' };
      if (!hasGPS) throw { code: 'ERR_CURRENT_LOCATION_IS_UNAVAILABLE' };
      return { coords: { latitude: 2 }, timestamp: 1 };
    });
    expect(await location.getCurrentPosition().catch((failure) => failure)).toMatchObject(result);
  },
);
