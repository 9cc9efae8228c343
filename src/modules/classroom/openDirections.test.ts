import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { directionsLink, hasCoordinates } from './openDirections';

it('opens the place in the maps app of each platform', () => {
  const place = { lat: 10.5, lng: 20.25 };
  const isiOS = vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(false);
  expect(directionsLink(place, 'Hall A&B')).toBe('geo:0,0?q=10.5,20.25(Hall%20A%26B)');
  isiOS.mockReturnValue(true);
  expect(directionsLink(place)).toBe('maps:0,0?q=@10.5,20.25');
});

it.each([
  [{ lat: 10.5, lng: 20.25 }, true],
  [{ lat: '10.5', lng: '20.25' }, true],
  [{ lat: 0, lng: 20.25 }, false],
  [{ locationName: 'Esbjerg' }, false],
])('the location %j has coordinates: %s', (place, isKnown) => expect(hasCoordinates(place)).toBe(isKnown));
