import { skillsOf } from '../learning.ts';
import { badRequest } from '../router.ts';
import { memberRoute } from '../sessions.ts';

const ONBOARDING = '/svc/lxp-skill/v1/onboarding';

// Id of the profile field that says whether somebody was onboarded, and its value for "completed".
const ONBOARDING_STATUS = 4;
const COMPLETED = 1;
const LAST_STEP = 3;

const SUGGESTED = 12;
const SKILLS_FOR_A_ROLE = 4;

/** The app suggests the first roles of this list, and has pictures for them in this order. */
const roles = [
  'Marketing',
  'Sales and bookings',
  'Web and apps',
  'Project manager',
  'Guest adviser',
  'Shift leader',
  'People and hiring',
  'Interior designer',
  'Building engineer',
  'Receptionist',
  'Cook',
  'Housekeeper',
  'Accountant',
  'Barista',
  'Concierge',
  'Event planner',
  'Gardener',
  'Head of kitchen',
  'Night porter',
  'Pastry cook',
  'Purchasing assistant',
  'Spa therapist',
  'Waiter',
].map((roleName, index) => ({ roleId: index + 1, roleName }));

const skillItem = ({ skillId, name }: { skillId: number; name: string }) => ({ skillId, skill: name });

/** The first steps of new colleagues in the app: role, skills and avatar. */
export const onboardingRoutes = [
  memberRoute('GET', `${ONBOARDING}/suggested-roles`, () => roles.slice(0, SUGGESTED)),
  memberRoute('GET', `${ONBOARDING}/roles`, ({ query }) => {
    const text = (query.get('role') ?? '').trim().toLowerCase();
    return roles.filter(({ roleName }) => roleName.toLowerCase().includes(text));
  }),
  memberRoute('GET', `${ONBOARDING}/skills`, (_, me) => skillsOf(me).map(skillItem)),
  memberRoute('GET', `${ONBOARDING}/suggested-skills`, ({ query }, me) => {
    const skills = skillsOf(me);
    const first = (Number(query.get('roleId')) * 2) % skills.length;
    return [...skills, ...skills].slice(first, first + SKILLS_FOR_A_ROLE).map(skillItem);
  }),
  memberRoute('POST', `${ONBOARDING}/status`, ({ body }, me) => {
    if (![1, 2, LAST_STEP].includes(body.stepId)) throw badRequest('There is no such step.');
    if (body.stepId === LAST_STEP) me.fields[ONBOARDING_STATUS] = COMPLETED;
    return true;
  }),

  // The app sends every picture as "data:image/png;base64,…", even a drawn avatar, which is an SVG.
  memberRoute('POST', '/main/api/user/profile-image', ({ body }, me) => {
    const [, content] = /^data:image\/png;base64,(.+)$/.exec(String(body.userImage ?? '')) ?? [];
    if (!content) throw badRequest('This is no picture.');
    const isDrawn = Buffer.from(content, 'base64').toString('latin1').includes('<svg');
    me.picture = `data:image/${isDrawn ? 'svg+xml' : 'png'};base64,${content}`;
    return true;
  }),
];
