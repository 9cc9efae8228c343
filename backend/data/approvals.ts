interface Seed {
  /** Who wants to learn, by user name. */
  learner: string;
  /** Id of a module, or of an outside training, which then has a `name`. */
  entityId: number;
  name?: string;
  daysAgo: number;
  /** What the manager said; without it, nobody has answered yet. */
  answer?: 'ACCEPTED' | 'DECLINED';
  comments?: string;
}

/** Requests that exist from the start. Notifications report the approved ones. */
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
