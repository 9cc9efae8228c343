import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readDate } from '../../models/readDate';
import { type CollectionItem, ContentCollection } from './ContentCollection';

const HOUR = 60;

/** Whether the item's due date has passed and locks it. Its position in the collection doesn't matter. */
export function getLockedStatus({ metaData, isEnrolled, dueDate, moduleDueDate }: CollectionItem): boolean {
  const { isDueLockNeeded, isFixedDueDate } = parseJson(metaData) ?? {};
  const [isLocking, date] = isEnrolled ? [isDueLockNeeded, dueDate] : [isFixedDueDate, moduleDueDate];
  const due = readDate(date);
  return isLocking === true && due !== null && Date.now() > due.getTime();
}

export const isAvailable = ({ isRestricted, isPublished }: CollectionItem) => !isRestricted && isPublished;

/** `value` is in seconds for content items and in minutes for modules. */
export function getModuleDuration(value: number, entityType: number): string {
  const isItem = entityType === ContentCollection.ENTITY_TYPE.ARTEFACT;
  const minutes = isItem ? value / 60 : value;
  const { hrsText, minsText } = CurrentLanguage.Language.artifact;
  if (minutes >= HOUR) return `${Math.ceil(Number(AppHelper.readableHours(minutes / HOUR)))} ${hrsText}`;
  if (isItem) return AppHelper.getSecondsInHrsFormat(value);
  return `${Math.floor(Number(AppHelper.readableHours(minutes)))} ${minsText}`;
}
