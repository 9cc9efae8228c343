import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { GeoFencingHelper } from '../../../core/location/GeoFencingHelper';
import { canCompleteNow } from './canCompleteNow';

const VENUE = { lat: 55.47, lng: 8.45 };
const [today, tomorrow] = [0, 1].map((days) => new Date(Date.now() + days * 86_400_000).toISOString());

const at = (degreesNorth: number, isMocked = false) => ({
  coords: { latitude: VENUE.lat + degreesNorth, longitude: VENUE.lng } as any,
  isMocked,
});

it.each<[string, ReturnType<typeof at> | null, end: string, isStrict: boolean, expected: boolean]>([
  ['at the venue', at(0.0018), today, true, true],
  ['too far away', at(0.0027), today, true, false],
  ['a day too early', at(0), tomorrow, true, false],
  ['without an end', at(0), '', true, false],
  ['with a made-up position', at(0, true), today, true, false],
  ['without a position', null, today, true, false],
  ['anywhere, where nobody asks', null, tomorrow, false, true],
])(
  'knows whether a batch can be completed: %s',
  async (_, position, batchEndDate, isStrictAdherence, expected) => {
    signInWith({});
    const getPosition = vi.spyOn(GeoFencingHelper, 'getPosition');
    if (position) getPosition.mockResolvedValue(position);
    else getPosition.mockRejectedValue({ errorCode: 1 });
    const batchMetaData = JSON.stringify({ isStrictAdherence, location: VENUE });
    expect(await canCompleteNow({ batchMetaData, batchEndDate } as any)).toBe(expected);
  },
);
