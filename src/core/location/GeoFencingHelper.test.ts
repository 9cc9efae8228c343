import { beforeEach, expect, it, vi } from 'vitest';
import { location } from '../../platform/location';
import { permissions } from '../../platform/permissions';
import { PlatformHelper } from '../device/PlatformHelper';
import { GeoErrorCode, GeoFencingHelper } from './GeoFencingHelper';

const settings = vi.hoisted(() => ({ isGeoFencingEnabled: true, geoFencingConfigurations: [] as object[] }));
vi.mock('../settings/ApplicationSettingsHelper', () => ({ ApplicationSettingsHelper: settings }));

const office = { latitude: 12.9716, longitude: 77.5946 };
const farAway = { latitude: 48.8566, longitude: 2.3522 };
// One degree of latitude is some 111 km.
const north = (kilometres: number) => ({ ...office, latitude: office.latitude + kilometres / 111.2 });

const stand = (coords: object, isMocked = false) =>
  vi.spyOn(location, 'getCurrentPosition').mockResolvedValue({ coords, isMocked, timestamp: 0 } as any);

beforeEach(() => {
  settings.isGeoFencingEnabled = true;
  settings.geoFencingConfigurations = [farAway, office];
  vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ fine: 'granted' });
});

it('lets people in up to a kilometre from any place when no other distance is set', async () => {
  stand(north(0.9));
  await expect(GeoFencingHelper.canAccessNearThisLocation()).resolves.toBe(true);
  stand(north(1.1));
  await expect(GeoFencingHelper.canAccessNearThisLocation()).rejects.toEqual({
    errorCode: GeoErrorCode.NOT_ACCESSIBLE,
    errorType: 'location',
  });
  settings.geoFencingConfigurations = [{ ...office, distanceToCover: 1500 }];
  await expect(GeoFencingHelper.canAccessNearThisLocation()).resolves.toBe(true);
});

it('refuses a mocked position on Android, even inside a place', async () => {
  stand(office, true);
  await expect(GeoFencingHelper.canAccessNearThisLocation()).rejects.toMatchObject({
    errorCode: GeoErrorCode.MOCKED,
  });
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(false);
  await expect(GeoFencingHelper.canAccessNearThisLocation()).resolves.toBe(true);
});

it('asks for no position when the organisation has set no places', async () => {
  const request = stand(office);
  settings.geoFencingConfigurations = [];
  await expect(GeoFencingHelper.canAccessNearThisLocation()).resolves.toBeUndefined();
  expect(request).not.toHaveBeenCalled();
});

it('tells the reason of a missing position, but refuses access as if permission was denied', async () => {
  vi.spyOn(location, 'getCurrentPosition').mockRejectedValue({ code: 3, message: 'late' });
  await expect(GeoFencingHelper.getPosition()).rejects.toMatchObject({ errorCode: GeoErrorCode.TIMEOUT });
  await expect(GeoFencingHelper.canAccessNearThisLocation()).rejects.toMatchObject({
    errorCode: GeoErrorCode.PERMISSION_DENIED,
  });
  vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ fine: 'denied' });
  await expect(GeoFencingHelper.getPosition()).resolves.toBeUndefined();
});

it('measures in the unit asked for', () => {
  const between = (unit?: string) =>
    GeoFencingHelper.calculateDistanceBetweenTwoCoordinates(0, 0, 0, 1, unit);
  expect(between()).toBeCloseTo(111.19, 1);
  expect(between('M')).toBeCloseTo(69.09, 1);
  expect(between('N')).toBeCloseTo(60, 1);
});
