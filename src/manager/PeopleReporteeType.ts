/** Whom a manager's figures are about: their own reportees, or everybody below them. */
export const PeopleReporteeType = { DIRECT: 1, EVERYONE: 2 } as const;
export type PeopleReporteeType = (typeof PeopleReporteeType)[keyof typeof PeopleReporteeType];
