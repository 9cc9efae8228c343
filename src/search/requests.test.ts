import { afterEach, expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { session } from '../core/session/session';
import { getAllProviders } from '../models/module/requests';
import { fetchArtefactForSkill } from './fetchArtefactForSkill';
import {
  getArtifactSearchResults,
  getNLPSearchResults,
  getSafeSearchResults,
  getSuggestions,
} from './requests';

const server = fakeServer({ SEARCHSERVICEURL: 'https://search.test/' });
afterEach(() => session.storeMoocProviders(null));

const query = { stringParameter: 'blade', pageSize: 14, skipCount: 0, filters: [] };

it('loads the providers only once, but again after a failure', async () => {
  server.refuse('getAllProviders');
  await expect(getAllProviders()).rejects.toBeTruthy();
  server.answer('getAllProviders', 'null');
  await expect(getAllProviders()).rejects.toMatchObject({ statusText: 'The reply is empty' });
  server.answer('getAllProviders', []);
  expect([await getAllProviders(), await getAllProviders()]).toEqual([[], []]);
  expect(server.sent).toHaveLength(3);
});

it('loads the providers before the modules, and finds modules even if that fails', async () => {
  const answerProviders = server.hold('getAllProviders');
  server.answer('nlpsearch', { results: [], totalRecordsCount: 0 });
  let isDone = false;
  const found = getNLPSearchResults(query).finally(() => {
    isDone = true;
  });
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(isDone).toBe(false);
  await answerProviders(null);
  expect(await found).toEqual({ results: [], totalRecordsCount: 0 });

  server.answer('safesearch', []);
  expect(await getSafeSearchResults('  blade ')).toEqual([]);
  expect(server.bodyOf('safesearch')).toEqual({ skillId: 0, stringParameter: 'blade' });
});

it.each([
  () => getArtifactSearchResults(query),
  () => getNLPSearchResults(query),
  () => fetchArtefactForSkill(5),
])('treats an empty reply as a failure: %s', async (ask) => {
  server.answer('', 'null');
  await expect(ask()).rejects.toMatchObject({ statusText: 'The reply is empty' });
});

it('encodes special characters in the search text', async () => {
  server.answer('suggest', []);
  await getSuggestions('R&D #1?');
  expect(server.sent[0].url).toBe('https://search.test/v1/search/suggest?term=R%26D%20%231%3F');
});

it('makes filters from a skill’s content items', async () => {
  const item = {
    id: 'c1',
    title: 'Salt',
    source: 'Open Handbook',
    type: 'article',
    published_date: '2024-03-05',
  };
  server.answer('artifacts/enrolled?skillId=5', { results: [item] });
  const { results, filterFacets, totalRecordsCount } = await fetchArtefactForSkill(5);
  expect([results, totalRecordsCount]).toEqual([[item], 1]);
  expect(filterFacets.map(({ fieldName, options }) => [fieldName, options[0].label])).toEqual([
    ['source', 'Open Handbook'],
    ['type', 'article'],
    ['publishedOn', 'Mar 2024'],
    ['statusArtefact', 'Completed'],
  ]);
  server.answer('artifacts/enrolled?skillId=5', { results: [] });
  expect((await fetchArtefactForSkill(5)).filterFacets).toEqual([]);
});
