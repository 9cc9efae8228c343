import { notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';

/** Contests by the user name of those who are invited. */
const invited: Record<string, { contestId: number; contestName: string }[]> = {
  wei: [
    { contestId: 31, contestName: 'Safety first' },
    { contestId: 32, contestName: 'Readers of the month' },
  ],
};

export const contestRoutes = [
  memberRoute('GET', '/svc/contest/learner/:userId/contests', ({ params }, me) => {
    if (Number(params.userId) !== me.userId) throw notAllowed();
    return invited[me.userName] ?? [];
  }),
];
