import { afterEach, expect, it, vi } from 'vitest';
import { dayjs } from '../../core/dates/dayjs';
import type { PendingAssessment } from './requests';
import {
  defaultSortPendingRequest,
  getAssessmentRequestDate,
  getGroupedAssessmentItemData,
  storeAssessmentLevels,
} from './SkillAssessmentRequestHelper';

afterEach(() => void vi.unstubAllEnvs());

it('groups the self-ratings into one entry, before the newest other assessment', () => {
  const assessment = (skillName: string, assessmentType: string) =>
    ({ skillName, assessmentType }) as PendingAssessment;
  const [quiz, own, test, other] = [
    assessment('quiz', 'QUIZ'),
    assessment('own', 'GROWTH_SIMPLE_SKILL_ASSESSMENT'),
    assessment('test', 'IMOCHA'),
    assessment('other', 'GROWTH_SIMPLE_SKILL_ASSESSMENT'),
  ];
  expect(getGroupedAssessmentItemData([quiz, own, test, other])).toEqual([
    { selfRatingSkills: [own, other] },
    test,
    quiz,
  ]);
  expect(getGroupedAssessmentItemData([quiz, test])).toEqual([test, quiz]);
});

it.each([
  ['a new rating', { skillId: 2, competencyLevel: 3 }, [1, 4, 2, 3]],
  ['none for a new skill', { skillId: 2, competencyLevel: 0 }, [1, 4]],
  ['another level', { skillId: 1, competencyLevel: 5 }, [1, 5]],
  ['a rating that is taken back', { skillId: 1, competencyLevel: 0 }, [1, 0]],
])('updates the stored ratings: %s', (_what, rating, kept) => {
  const saved = storeAssessmentLevels(rating, [{ skillId: 1, competencyLevel: 4 }]);
  expect(saved.flatMap(({ skillId, competencyLevel }) => [skillId, competencyLevel])).toEqual(kept);
});

it('sorts requests in progress first and completed ones last', () => {
  const statuses = ['COMPLETED', 'IN_PROGRESS', 'NOT_STARTED', 'IN_PROGRESS'];
  const requests = statuses.map((status, id) => ({ id, status }) as any);
  expect(defaultSortPendingRequest(requests).map(({ id }) => id)).toEqual([1, 3, 2, 0]);
});

it('shows "Today" and "Yesterday" instead of the date', () => {
  vi.stubEnv('TZ', 'Pacific/Auckland');
  const daysAgo = (days: number) => getAssessmentRequestDate(dayjs().subtract(days, 'day').toISOString());
  expect([daysAgo(0), daysAgo(1)]).toEqual([
    { date: 'Today', isRecent: true },
    { date: 'Yesterday', isRecent: true },
  ]);
  expect(getAssessmentRequestDate('2026-03-05T12:00:00')).toEqual({ date: 'Mar, 06 2026', isRecent: false });
});
