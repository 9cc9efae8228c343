import type { Account } from '../data/accounts.ts';
import { type Collection, collections } from '../data/collections.ts';
import { itemsOf, learnerOf, mix, modulesOf, percentageOf } from '../learning.ts';
import { itemRecord, moduleRecord } from '../records.ts';
import { badRequest, notFound } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { learnerCount } from './enrolment.ts';
import { readerCount } from './search.ts';

const Entity = { MODULE: 1, ARTEFACT: 2 };
const statusOf = (percentage: number) => (percentage === 0 ? 0 : percentage < 100 ? 1 : 2);

/** What this person may see of a collection. */
function learningItems({ moduleIds, itemIds }: Collection, me: Account) {
  const modules = modulesOf(me).filter(({ moduleId }) => moduleIds.includes(moduleId));
  const items = itemsOf(me).filter(({ id }) => itemIds.includes(id));
  return [
    ...modules.map((module) => {
      const record = moduleRecord(module, me);
      return {
        id: module.moduleId,
        entityType: Entity.MODULE,
        name: module.name,
        imageUrl: record.moduleImageUrl,
        learningHours: record.estimatedTime,
        enrolledUsersCount: learnerCount(module, me),
        completionStatus: statusOf(percentageOf(module, me)),
        isRestricted: module.isClosed ?? false,
        isPublished: true,
        isEnrolled: learnerOf(me).enrolments.has(module.moduleId),
        providerMetaData: '{}',
        metaData: JSON.stringify({ isDueLockNeeded: module.isDueLocked ?? false, isFixedDueDate: false }),
        dueDate: record.completionDueDate,
        moduleDueDate: record.moduleDueDate,
      };
    }),
    ...items.map((item) => {
      const record = itemRecord(item, me);
      return {
        id: item.id,
        entityType: Entity.ARTEFACT,
        name: item.title,
        imageUrl: record.image_url,
        learningHours: record.duration,
        enrolledUsersCount: readerCount(item),
        completionStatus: statusOf(record.completionPercentage),
        isRestricted: false,
        isPublished: true,
        isEnrolled: record.isEnrolled,
        providerImageUrl: record.sourceImageUrl,
        providerMetaData: '{}',
        skillId: item.skillIds[0],
        metaData: '{}',
      };
    }),
  ];
}

function collectionRecord(collection: Collection, me: Account) {
  const { id, name, description, authorId } = collection;
  const items = learningItems(collection, me);
  const done = items.filter(({ completionStatus }) => completionStatus === 2).length;
  const isBegun = items.some(({ completionStatus }) => completionStatus > 0);
  const completionPercentage = items.length ? Math.round((done / items.length) * 100) : 0;
  return {
    id,
    name,
    description,
    status: completionPercentage === 100 ? 2 : Number(isBegun),
    // The large pictures become as wide as the window, at the top of the collection's own screen.
    contentImages: items
      .slice(0, 3)
      .map(({ imageUrl }, index) =>
        index === 0 || items.length === 2 ? imageUrl.replace('/covers/', '/banners/') : imageUrl,
      ),
    contentCount: items.length,
    enrolledUsersCount: 20 + mix(id),
    completionPercentage,
    metaData: JSON.stringify(collection.isImported ? { moocPartnerId: 20_000 } : {}),
    authorId,
    authorName: 'Sofia Marchetti',
  };
}

const collectionsOf = (me: Account) => (me.dbPointer === 'Nordwind' ? collections : []);

const option = (id: string, label: string) => ({ id, label, value: id });
const statuses = [option('0', 'Not started'), option('1', 'In progress'), option('2', 'Completed')];

interface Chosen {
  id?: string;
  options?: { id: string }[];
}

const API = '/svc/content-collection/v1/content-collections';

/** Modules and content items that somebody has put together. */
export const collectionRoutes = [
  memberRoute('GET', `${API}/learner-search-filters-V2`, () => [
    {
      id: 'collectionType',
      label: 'type',
      options: [option('inhouse', 'In-house'), option('imported', 'Imported')],
    },
    { id: 'status', label: 'status', options: statuses },
  ]),
  memberRoute('POST', `${API}/learner-search-V2`, ({ body }, me) => {
    const { searchText = '', offset, fetchCount, orderBy, orderByType } = body;
    if (!Array.isArray(body.filters) || !(fetchCount > 0)) throw badRequest('The search is not complete.');
    const chosen = (id: string) =>
      (body.filters as Chosen[]).find((one) => one.id === id)?.options?.map((one) => one.id);
    const isImported = chosen('collectionType')?.includes('imported') ?? false;
    const found = collectionsOf(me)
      .filter((one) => (one.isImported ?? false) === isImported)
      .filter(({ name }) => name.toLowerCase().includes(String(searchText).toLowerCase()))
      .sort((first, second) =>
        orderBy === 'alphabetical'
          ? first.name.localeCompare(second.name) * (orderByType === 'desc' ? -1 : 1)
          : first.publishedDaysAgo - second.publishedDaysAgo,
      )
      .map((one) => collectionRecord(one, me))
      .filter(({ status }) => chosen('status')?.includes(String(status)) ?? true);
    return {
      items: found.slice(offset, offset + fetchCount),
      hasNextPage: found.length > offset + fetchCount,
    };
  }),
  memberRoute('GET', `${API}/:collectionId/learner`, ({ params }, me) => {
    const collection = collectionsOf(me).find(({ id }) => id === Number(params.collectionId));
    if (!collection) throw notFound('This collection');
    return { ...collectionRecord(collection, me), learningItems: learningItems(collection, me) };
  }),
];
