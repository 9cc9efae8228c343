import { expect, it } from 'vitest';
import { LearningTeam } from './LearningTeam';
import { canAddBuzz, getTeamAction, listMembers } from './teamRules';

const { INVITED, ENROLLED, REJECTED, UNENROLLED, REQUESTED } = LearningTeam.TeamMemberStatus;
const { OWNER, MEMBER } = LearningTeam.TeamMemberRole;

it.each([
  [OWNER, INVITED, true, 'talk'],
  [MEMBER, ENROLLED, false, 'talk'],
  [MEMBER, INVITED, true, 'answerInvitation'],
  [MEMBER, INVITED, false, null],
  [MEMBER, REQUESTED, true, 'wait'],
  [MEMBER, REJECTED, true, 'askAgain'],
  [undefined, UNENROLLED, true, 'ask'],
  [undefined, UNENROLLED, false, null],
])(
  'offers role %s with status %s, changeable: %s, to %s',
  (memberRole, memberStatus, canUpdateTeam, action) => {
    expect(getTeamAction({ memberRole, memberStatus, canUpdateTeam })).toBe(action);
  },
);

it('lists owners first, and shows invited and declined people only to the owner', () => {
  const person = (userFullName: string | undefined, memberStatus: number, memberRole: number = MEMBER) => ({
    userFullName,
    memberStatus,
    memberRole,
  });
  const members = [
    person('ada', ENROLLED),
    person(undefined, ENROLLED),
    person('Zoe', ENROLLED),
    person('Ina', INVITED),
    person('Rob', REJECTED),
    person('Una', REQUESTED),
    person('Olga', ENROLLED, OWNER),
  ];
  const namesFor = (isOwner: boolean) => listMembers(members, isOwner).map((member) => member.userFullName);
  expect(namesFor(false)).toEqual(['Olga', 'Zoe', 'ada', undefined]);
  expect(namesFor(true)).toEqual(['Olga', 'Ina', 'Rob', 'Zoe', 'ada', undefined]);
});

it.each([
  ['{"creation":{"allowedShareOptions":[1,2]}}', false],
  ['{"creation":{"allowedShareOptions":[1,4]}}', true],
  ['{"creation":{"allowedShareOptions":[]}}', true],
  ['no JSON', true],
  [undefined, true],
])('reads from %s whether posts may go to teams: %s', (typeMeta, expected) => {
  expect(canAddBuzz(typeMeta)).toBe(expected);
});
