import type { Account } from '../data/accounts.ts';
import type { ContentItem } from '../data/contentItems.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { organisationOf } from '../data/organisations.ts';
import { skillById } from '../data/skills.ts';
import { findModule, itemsOf, learnerOf, mix, modulesOf } from '../learning.ts';
import { itemRecord, moduleRecord } from '../records.ts';
import { badRequest } from '../router.ts';
import { countFacets, type Entry, findEntries, narrow } from '../searching.ts';
import { memberRoute } from '../sessions.ts';
import { learnerCount } from './enrolment.ts';

const kindNames: { [moduleType: number]: string } = {
  [ModuleType.SELFPACED]: 'Self-paced',
  [ModuleType.LIVE]: 'Live',
  [ModuleType.MOOC]: 'Online course',
  [ModuleType.CLASSROOM]: 'Classroom',
};

/** A step of a filter, such as "Up to an hour": amounts belong to the first step that they don't exceed. */
type Step = [limit: number, label: string];
const lengths: Step[] = [
  [15, 'Up to 15 minutes'],
  [60, 'Up to an hour'],
  [480, 'Up to a day'],
  [Number.POSITIVE_INFINITY, 'Longer'],
];
const ages: Step[] = [
  [30, 'This month'],
  [90, 'This quarter'],
  [Number.POSITIVE_INFINITY, 'Earlier'],
];
const stepOf = (steps: Step[], amount: number) => {
  const value = steps.findIndex(([limit]) => amount <= limit);
  return [{ label: steps[value][1], value }];
};
const named = (name: string) => [{ label: name, value: name }];
const skillsIn = (ids: number[], prefix = '') =>
  ids.map((id) => ({ label: skillById(id).name, value: prefix ? `${prefix}${id}` : id }));

export const readerCount = ({ id }: ContentItem): number => 20 + mix(Number(id.slice(1)));

type Found = ({ module: Module; item?: undefined } | { item: ContentItem; module?: undefined }) & {
  learners: number;
};
type FoundEntry = Entry<Found>;

function moduleEntry(module: Module, me: Account): FoundEntry {
  const skillIds = [module.skillId, ...(module.otherSkills ?? [])];
  const { name: skill, category, program } = skillById(module.skillId);
  const provider = module.provider?.name ?? '';
  const origin = provider || organisationOf(me.dbPointer)!.name;
  const kind = kindNames[module.moduleType];
  const minutes = moduleRecord(module, me).estimatedTime;
  return {
    record: { module, learners: learnerCount(module, me) },
    name: module.name,
    texts: [module.description, skill, category, provider, ...module.activities.map((one) => one.name)],
    fields: {
      tag: [category],
      program: [program],
      skill: skillIds.map((id) => skillById(id).name),
      partner: [provider],
      module: [module.name],
      type: [kind],
    },
    facets: {
      SKILL_ID: skillsIn(skillIds),
      PARTNER_NAME: named(provider || kind),
      ESTIMATED_DURATION: stepOf(lengths, minutes),
      PRIMARY_MODULE_TAGS: named(category),
      MODULE_DATES: stepOf(ages, module.publishedDaysAgo),
      MODULE_TYPE: [{ label: kind, value: kind.toLowerCase() }],
      type: [{ label: 'Modules', value: 'module' }],
      skill_ids: skillsIn(skillIds, 'cs-'),
      'provider_name.keyword': [{ label: origin, value: origin.toLowerCase() }],
      'content_type.keyword': named(kind),
      duration_in_sec: stepOf(lengths, minutes),
      published_on: stepOf(ages, module.publishedDaysAgo),
    },
  };
}

function itemEntry(item: ContentItem): FoundEntry {
  const { title, type, source, skillIds, minutes, publishedDaysAgo } = item;
  const known = skillIds.map((id) => skillById(id));
  const kind = type[0].toUpperCase() + type.slice(1);
  return {
    record: { item, learners: readerCount(item) },
    name: title,
    texts: [type, source, ...known.map(({ name }) => name)],
    fields: { tag: known.map(({ category }) => category) },
    facets: {
      type: [{ label: 'Artifacts', value: 'artifact' }],
      skill_ids: skillsIn(skillIds, 'cs-'),
      'provider_name.keyword': [{ label: source, value: source.toLowerCase() }],
      'content_type.keyword': named(kind),
      duration_in_sec: stepOf(lengths, minutes),
      published_on: stepOf(ages, publishedDaysAgo),
      source: named(source),
      korval_skill_ids: skillsIn(skillIds),
      published_date: stepOf(ages, publishedDaysAgo),
    },
  };
}

