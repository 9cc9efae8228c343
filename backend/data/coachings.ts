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
    /** When the coach has changed it last. */
    lastUpdated?: string;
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

export const idOf = (userName: string) => accounts.now.find((one) => one.userName === userName)!.userId;

interface Seed {
  coach?: string;
  coachee: string;
  daysAgo: number;
  isCompleted?: boolean;
  feedback: string;
  /** The coaching names skills in place of texts. */
  isBySkills?: boolean;
}
const seeds: Seed[] = [
  {
    coachee: 'wei',
    daysAgo: 40,
    isCompleted: true,
    feedback: 'You found the crack that three of us had walked past.',
  },
  {
    coachee: 'wei',
    daysAgo: 6,
    feedback: 'Take your time with the reports: the next shift builds on them.',
  },
  {
    coachee: 'edda.castro',
    daysAgo: 2,
    feedback: 'You know the boat better than I do. Now let the others learn it from you.',
  },
  {
    coach: 'aino.aalto',
    coachee: 'maren.grimm',
    daysAgo: 30,
    isCompleted: true,
    feedback: 'The briefing on Monday was short and clear. More of that!',
  },
  {
    coachee: 'wei',
    daysAgo: 75,
    isCompleted: true,
    isBySkills: true,
    feedback: 'Good hands. Next, let us look at what the numbers tell before we climb.',
  },
];

export const coachings = seeded(() =>
  seeds.map((seed, index): Coaching => {
    const { coach = 'jonas', coachee, daysAgo, isCompleted = false, feedback, isBySkills = false } = seed;
    const coachingId = index + 1;
    return {
      coachingId,
      session: {
        coachingId,
        coachUserId: idOf(coach),
        coacheeUserId: idOf(coachee),
        coachingReasonId: (index % coachingReasons.length) + 1,
        coachingDate: new Date(Date.now() - daysAgo * 86_400_000).toISOString(),
        resetModuleProgress: false,
        isPublished: true,
        hasViewed: isCompleted,
        isCoachingAccepted: isCompleted,
        isCompleted,
        coachingStrength: isBySkills ? '' : 'A sharp eye and steady hands.',
        coachingOpportunity: isBySkills ? '' : 'Write it down for those who come after you.',
        coachingTextFeedback: feedback,
      },
      moduleMapping: [
        { coachingId, moduleId: 1401, skillId: 14, metricId: null },
        ...(isBySkills ? [{ coachingId, moduleId: 1101, skillId: 11, metricId: null }] : []),
      ],
      skillMapping: [
        { coachingId, skillId: 14, coachingSkillClassification: 'strength' },
        ...(isBySkills ? [{ coachingId, skillId: 11, coachingSkillClassification: 'opportunity' }] : []),
      ],
      attachments: [
        {
          coachingId,
          coachingAttachmentId: 7001,
          attachmentUrl: '{origin}/assets/media/turbines.jpg',
          consumableUrl: '{origin}/assets/media/turbines.jpg',
        },
        {
          coachingId,
          coachingAttachmentId: 7002,
          attachmentUrl: '{origin}/assets/documents/7001/site-inspection.pdf',
          consumableUrl: '{origin}/assets/documents/7001/site-inspection.pdf',
        },
      ],
      mappingMetricIds: [],
    };
  }),
);
