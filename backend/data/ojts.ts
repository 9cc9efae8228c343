import type { OJTStatus } from '../../src/manager/ojtVocabulary.ts';
import { crew } from './crew.ts';

interface TrainingPlan {
  id: number;
  name: string;
  venue: string;
  objectives: string;
  dueInDays: number;
  /** Result to reach, in per cent; without it, the training isn't graded. */
  passCriteria?: number;
}

export interface TrainingSeed {
  plan: number;
  learner: string;
  evaluator: string;
  assignedDaysAgo: number;
  status?: OJTStatus;
  /** Progress in the check list, in per cent. */
  progress?: number;
  /** What the learner reaches in the attempt, in per cent. */
  score: number;
  completedDaysAgo?: number;
}

const nacelle = 834;
const boatLanding = 835;

export const trainingPlans: TrainingPlan[] = [
  // Assigned by a journey
  {
    id: 821,
    name: 'First climb with your mentor',
    venue: 'Turbine N02',
    objectives: 'Up and down once, with every hook where it belongs.',
    dueInDays: 14,
  },
  {
    id: 831,
    name: 'Hydraulic pitch check',
    venue: 'Training hall 2, Esbjerg',
    objectives: 'Find the pressure points, read the gauges and tell when a valve has to be replaced.',
    dueInDays: 21,
    passCriteria: 80,
  },
  {
    id: 832,
    name: 'Yaw brake inspection',
    venue: 'Turbine N14',
    objectives: 'Measure the pads, clean the disc and write the report.',
    dueInDays: 30,
    passCriteria: 70,
  },
  {
    id: 833,
    name: 'Torque wrench calibration',
    venue: 'Workshop, Esbjerg',
    objectives: 'Set, check and log every wrench before it goes offshore.',
    dueInDays: 30,
    passCriteria: 70,
  },
  {
    id: nacelle,
    name: 'Rescue from the nacelle',
    venue: 'Climbing tower, harbour',
    objectives:
      'Secure a colleague, lower them through the hatch and hand them over to the boat, within twelve minutes.',
    dueInDays: 28,
    passCriteria: 75,
  },
  {
    id: boatLanding,
    name: 'From the boat to the ladder',
    venue: 'Service boat Alma',
    objectives: 'Wait for the right wave, step over and clip in.',
    dueInDays: 14,
  },
  {
    id: 836,
    name: 'Leading a toolbox talk',
    venue: 'Meeting room Skagen',
    objectives: 'Five minutes, three risks, and everybody has said something.',
    dueInDays: 10,
  },
];

const withJonas = (learner: string, more: Partial<TrainingSeed> = {}): TrainingSeed => ({
  plan: nacelle,
  learner,
  evaluator: 'jonas',
  assignedDaysAgo: 6,
  score: 88,
  ...more,
});

export const trainingSeeds: TrainingSeed[] = [
  withJonas('mila'),
  withJonas('kofi', { status: 'IN_PROGRESS', progress: 40 }),
  withJonas('ingrid', { status: 'OBSERVATION', score: 75, completedDaysAgo: 1 }),
  withJonas('wei', { status: 'CONCLUDED', score: 100, completedDaysAgo: 2 }),
  withJonas('freya', { status: 'READY_REATTEMPT', score: 50, completedDaysAgo: 5 }),
  withJonas('lars', { status: 'AWAIT_REATTEMPT', score: 25, completedDaysAgo: 3 }),
  ...crew.slice(3, 12).map(({ userName }) => withJonas(userName, { plan: boatLanding, assignedDaysAgo: 2 })),
  withJonas('kofi', {
    plan: 833,
    status: 'COMPLETED',
    score: 100,
    assignedDaysAgo: 60,
    completedDaysAgo: 44,
  }),
  { plan: 831, learner: 'mila', evaluator: 'sofia', assignedDaysAgo: 4, score: 74 },
  {
    plan: 832,
    learner: 'mila',
    evaluator: 'sofia',
    assignedDaysAgo: 20,
    status: 'COMPLETED',
    score: 100,
    completedDaysAgo: 0,
  },
  {
    plan: 833,
    learner: 'mila',
    evaluator: 'sofia',
    assignedDaysAgo: 40,
    status: 'COMPLETED',
    score: 50,
    completedDaysAgo: 16,
  },
  { plan: 836, learner: 'jonas', evaluator: 'sofia', assignedDaysAgo: 1, score: 100 },
];
