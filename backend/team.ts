import { type Account, accountById, reporteesOf } from './data/accounts.ts';

/** Everybody below a manager, the nearest first. */
export function everybodyUnder(userId: number): Account[] {
  const found = reporteesOf(userId);
  for (const { userId: next } of found) {
    for (const one of reporteesOf(next)) if (!found.includes(one)) found.push(one);
  }
  return found;
}

export function isManagedBy(person: Account, userId: number): boolean {
  for (let one: Account | undefined = person; one?.managerId; one = accountById(one.managerId)) {
    if (one.managerId === userId) return true;
  }
  return false;
}

/** Managers coach the people below them, and colleagues coach one another. */
export const canCoach = (me: Account, person: Account) =>
  person !== me &&
  (isManagedBy(person, me.userId) || (person.managerId !== null && person.managerId === me.managerId));
