import { PlatformHelper } from '../../core/device/PlatformHelper';
import { urlPart } from '../../core/lib/urlPart';
import { links } from '../../platform/links';
import { openLink } from '../../ui/openLink';

/** A venue as the settings of a batch store it. Each part may be missing. */
export interface BatchLocation {
  lat?: number | string | null;
  lng?: number | string | null;
  locationName?: string | null;
}

/** 0 degrees means that the coordinates were never set. */
export const hasCoordinates = ({ lat, lng }: BatchLocation) => Boolean(Number(lat) && Number(lng));

export function directionsLink({ lat, lng }: BatchLocation, venue?: string | null): string {
  const name = urlPart(venue ?? '');
  return PlatformHelper.isiOS() ? `maps:0,0?q=${name}@${lat},${lng}` : `geo:0,0?q=${lat},${lng}(${name})`;
}

/** Opens the maps app, or a maps website if there is none. */
export async function openDirections(location: BatchLocation, venue?: string | null) {
  if (await links.open(directionsLink(location, venue))) return;
  const { lat, lng } = location;
  await openLink(`https://www.google.com/maps/search/?api=1&query=${urlPart(`${lat},${lng}`)}`);
}
