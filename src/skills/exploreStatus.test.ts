import { expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId } from '../core/settings/ids';
import { getExploreDataStatus } from './exploreStatus';
import { type LearningKind, nextKind } from './learningKind';

const server = fakeServer({ SEARCHSERVICEURL: 'https://search.test/' });
const useNewSearch = (provider: string) =>
  signInWith({ [ApplicationSettingId.NLP_SEARCH_CONFIGURATION]: { searchConfiguration: { provider } } });

const facets = (module: number, artifact?: number) => ({
  filters: [
    {
      fieldName: 'type',
      options: [
        { value: 'module', count: module },
        ...(artifact === undefined ? [] : [{ value: 'artifact', count: artifact }]),
      ],
    },
  ],
});

it.each([
  ['neither', facets(0, 0), [false, false, false]],
  ['content items', facets(0, 4), [false, true, true]],
  ['what is not counted', facets(0), [false, true, true]],
])('reads from the new search that there is %s', async (_, reply, expected) => {
  useNewSearch('lumetta');
  server.answer('learning-items', reply);
  const status = await getExploreDataStatus(14);
  expect([status.isExploreModule, status.isExploreArtefact, status.isShowExploreTab]).toEqual(expected);
  expect(server.bodyOf('learning-items').filters[0]).toMatchObject({
    fieldName: 'skill_ids',
    options: [{ value: 'cs-14', isSelected: true }],
  });
});

it('asks both old searches for what the learner is not enrolled in, and fails if one of them fails', async () => {
  useNewSearch('');
  server.answer('nlpsearch', { results: [], totalRecordsCount: 0 });
  server.answer('artifacts/search', { results: [{ id: 'c1' }] });
  expect(await getExploreDataStatus(14)).toMatchObject({ isExploreModule: false, isExploreArtefact: true });
  expect(server.bodyOf('nlpsearch')).toMatchObject({ skillId: 14, toExcludeEnrolledModules: true });
  server.refuse('nlpsearch');
  await expect(getExploreDataStatus(14)).rejects.toBeTruthy();
});

const both = { modules: true, artefacts: true };
it.each<[LearningKind | null, LearningKind, typeof both, LearningKind]>([
  ['artefacts', 'artefacts', both, 'modules'],
  ['artefacts', 'modules', both, 'modules'],
  [null, 'artefacts', both, 'artefacts'],
  ['modules', 'modules', { modules: true, artefacts: false }, 'modules'],
])('after %s, a press on %s, with %j on offer, shows %s', (chosen, pressed, offered, expected) => {
  expect(nextKind(chosen, pressed, offered)).toBe(expected);
});
