import { seeded } from '../seeded.ts';
import { accounts } from './accounts.ts';

export interface Coaching {
  coachingId: number;
  session: {
    coachingId: number;
    coachUserId: number;
    coacheeUserId: number;
    coachingReasonId: number;
    coachingDate: string;
    resetModuleProgress: boolean;
    isPublished: boolean;
    hasViewed: boolean;
    isCoachingAccepted: boolean;
    isCompleted: boolean;
    coachingStrength?: string;
    coachingOpportunity?: string;
    coachingTextFeedback?: string;
  };
  moduleMapping: { coachingId: number; moduleId: number; skillId: number; metricId: number | null }[];
  skillMapping: { coachingId: number; skillId: number; coachingSkillClassification: string }[];
  attachments: {
    coachingId: number;
    coachingAttachmentId: number;
    attachmentUrl: string;
    consumableUrl: string;
  }[];
  mappingMetricIds: number[];
}

export const coachingReasons = [
  'Safety',
  'Quality of work',
  'Working together',
  'Next step in the career',
].map((coachingReasonValue, index) => ({ coachingReasonId: index + 1, coachingReasonValue }));

const idOf = (userName: string) => accounts.now.find((one) => one.userName === userName)!.userId;

type Seed = [coachingId: number, coachee: string, daysAgo: number, isCompleted: boolean, feedback: string];
const seeds: Seed[] = [
  [1, 'wei', 40, true, 'You found the crack that three of us had walked past.'],
  [2, 'wei', 6, false, 'Take your time with the reports: the next shift builds on them.'],
  [3, 'edda.castro', 2, false, 'You know the boat better than I do. Now let the others learn it from you.'],
];

export const coachings = seeded(() =>
  seeds.map(
    ([coachingId, coachee, daysAgo, isCompleted, coachingTextFeedback]): Coaching => ({
      coachingId,
      session: {
        coachingId,
        coachUserId: idOf('jonas'),
        coacheeUserId: idOf(coachee),
        coachingReasonId: coachingId,
        coachingDate: new Date(Date.now() - daysAgo * 86_400_000).toISOString(),
        resetModuleProgress: false,
        isPublished: true,
        hasViewed: isCompleted,
        isCoachingAccepted: isCompleted,
        isCompleted,
        coachingStrength: 'A sharp eye and steady hands.',
        coachingOpportunity: 'Write it down for those who come after you.',
        coachingTextFeedback,
      },
      moduleMapping: [{ coachingId, moduleId: 1401, skillId: 14, metricId: null }],
      skillMapping: [{ coachingId, skillId: 14, coachingSkillClassification: 'strength' }],
      attachments: [
        {
          coachingId,
          coachingAttachmentId: 7001,
          attachmentUrl: '{origin}/assets/media/turbines.jpg',
          consumableUrl: '{origin}/assets/media/turbines.jpg',
        },
      ],
      mappingMetricIds: [],
    }),
  ),
);
