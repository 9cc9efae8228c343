import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { loadReportees, type Reportee } from './loadReportees';

const server = fakeServer({ metricsMicroServiceAPIUrl: 'https://metrics.test/' });

beforeEach(() => signInWith({}, { userId: 7 }));

const person = (userFullName: string, kpiScore: number | null): Reportee => ({
  userId: userFullName.length,
  userFullName,
  kpiScore,
  skillCount: 1,
  completionCount: 0,
  moduleCount: 0,
});
const names = async () => (await loadReportees(1, () => {})).map(({ userFullName }) => userFullName);

it('fills up a small team with peers, and sorts everybody by KPI score, lowest first', async () => {
  server.answer('fetchPeersOnly=false', {
    items: [person('Bo', 7), person('Ada', 7), person('Cy', 3)],
    totalCount: 3,
  });
  server.answer('fetchPeersOnly=true', { items: [person('Dee', null)], totalCount: 9 });
  expect(await names()).toEqual(['Dee', 'Cy', 'Ada', 'Bo']);
  expect(server.lines().at(-1)).toMatch(/takeCount=3$/);

  server.refuse('fetchPeersOnly=true');
  expect(await names()).toEqual(['Cy', 'Ada', 'Bo']);
});
