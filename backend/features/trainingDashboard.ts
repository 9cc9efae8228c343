import { reporteesOf } from '../data/accounts.ts';
import { notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';

/** What managers can filter the trainings of their people by, beside state and result. */
export const trainingDashboard = [
  memberRoute('GET', '/svc/ojt/manager-dashboard/filters', (_, me) => {
    const reportees = reporteesOf(me.userId);
    if (reportees.length === 0) throw notAllowed();
    return [
      {
        filterKey: 'evaluatee',
        filterLabel: 'Learner',
        options: reportees.map(({ userId, firstName, lastName }) => ({
          id: userId,
          label: `${firstName} ${lastName}`,
        })),
      },
      {
        filterKey: 'site',
        filterLabel: 'Site',
        options: [{ value: 'Esbjerg' }, { value: 'Hamburg' }, { value: 'Aberdeen' }],
      },
    ];
  }),
];
