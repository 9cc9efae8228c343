import { GeoFencingHelper } from '../../core/location/GeoFencingHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { BatchLocation } from './openDirections';

/** Whether a position is within the organisation's radius around the venue. */
export function isNearVenue(
  { latitude, longitude }: { latitude: number; longitude: number },
  venue: BatchLocation | null | undefined,
): boolean {
  const distance = GeoFencingHelper.calculateDistanceBetweenTwoCoordinates(
    latitude,
    longitude,
    Number(venue?.lat ?? Number.NaN),
    Number(venue?.lng ?? Number.NaN),
  );
  return distance <= ApplicationSettingsHelper.classroomCompletionLocationRadius / 1000;
}