/** In a search among content items alone, the facet `type` tells articles from videos and the like. */
const amongItems = (item: ContentItem): FoundEntry => {
  const entry = itemEntry(item);
  return { ...entry, facets: { ...entry.facets, type: entry.facets['content_type.keyword'] } };
};

const moduleEntries = (me: Account) =>
  modulesOf(me)
    .filter(({ isClosed }) => !isClosed)
    .map((module) => moduleEntry(module, me));

const ageOf = ({ record: { module, item } }: FoundEntry) => (module ?? item).publishedDaysAgo;

const sorts: { [name: string]: (first: FoundEntry, second: FoundEntry) => number } = {
  recency: (first, second) => ageOf(first) - ageOf(second),
  published_on: (first, second) => ageOf(first) - ageOf(second),
  popularity: (first, second) => second.record.learners - first.record.learners,
};
const sorted = (entries: FoundEntry[], by: unknown) => {
  const compare = Object.hasOwn(sorts, String(by)) ? sorts[String(by)] : undefined;
  return compare ? entries.toSorted(compare) : entries;
};

function pageOf(entries: FoundEntry[], skip: unknown, size: unknown): Found[] {
  const [from, count] = [Number(skip ?? 0), Number(size ?? 0)];
  if (!(from >= 0 && count >= 0 && count <= 100)) throw badRequest('This page cannot be shown.');
  return entries.slice(from, from + count).map(({ record }) => record);
}

const moduleFacets = [
  'SKILL_ID',
  'PARTNER_NAME',
  'ESTIMATED_DURATION',
  'PRIMARY_MODULE_TAGS',
  'MODULE_DATES',
];
const itemFacets = ['source', 'type', 'korval_skill_ids', 'published_date'];
const contentFacets = {
  type: 'Type',
  skill_ids: 'Skills',
  'content_type.keyword': 'Content type',
  'provider_name.keyword': 'Providers',
  duration_in_sec: 'Duration',
  published_on: 'Published on',
};

function statusOf({ module, item }: Found, me: Account): number | undefined {
  const share = module ? moduleRecord(module, me).completionPercentage : learnerOf(me).items.get(item.id);
  const isIn = module ? learnerOf(me).enrolments.has(module.moduleId) : share !== undefined;
  if (!isIn) return undefined;
  return share === 100 ? 2 : Number(Boolean(share));
}

/** Cards have room for only one word of the organisation's name. */
const ownWord = ({ dbPointer }: Account) => encodeURIComponent(organisationOf(dbPointer)!.name.split(' ')[0]);

function hitOf(found: Found, me: Account) {
  const { module, item } = found;
  const common = { enrollments: found.learners, userStatus: statusOf(found, me) };
  if (module) {
    const record = moduleRecord(module, me);
    return {
      ...common,
      id: module.moduleId,
      type: 'module',
      name: module.name,
      imageUrl: record.moduleImageUrl,
      providerImageUrl: record.moduleTypeImageUrl ?? `{origin}/assets/sources/${ownWord(me)}.svg`,
      skills: record.allSkills.map(({ skillId: id, skillName: name }) => ({ id, name })),
      duration: record.estimatedTime * 60,
      skillId: module.skillId,
    };
  }
  const record = itemRecord(item, me);
  return {
    ...common,
    id: item.id,
    type: 'artifact',
    name: item.title,
    imageUrl: record.image_url,
    providerImageUrl: record.sourceImageUrl,
    skills: record.skills.map((name) => ({ name })),
    duration: record.duration,
    skillId: item.skillIds[0],
  };
}

const everything = (me: Account) => [...moduleEntries(me), ...itemsOf(me).map(itemEntry)];

/** What the search service finds, before any filters. */
function learningItems(body: Record<string, any>, me: Account) {
  const [only] = Array.isArray(body.additionalSearchFilters) ? body.additionalSearchFilters : [];
  const found = findEntries(everything(me), body.term);
  if (only?.field !== 'aggregator_id') return found;
  return found.filter(({ record }) => String(record.module?.provider?.partnerId) === String(only.value));
}

const labelled = (facets: ReturnType<typeof countFacets>) =>
  facets.map((facet) => ({ ...facet, label: contentFacets[facet.fieldName as keyof typeof contentFacets] }));

/** The entries with a word in their name that begins with the search term. */
function namesWith(entries: FoundEntry[], term: unknown) {
  return findEntries(entries, term).filter(({ name }) =>
    ` ${name}`.toLowerCase().includes(` ${String(term).trim().toLowerCase()}`),
  );
}

const SERVICE = '/svc/search/v1/search';

