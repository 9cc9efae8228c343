import { readRecord } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import type { ParamsOf } from '../../shell/routes';

/** The page for the contest in the notification, or for all contests. */
export function getContestRoute({ notification }: ParamsOf<'CONTEST_VIEW'> = {}): string {
  const { entityId, eventData } = notification ?? {};
  if (!entityId) return 'contest-details/';
  const { contestName = '' } = readRecord(eventData);
  return `contest-details/${urlPart(entityId)}/${urlPart(contestName)}/`;
}
