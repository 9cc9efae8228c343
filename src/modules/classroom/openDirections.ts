import { PlatformHelper } from '../../core/device/PlatformHelper';
import { urlPart } from '../../core/lib/urlPart';
import { links } from '../../platform/links';
import { openLink } from '../../ui/openLink';

/** As a batch's settings hold it. Each part may be missing. */
export interface BatchLocation {
  lat?: number | string | null;
  lng?: number | string | null;
  locationName?: string | null;
}

/** Nobody meets at 0 degrees: such a place was never set. */
export const hasCoordinates = ({ lat, lng }: BatchLocation) => Boolean(Number(lat) && Number(lng));

export function directionsLink({ lat, lng }: BatchLocation, venue?: string | null): string {
  const name = urlPart(venue ?? '');
  return PlatformHelper.isiOS() ? `maps:0,0?q=${name}@${lat},${lng}` : `geo:0,0?q=${lat},${lng}(${name})`;
}

/** In the maps app, or on a maps site where there is none. */
export async function openDirections(location: BatchLocation, venue?: string | null) {
  if (await links.open(directionsLink(location, venue))) return;
  const { lat, lng } = location;
  await openLink(`https://www.google.com/maps/search/?api=1&query=${urlPart(`${lat},${lng}`)}`);
}
