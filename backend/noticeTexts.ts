import { type Account, accountById } from './data/accounts.ts';
import type { Assignment } from './data/assignments.ts';
import { type Module, ModuleType } from './data/module.ts';
import { type Draft, EventType } from './data/notifications.ts';
import type { trainingPlans } from './data/ojts.ts';
import type { Team } from './data/teams.ts';
import { escapeHtml } from './web/webPage.ts';

export type Kind = keyof typeof EventType;

export const notice = (type: Kind, entityId: number, text: string, eventData = {}): Draft => ({
  eventType: EventType[type],
  entityId,
  text,
  eventData,
});

const nameOf = ({ firstName, lastName }: Account) => `${firstName} ${lastName}`;
const bold = (name: string) => `<b>${escapeHtml(name)}</b>`;
export const boldName = (userId: number | null) => {
  const person = userId === null ? undefined : accountById(userId);
  return bold(person ? nameOf(person) : 'Nordwind Academy');
};

/** "%" in the text stands for the module's name. */
export const ofModule = (type: Kind, text: string, more = {}) => {
  return ({ moduleId, name: moduleName, moduleType, skillId }: Module) =>
    notice(type, moduleId, text.replace('%', `<b>${moduleName}</b>`), {
      moduleId,
      moduleName,
      moduleType,
      skillId,
      ...more,
    });
};

/** Notifies a learner that somebody else has enrolled them in a module. */
export function moduleChosen(module: Module, chooserId: number | null): Draft {
  switch (module.moduleType) {
    case ModuleType.CLASSROOM:
      return ofModule('CLASSROOM_INVITE', 'You have a place in %. See you there!', { status: 'Confirmed' })(
        module,
      );
    case ModuleType.MOOC:
      return ofModule('MOOC_MODULE_ASSIGNED', 'From a partner, for you: %', {
        moocPartnerId: module.provider?.partnerId,
      })(module);
    default:
      return ofModule('MODULE_ASSIGNED', `${boldName(chooserId)} chose % for you.`)(module);
  }
}

export const requestAnswered = (entityId: number, name: string, isApproved: boolean) =>
  notice(
    'APPROVAL_REQUEST_STATUS',
    entityId,
    `Your request for ${bold(name)} was ${isApproved ? 'approved' : 'declined'}.`,
  );

type Plan = (typeof trainingPlans)[number];

export const trainingAssigned = ({ id, name }: Plan, evaluator: Account) =>
  notice('OJT_ASSIGNED', id, `${bold(nameOf(evaluator))} will go through ${bold(name)} with you.`);

export const trainingCompleted = (
  { id, name, passCriteria }: Plan,
  evaluator: Account,
  { score, completedOn }: { score: number; completedOn: string | null },
) =>
  notice('OJT_COMPLETE', id, `Your training ${bold(name)} is complete. See how you did.`, {
    ojtName: name,
    conductedOn: completedOn,
    conductedBy: nameOf(evaluator),
    ...(passCriteria !== undefined && { result: score >= passCriteria ? 'Pass' : 'Fail', score }),
  });

const ofTeam = (type: Kind, { teamId, teamName }: Team, text: string) =>
  notice(type, teamId, text, { teamId, teamName });

export const teamInvitation = (team: Team) =>
  ofTeam(
    'TEAM_INVITATION',
    team,
    `${boldName(team.ownerId)} invites you to the team ${bold(team.teamName)}.`,
  );

export const teamJoinRequest = (team: Team, userId: number) =>
  ofTeam('TEAM_JOIN_REQUEST', team, `${boldName(userId)} would like to join ${bold(team.teamName)}.`);

export const teamWelcome = (team: Team) =>
  ofTeam('TEAM_MEMBER_ACCEPTED', team, `You’re in! Welcome to ${bold(team.teamName)}.`);

export const answersToGrade = (learner: Account, assignmentId: number) =>
  notice('ASSESSMENT_EVALUATION', assignmentId, `${bold(nameOf(learner))} has answers for you to grade.`);

export const assignmentGraded = ({ assignmentId, activityId, name }: Assignment) =>
  notice('ASSESSMENT_SCORECARD', assignmentId, `Your answers to ${bold(name)} are graded. See how you did.`, {
    activityId,
    name,
  });

export const ratingRequested = (learner: Account, groupId: number) =>
  notice('REPORTEE_ASSESSMENT_REQUEST', groupId, `${bold(nameOf(learner))} asks you to rate some skills.`, {
    skillAssessmentGroupId: groupId,
    reporteeDisplayName: nameOf(learner),
  });
