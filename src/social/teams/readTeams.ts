import { readNumber, readRecords, withNumbers } from '../../core/lib/readValues';
import type { TeamMember, TeamRecord } from './LearningTeam';

/** Some servers send null for empty fields, and numbers as text. */
function readRow<Row extends object>(row: Row, numbers: readonly (keyof Row)[]): Row {
  const fields = Object.entries(row).filter(([, value]) => value !== null);
  return withNumbers(Object.fromEntries(fields) as Row, numbers);
}

/** Reads people, with their membership if the server sends it. */
export const readPeople = <Person extends TeamMember>(people: unknown): Person[] =>
  readRecords<Person>(people).map((person) => readRow(person, ['userId', 'memberStatus', 'memberRole']));

export const readTeam = (team: TeamRecord): TeamRecord => ({
  ...readRow(team, ['teamId', 'teamCreatedBy', 'teamType', 'enrolledTeamMemberCount']),
  memberDetails: readPeople(team.memberDetails),
});

/** The total number; undefined if the server doesn't send it. */
export const readCount = (count: unknown): number | undefined => {
  const read = readNumber(count, -1);
  return read < 0 ? undefined : read;
};
