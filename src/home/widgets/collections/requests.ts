import { AppHelper } from '../../../core/AppHelper';
import { editionSetting } from '../../../core/editions/editionConfiguration';
import { readRecords } from '../../../core/lib/readValues';
import { withQuery } from '../../../core/lib/withQuery';
import { getJson } from '../../../core/requests/request';

export const UserCollectionTypes = { NOT_FOR_ME: 0, OPEN_TO_ALL: 1, CURATED_FOR_ME: 2 } as const;

export interface CourseCollection {
  id: number | string;
  name?: string;
  description?: string;
  /** A path on the collection service. */
  imageUrl?: string;
  courseCount?: number;
  artifactCount?: number;
  /** The text that a search finds the collection's courses by. */
  moduleTagName?: string;
  collectionType?: number;
}

const service = (path: string) => editionSetting('COURSE_COLLECTIONS_URL') + path;

export const collectionImage = ({ imageUrl }: CourseCollection) => (imageUrl ? service(imageUrl) : null);

export async function fetchGlitrunLearningList() {
  const { dbPointer, userId } = AppHelper.getAppUser();
  const serviceUrl = service(withQuery('api/coursecollections/user', { dbPointer, userId }));
  return { collections: readRecords<CourseCollection>(await getJson(serviceUrl)), serviceUrl };
}
