import { readRecord } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import type { ParamsOf } from '../../shell/routes';

/** The page of a contest, or of all of them. One that is named by its address is shown as it is. */
export function getContestRoute({ notification }: ParamsOf<'CONTEST_VIEW'> = {}): string {
  const { entityId, eventData } = notification ?? {};
  if (!entityId) return 'contest-details/';
  const { contestName = '' } = readRecord(eventData);
  return `contest-details/${urlPart(entityId)}/${urlPart(contestName)}/`;
}
