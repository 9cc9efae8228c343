interface Seed {
  /** Who wants to learn, by user name. */
  learner: string;
  /** A module, or a training outside that has a name of its own. */
  entityId: number;
  name?: string;
  daysAgo: number;
  /** What the manager said; without it, nobody has answered yet. */
  answer?: 'ACCEPTED' | 'DECLINED';
  comments?: string;
}

/** Requests that were there before anybody signs in; notices tell what was approved. */
export const approvalSeeds: Seed[] = [
  { learner: 'mila', entityId: 61, name: 'Crane licence, class B', daysAgo: 12, answer: 'ACCEPTED' },
  { learner: 'mila', entityId: 62, name: 'First aid, advanced', daysAgo: 4 },
  { learner: 'kofi', entityId: 1502, daysAgo: 2 },
  {
    learner: 'wei',
    entityId: 1502,
    daysAgo: 30,
    answer: 'DECLINED',
    comments: 'Let’s first find somebody for your shifts.',
  },
];
