import { expect, it } from 'vitest';
import { ShareTypes } from '../../../models/buzz/buzzTypes';
import {
  audienceOfDraft,
  audienceOfNewPost,
  getBuzzSharePermissions,
  isComplete,
  type PostOrigin,
  type SharingRights,
} from './audience';

const {
  ALL,
  SPECIFIC,
  SPECIFIC_AUDIENCE,
  SPECIFIC_CONTEXT,
  SPECIFIC_MODULE,
  SPECIFIC_PROGRAM,
  SPECIFIC_TEAM,
} = ShareTypes;

it.each<[string, Partial<SharingRights>, string]>([
  ['for a program', { postAt: 1 }, 'PROGRAM AUDIENCE CONTEXT TEAM'],
  ['at a level that nobody named', {}, 'PROGRAM AUDIENCE TEAM'],
  ['for a skill', { postAt: 3, hasTeams: false }, 'CONTEXT'],
  ['where the kind of post settles it', { postAt: 1, allowedShareOptions: [ALL, SPECIFIC] }, 'ALL SPECIFIC'],
  ['from a team', { postAt: 1, showOnlyTeams: true }, 'TEAM'],
  ['from a skill', { postAt: 1, hideTeamDropDown: true }, 'PROGRAM AUDIENCE CONTEXT'],
  ['after a module', { postAt: 3, isModuleCompletion: true }, 'CONTEXT TEAM MODULE'],
])('offers audiences to people who write %s', (_, rights, offered) => {
  const permissions = getBuzzSharePermissions({ allowedShareOptions: [], hasTeams: true, ...rights });
  const names = Object.entries(permissions).flatMap(([name, isOffered]) => (isOffered ? name : []));
  expect(names.map((name) => name.replace('SPECIFIC_', '')).join(' ')).toBe(offered);
});

it.each<[string, PostOrigin, number]>([
  [
    'a skill that the learner may not have',
    { shareType: SPECIFIC_CONTEXT, contextId: '9', contextName: 'Sea' },
    9,
  ],
  ['a skill of their own', { shareType: SPECIFIC_CONTEXT }, 4],
  ['a team', { shareType: SPECIFIC_TEAM, contextId: 7 }, 7],
  ['nothing yet', { contextId: 0, contextName: '' }, 0],
])('begins a post with %s', (_, origin, contextId) => {
  expect(audienceOfNewPost(origin, SPECIFIC_PROGRAM, [4, 5]).contextId).toBe(contextId);
});

it('opens a draft with the audience that was chosen for it', () => {
  const draft = { buzzPostShareType: SPECIFIC_AUDIENCE, buzzPostContextId: 3, audiences: [11, 12] };
  expect(audienceOfDraft(draft)).toEqual({ shareType: SPECIFIC_AUDIENCE, contextId: 3, audiences: [11, 12] });
  // The author has not chosen an audience yet.
  expect(audienceOfDraft({ buzzPostShareType: SPECIFIC_PROGRAM }).shareType).toBeNull();
});

it.each([
  [ALL, 0, [], true],
  [null, 0, [], false],
  [SPECIFIC_PROGRAM, 0, [], false],
  [SPECIFIC_MODULE, 5, [], true],
  [SPECIFIC_AUDIENCE, 3, [], false],
  [SPECIFIC_AUDIENCE, 3, [11], true],
  [SPECIFIC, 0, [11], true],
])(
  'a post with share type %s, context %s and people %j can be published: %s',
  (shareType, contextId, audiences, isReady) => {
    expect(isComplete({ shareType, contextId, audiences })).toBe(isReady);
  },
);