/** Both searches: that of the main API and the service that finds modules and content items together. */
export const searchRoutes = [
  memberRoute('POST', '/main/api/module/nlpsearch', ({ body }, me) => {
    const skillId = Number(body.skillId ?? 0);
    const { enrolments } = learnerOf(me);
    const found = findEntries(moduleEntries(me), body.stringParameter).filter(
      ({ record: { module }, facets }) => {
        const isKnown = body.toExcludeEnrolledModules && enrolments.has(module!.moduleId);
        return !isKnown && (skillId === 0 || facets.SKILL_ID.some(({ value }) => value === skillId));
      },
    );
    const left = sorted(narrow(found, body.filters), body.sortType);
    return {
      results: pageOf(left, body.skipCount, body.pageSize).map(({ module }) => moduleRecord(module!, me)),
      totalRecordsCount: left.length,
      facets: countFacets(found, body.filters, moduleFacets),
    };
  }),
  memberRoute('POST', '/main/api/module/safesearch', ({ body }, me) => {
    const skillId = Number(body.skillId ?? 0);
    return findEntries(moduleEntries(me), body.stringParameter)
      .filter(({ record }) => skillId === 0 || record.module!.skillId === skillId)
      .map(({ record }) => moduleRecord(record.module!, me));
  }),

  memberRoute('POST', '/main/api/artifacts/search', ({ body }, me) => {
    const skillId = Number(body.skillId ?? 0);
    const entries = itemsOf(me).filter(({ id, skillIds }) => {
      const isKnown = body.filterEnrolledArtifacts && learnerOf(me).items.has(id);
      return !isKnown && (skillId === 0 || skillIds.includes(skillId));
    });
    const found = findEntries(entries.map(amongItems), body.stringParameter);
    const left = narrow(found, body.filters);
    return {
      results: pageOf(left, body.skipCount, body.pageSize).map(({ item }) => itemRecord(item!, me)),
      count: left.length,
      filterFacets: countFacets(found, body.filters, itemFacets),
    };
  }),
  memberRoute('GET', '/main/api/artifacts/enrolled', ({ query }, me) => {
    const results = itemsOf(me)
      .filter(
        ({ id, skillIds }) => learnerOf(me).items.has(id) && skillIds.includes(Number(query.get('skillId'))),
      )
      // Cards show only whole minutes.
      .map((item) => ({ ...itemRecord(item, me), estimatedDurationInSecs: item.minutes * 60 }));
    return { results, count: results.length };
  }),
  memberRoute('GET', '/main/api/module/getModuleDetailsSummaryForSkillMaster/:moduleId', ({ params }, me) =>
    moduleRecord(findModule(params.moduleId, me), me),
  ),

  memberRoute('GET', `${SERVICE}/autocomplete`, ({ query }, me) =>
    namesWith(everything(me), query.get('term'))
      .slice(0, 4)
      .map(({ name }) => name),
  ),
  memberRoute('GET', `${SERVICE}/suggest`, ({ query }, me) => {
    const hits = findEntries(everything(me), query.get('term')).map(({ record }) => hitOf(record, me));
    const section = (title: string, type: string) => ({
      title,
      data: hits
        .filter((hit) => hit.type === type)
        .slice(0, 3)
        .map(({ id, name, imageUrl, skillId }) => ({ id, name, imageUrl, skillId })),
    });
    return [section('Modules', 'module'), section('Articles, films and podcasts', 'artifact')];
  }),
  memberRoute('POST', `${SERVICE}/learning-items`, ({ body }, me) => {
    const found = learningItems(body, me);
    const left = sorted(narrow(found, body.filters), body.sortBy);
    return {
      hits: pageOf(left, body.skip, body.size).map((record) => hitOf(record, me)),
      total: left.length,
      filters: labelled(countFacets(found, body.filters, Object.keys(contentFacets))),
      searchToken: `search-${me.userId}`,
    };
  }),
  memberRoute('POST', `${SERVICE}/facet-items`, ({ body }, me) => {
    const { fieldName, searchTerm = '', mustInclude = [] } = body.facetSearch ?? {};
    if (!Object.hasOwn(contentFacets, fieldName)) throw badRequest('There is no such filter.');
    const filters = countFacets(learningItems(body, me), body.filters, [fieldName]).map((facet) => ({
      ...facet,
      options: facet.options.filter(
        ({ label, value }) =>
          mustInclude.includes(value) || label.toLowerCase().includes(String(searchTerm).toLowerCase()),
      ),
    }));
    return { filters: labelled(filters) };
  }),
  memberRoute('POST', `${SERVICE}/feedback`, ({ body }) => {
    if (typeof body.isHelpful !== 'boolean' || String(body.comments ?? '').length > 120) {
      throw badRequest('Please say in up to 120 characters whether the search has helped.');
    }
    return true;
  }),
];
