import { expect, it, vi } from 'vitest';
import * as device from '../../platform/downloads';
import { PlatformHelper } from '../device/PlatformHelper';
import { download } from './downloads';

vi.mock('../../platform/downloads', () => ({ download: vi.fn() }));
const phone = vi.hoisted(() => ({ wasAway: false }));
vi.mock('../../platform/absence', () => ({ wasAwaySince: () => phone.wasAway }));

it.each([
  { system: 'iPhones', wasAway: true, tries: 2 },
  { system: 'iPhones', wasAway: false, tries: 1 },
  { system: 'Android', wasAway: true, tries: 1 },
])('makes $tries tries on $system (another app was open meanwhile: $wasAway)', async (given) => {
  phone.wasAway = given.wasAway;
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(given.system === 'iPhones');
  const film = { ok: true, status: 200, path: '/film.mp4', headers: {} };
  const fetched = vi.mocked(device.download).mockReset();
  fetched.mockRejectedValueOnce(new Error('The connection was lost')).mockResolvedValue(film);
  const answer = await download({ url: 'https://x.test/film.mp4', path: '/film.mp4' }).catch(() => null);
  expect(fetched).toHaveBeenCalledTimes(given.tries);
  expect(answer).toEqual(given.tries > 1 ? film : null);
});
