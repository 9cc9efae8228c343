import { beforeEach, expect, it, vi } from 'vitest';
import { session } from '../core/session/session';
import { CachedSkillHelper } from './CachedSkillHelper';
import { Skill } from './Skill';

it.each([
  [-1, null],
  [0, 0],
  [undefined, null],
  ['5', 5],
  ['none', null],
])('reads the score %s as %s', (currentSkillScore, read) => {
  expect(new Skill({ currentSkillScore } as object).currentSkillScore).toBe(read);
});

it('counts completed modules and names the level', () => {
  const levels = [
    { level: 1, levelName: 'Basic' },
    { level: 2, levelName: 'Advanced' },
  ];
  const skill = new Skill({
    modulesCount: 7,
    completionPercentage: 50,
    competencyLevel: 2,
    competencyLevels: levels,
  });
  expect([skill.completedModules, skill.competencyLevelName]).toEqual([4, 'Advanced']);
  skill.competencyLevel = 3;
  expect(skill.competencyLevelName).toBe('');
});

const replies: ((reply: Response) => void)[] = [];
const reply = (index: number, content: unknown, status = 200) =>
  replies[index](new Response(JSON.stringify(content), { status }));

beforeEach(() => {
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  replies.length = 0;
  CachedSkillHelper.clearCache();
  vi.stubGlobal(
    'fetch',
    vi.fn(() => new Promise((resolve) => replies.push(resolve))),
  );
});

it('fetches the skills once for all callers', async () => {
  const asked = [CachedSkillHelper.getAllSkills(), CachedSkillHelper.getAllSkills()];
  reply(0, [{ skillId: 1 }]);
  const [first, second] = await Promise.all(asked);
  expect(first).toEqual([{ skillId: 1 }]);
  expect(second).toBe(first);
  expect(await CachedSkillHelper.getAllSkills()).toBe(first);
  expect(replies).toHaveLength(1);
});

it('never gives a late reply to the next user', async () => {
  const old = CachedSkillHelper.getAllSkills();
  CachedSkillHelper.clearCache();
  const own = CachedSkillHelper.getAllSkills();
  reply(1, [{ skillId: 2 }]);
  reply(0, [{ skillId: 1 }]);
  expect(await old).toEqual([{ skillId: 1 }]);
  expect(await own).toEqual([{ skillId: 2 }]);
  expect(await CachedSkillHelper.getAllSkills()).toEqual([{ skillId: 2 }]);
});

it('fetches the skills anew when somebody else has signed in', async () => {
  const old = CachedSkillHelper.getAllSkills();
  reply(0, [{ skillId: 1 }]);
  await old;
  session.setAppUser({ userId: 2 } as any);
  const own = CachedSkillHelper.getAllSkills();
  reply(1, [{ skillId: 2 }]);
  expect(await own).toEqual([{ skillId: 2 }]);
});

it('rejects for all callers after a failure, and then asks again', async () => {
  const asked = [CachedSkillHelper.getAllSkills(), CachedSkillHelper.getAllSkills()];
  reply(0, {}, 500);
  const results = await Promise.allSettled(asked);
  expect(results.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  const empty = CachedSkillHelper.getAllSkills();
  reply(1, null);
  expect(await empty).toEqual([]);
  void CachedSkillHelper.getAllSkills();
  expect(replies).toHaveLength(3);
});
