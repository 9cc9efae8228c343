import { dayjs } from '../../../core/dates/dayjs';
import { readRecord } from '../../../core/lib/readValues';
import { GeoFencingHelper } from '../../../core/location/GeoFencingHelper';
import { readDate } from '../../../models/readDate';
import type { BatchToComplete, CompletionRules } from '../ClassroomBatchApi';
import { isNearVenue } from '../isNearVenue';

/** Some batches can be completed only at their venue and on their last day. */
export async function canCompleteNow({ batchMetaData, batchEndDate }: BatchToComplete): Promise<boolean> {
  const { isStrictAdherence, location }: CompletionRules = readRecord(batchMetaData);
  if (!isStrictAdherence) return true;
  const position = await GeoFencingHelper.getPosition().catch(() => undefined);
  return (
    position !== undefined &&
    !position.isMocked &&
    isNearVenue(position.coords, location) &&
    dayjs(readDate(batchEndDate)).isSame(dayjs(), 'day')
  );
}
