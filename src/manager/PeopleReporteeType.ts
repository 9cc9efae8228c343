/** Which people a manager's figures include: direct reportees, or everybody below the manager. */
export const PeopleReporteeType = { DIRECT: 1, EVERYONE: 2 } as const;
export type PeopleReporteeType = (typeof PeopleReporteeType)[keyof typeof PeopleReporteeType];
