import { LocationErrorCode, type LocationFailure, location, type Position } from '../../platform/location';
import { PlatformHelper } from '../device/PlatformHelper';
import { readRecords } from '../lib/readValues';
import { isPermissionsDenied, requestLocationPermission } from '../permissions/PermissionsHelper';
import { ApplicationSettingsHelper } from '../settings/ApplicationSettingsHelper';

/** The error codes of the location service, and two for the organisation's own rules. */
export const GeoErrorCode = { ...LocationErrorCode, NOT_ACCESSIBLE: 6, MOCKED: 7 } as const;

export interface GeoFailure {
  errorCode: number;
  errorType: 'location';
}

type GeoPosition = Pick<Position, 'coords' | 'isMocked'>;

interface GeoFence {
  latitude: number;
  longitude: number;
  /** In metres. */
  distanceToCover?: number | null;
}

const DEFAULT_RADIUS = 1000;
const MILES_PER_DEGREE = 60 * 1.1515;

const failure = (errorCode: number): GeoFailure => ({ errorCode, errorType: 'location' });
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

export const GeoFencingHelper = {
  async requestLocationAccess(): Promise<boolean> {
    return PlatformHelper.isiOS() || !isPermissionsDenied(await requestLocationPermission());
  },

  /** Undefined when the user denies access to the position; other failures reject with a `GeoFailure`. */
  async getPosition(): Promise<GeoPosition | undefined> {
    if (!(await GeoFencingHelper.requestLocationAccess())) return undefined;
    try {
      const { coords, isMocked } = await location.getCurrentPosition({
        highAccuracy: true,
        timeout: PlatformHelper.isiOS() ? 15_000 : 30_000,
        maximumAge: 1000,
      });
      return { coords, isMocked };
    } catch (error) {
      throw failure((error as LocationFailure)?.code ?? GeoErrorCode.INTERNAL_ERROR);
    }
  },

  /** True near one of the organisation's places, undefined when it has set none; otherwise rejects. */
  async canAccessNearThisLocation(): Promise<true | undefined> {
    const fences = readRecords<GeoFence>(ApplicationSettingsHelper.geoFencingConfigurations);
    if (!ApplicationSettingsHelper.isGeoFencingEnabled || fences.length === 0) return undefined;

    const position = await GeoFencingHelper.getPosition().catch(() => undefined);
    if (!position) throw failure(GeoErrorCode.PERMISSION_DENIED);
    const { latitude, longitude } = position.coords;
    const isInside = fences.some(
      (fence) =>
        GeoFencingHelper.calculateDistanceBetweenTwoCoordinates(
          latitude,
          longitude,
          Number(fence.latitude),
          Number(fence.longitude),
        ) <=
        (fence.distanceToCover ?? DEFAULT_RADIUS) / 1000,
    );
    if (!isInside) throw failure(GeoErrorCode.NOT_ACCESSIBLE);
    if (PlatformHelper.isAndroid() && position.isMocked) throw failure(GeoErrorCode.MOCKED);
    return true;
  },

  /** The distance in kilometres ("K"), nautical miles ("N") or miles (any other unit). */
  calculateDistanceBetweenTwoCoordinates(
    latitude1: number,
    longitude1: number,
    latitude2: number,
    longitude2: number,
    unit = 'K',
  ): number {
    if (latitude1 === latitude2 && longitude1 === longitude2) return 0;
    const [from, to] = [toRadians(latitude1), toRadians(latitude2)];
    const cosine =
      Math.sin(from) * Math.sin(to) +
      Math.cos(from) * Math.cos(to) * Math.cos(toRadians(longitude1 - longitude2));
    const degrees = (Math.acos(Math.min(1, Math.max(-1, cosine))) * 180) / Math.PI;
    const miles = degrees * MILES_PER_DEGREE;
    if (unit === 'K') return miles * 1.609344;
    return unit === 'N' ? miles * 0.8684 : miles;
  },
};
