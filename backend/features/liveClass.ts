import { createHmac, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { stripTypeScriptTypes } from 'node:module';
import { type Account, accountById, findAccount } from '../data/accounts.ts';
import { ActivityType } from '../data/activities.ts';
import { modules } from '../data/catalogue.ts';
import { LiveProvider, type Module, ModuleType } from '../data/module.ts';
import { findModule, modulesOf } from '../learning.ts';
import { beginClass } from '../records.ts';
import { badRequest, html, notFound, Refusal, Reply, route } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { MINUTE, tokenStore } from '../tokens.ts';
import { inBrowser, waysIntoApp } from '../web/appLinks.ts';
import { escapeHtml, webPage } from '../web/webPage.ts';
import { SHEET } from '../web/writingSurface.ts';

const TEACHER = 'sofia';
const ORGANISATION = 'Nordwind';
const DAY = 24 * 60 * MINUTE;

/** What a link to a class stands for. Visitors have no account, so no `userId`. */
const links = tokenStore<{ moduleId: number; userId?: number }>('live links');
const boardTokens = tokenStore<number>('live boards');

/** Key and secret of the video service. The teacher's page only admits tokens signed with that secret. */
const video = seeded(() => ({ avKey: 'local', avSecret: randomUUID() }));

/** By class: who has joined since the server started, and the modules that its teacher has launched. */
const classes = seeded(() => new Map<number, { people: Set<Account>; launched: Set<number> }>());

function whatHappenedIn(classId: number) {
  const found = classes.now.get(classId) ?? { people: new Set(), launched: new Set() };
  classes.now.set(classId, found);
  return found;
}

/** What a teacher launches opens for everybody in the class. */
export const isLaunchedFor = (me: Account, { moduleId }: Module): boolean =>
  [...classes.now.values()].some(({ people, launched }) => people.has(me) && launched.has(moduleId));

const liveModules = (me?: Account) =>
  (me ? modulesOf(me) : modules).filter(
    ({ moduleType, session }) =>
      moduleType === ModuleType.LIVE && (session?.provider ?? LiveProvider.CLASSIC) === LiveProvider.CLASSIC,
  );

function findClass(moduleId: unknown) {
  const module = liveModules().find((one) => one.moduleId === Number(moduleId));
  if (!module) throw notFound('This class');
  return module;
}

const linkFor = (moduleId: number, userId?: number) =>
  `joinsession.html?q=${links.issue({ moduleId, userId }, DAY)}`;

/** The learner's personal link to the live class of a module. */
export const classLink = (moduleId: number, { userId }: Account) =>
  `{origin}/live-web/${linkFor(moduleId, userId)}`;

/** The live classes of a learner. The app knows a class by its lesson's id, here the same as the module's. */
const configuration = (me: Account) => {
  const batches = liveModules(me).map(({ moduleId }) => ({
    batchId: moduleId,
    lessonId: moduleId,
    courseId: moduleId,
    liveSessionId: moduleId,
  }));
  return {
    liveBatches: batches,
    myBatches: batches.map(({ batchId }) => batchId),
    upcomingSessions: [],
    apiSocketServerUrl: '',
  };
};

function parseSession(sessionInfo: unknown) {
  const link = links.read(sessionInfo);
  if (!link) throw new Refusal(403, 'LINK_ENDED', 'This link leads to no class any more.');
  const { moduleId, userId } = link;
  const { name } = findClass(moduleId);
  const member = userId === undefined ? undefined : accountById(userId);
  if (member) whatHappenedIn(moduleId).people.add(member);
  const visitor = newId();
  return {
    accessToken: boardTokens.issue(moduleId, DAY),
    appSettings: video.now,
    userInfo: {
      participantUniqueName: member?.userName ?? `visitor-${visitor}`,
      userId: member?.userId ?? visitor,
      participantDisplayName: member ? `${member.firstName} ${member.lastName}` : 'Visitor',
      participantEmail: member?.email ?? '',
      dbPointer: member?.dbPointer ?? ORGANISATION,
    },
    sessionDetails: { sessionId: moduleId, title: name, recordingId: 0 },
  };
}

/** Code that the pages of a live class load in the browser. Some of it is the app's own. */
const CODE = '/web/live-class/code/';
const pageFiles = [
  'backend/web/liveBoard.ts',
  'backend/web/liveTeacher.ts',
  'backend/web/pageChannels.ts',
  'backend/web/writingSurface.ts',
  'src/live/LiveModule.ts',
  'src/live/classMessages.ts',
  'src/live/signalling/channelNames.ts',
  'src/live/signalling/longMessages.ts',
  'src/platform/mediaServer.ts',
  'src/platform/videoPeers.ts',
];

/** Node.js warns that its function for this is experimental. The warning is left out of the log. */
function withoutTypes(source: string): string {
  const { emitWarning } = process;
  process.emitWarning = () => {};
  try {
    return stripTypeScriptTypes(source);
  } finally {
    process.emitWarning = emitWarning;
  }
}

function pageCode(path: string) {
  if (!pageFiles.includes(path)) throw notFound('This file');
  const source = readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8');
  return new Reply(200, 'text/javascript; charset=utf-8', withoutTypes(source));
}

const scriptOf = (name: string, details: object) =>
  `<script>window.liveClass = ${JSON.stringify(details).replaceAll('<', '\\u003c')};</script>
<script type="module" src="${CODE}backend/web/${name}.ts"></script>`;

const boardStyle = `<style>
  body { padding: 0; background: #fff } main { max-width: none } h1 { display: none }
  canvas { display: block; width: 100%; height: 100vh; touch-action: none }
</style>`;

const teacherStyle = `<style>
  main { max-width: 900px }
  .columns { display: grid; grid-template-columns: repeat(auto-fit, minmax(300px, 1fr)); gap: 0 16px; align-items: start }
  canvas { display: block; width: 100%; aspect-ratio: ${SHEET}; border: 1px solid #c6d2d6; border-radius: 8px; touch-action: none }
  video { display: block; width: 100%; max-height: 180px; border-radius: 8px; background: #1d2b30 }
  #sounds video { display: inline-block; width: 120px; margin: 8px 8px 0 0 }
  h2 { margin: 0 0 8px; font-size: 17px } ul { margin: 0; padding: 0; list-style: none }
  li { display: flex; gap: 8px; align-items: center; padding: 6px 0; border-bottom: 1px solid #e8eff1 }
  li span { flex: 1; overflow-wrap: anywhere } li button { width: auto; min-height: 36px; margin: 0; padding: 0 12px }
  button[aria-pressed=true] { background: #b3261e; color: #fff }
  .row { display: flex; gap: 8px; align-items: end } .row label { flex: 1; margin: 0 } .row button { width: auto; padding: 0 16px }
  form { margin: 8px 0 0; padding: 0; box-shadow: none }
  select { display: block; width: 100%; padding: 12px; border: 1px solid #c6d2d6; border-radius: 8px; font: inherit }
</style>`;

const teacherContent = `${teacherStyle}<div class="columns">
<article><h2>Whiteboard</h2><canvas id="board"></canvas><button id="clear" class="quiet">Clear the board</button></article>
<article><h2>Audio and video</h2><video id="picture" muted autoplay playsinline></video>
  <button id="webcam" aria-pressed="false">Camera and microphone</button>
  <button id="mute" aria-pressed="false" class="quiet">Mute me</button>
  <button id="screen" aria-pressed="false" class="quiet">Share my screen</button><div id="sounds"></div></article>
<article><h2>In the class</h2><ul id="people"></ul>
  <button id="mics" aria-pressed="false" class="quiet">Turn all microphones off</button>
  <button id="cameras" aria-pressed="false" class="quiet">See who is speaking</button>
  <button id="chat" aria-pressed="false" class="quiet">Block the chat</button></article>
<article><h2>Chat</h2><ul id="messages" aria-live="polite"></ul>
  <form id="write" class="row"><label>Message <input id="text" required></label>
  <label>To <select id="to"><option value="">Everyone</option></select></label><button>Send</button></form></article>
<article><h2>Activity</h2><div class="row"><label>Which one? <select id="activity"></select></label>
  <button id="launch">Launch</button></div></article>
<article><h2>The end</h2><button id="end">End the class</button><p>Visitors can join with <a id="invitation-in-browser">this link</a>, on phones with <a id="invitation"></a></p></article>
</div>`;

/** Whether everybody in a class could open the module. */
const canBeLaunched = ({ moduleType, prerequisites, isClosed, isDueLocked, dueInDays = 0 }: Module) =>
  moduleType === ModuleType.SELFPACED && !prerequisites && !isClosed && !(isDueLocked && dueInDays < 0);

function teacherPage(moduleId: string, mediaServer: string) {
  const module = findClass(moduleId);
  beginClass(module);
  const teacher = findAccount(TEACHER, ORGANISATION)!;
  const activities = modulesOf(teacher)
    .filter(canBeLaunched)
    .flatMap((one) => one.activities.map((activity) => ({ moduleId: one.moduleId, ...activity })))
    .filter(({ activityType }) => activityType === ActivityType.QUIZ)
    .slice(0, 8)
    .map(({ moduleId: owner, activityId, name }) => ({ moduleId: owner, activityId, name }));
  const avSessionId = `video.${teacher.dbPointer.toLowerCase()}.${module.moduleId}.${Date.now()}`;
  const invitation = `korval://live/${linkFor(module.moduleId)}`;
  const script = scriptOf('liveTeacher', {
    avSessionId,
    avToken: videoToken(avSessionId, teacher),
    avRoom: videoSignature(`room=${avSessionId}`),
    mediaServer,
    dbPointer: teacher.dbPointer,
    sessionId: module.moduleId,
    userName: teacher.userName,
    displayName: `${teacher.firstName} ${teacher.lastName}`,
    activities,
    invitation,
    invitationInBrowser: inBrowser(invitation),
  });
  return html(
    webPage(module.name, teacherContent + script, { intro: 'Your class runs while this page is open.' }),
  );
}

export const videoSignature = (data: string) =>
  createHmac('sha1', video.now.avSecret).update(data).digest('hex');

/** A token to join the video of a class. It names its client, so it is of no use to others who read it. */
function videoToken(sessionId: string, { dbPointer, userName }: Account): string {
  const data = [
    `session_id=${sessionId}`,
    `expire_time=${Math.floor((Date.now() + DAY) / 1000)}`,
    `connection_data=${userName}`,
    `client_id=${dbPointer.toLowerCase()}${userName}`,
  ].join('&');
  return `V1==${Buffer.from(`partner_id=${video.now.avKey}&sig=${videoSignature(data)}:${data}`).toString('base64')}`;
}

/** What a token says of its owner, or null if it is forged or has expired. */
export function readVideoToken(token: unknown): URLSearchParams | null {
  const [, encoded = ''] = String(token).split('V1==');
  const [, signature = '', data = ''] =
    /&sig=(\w+):(.*)$/.exec(Buffer.from(encoded, 'base64').toString()) ?? [];
  const fields = new URLSearchParams(data);
  const isRight = videoSignature(data) === signature && Number(fields.get('expire_time')) * 1000 > Date.now();
  return isRight ? fields : null;
}

/** Checks a token as the real video service would. */
function isVideoTokenRight(token: unknown, sessionId: unknown, clientId: unknown): boolean {
  const fields = readVideoToken(token);
  return (
    fields !== null &&
    fields.get('session_id') === sessionId &&
    (fields.get('client_id') ?? clientId) === clientId
  );
}

/** Live classes. Their teacher is a page in a second browser. */
export const liveClassRoutes = [
  memberRoute('GET', '/main/api/module/getLiveModuleConfig', (_, me) => configuration(me)),
  memberRoute('GET', '/main/api/user/getLiveSessionConfigForStudent', (_, me) => configuration(me)),
  memberRoute(
    'GET',
    '/main/api/livemodule/getModuleIdFromLessonId',
    ({ query }, me) => findModule(query.get('moduleLessonId'), me).moduleId,
  ),
  route('GET', '/main/api/livemodule/updateLiveModuleAnalytics', () => null),
  route('POST', '/live/api/account/parseSession', ({ body }) => parseSession(body.sessionInfoParamString)),
  route('GET', '/live-web/joinsession.html', ({ query }) => {
    const link = links.read(query.get('q'));
    if (!link) throw notFound('This class');
    const ways = waysIntoApp(`korval://live/joinsession.html?q=${query.get('q')}`);
    return html(webPage(findClass(link.moduleId).name, `<article>${ways}</article>`));
  }),
  route('GET', '/live-web/livesessionmobile.html', () =>
    html(webPage('Whiteboard', `${boardStyle}<canvas id="board"></canvas>${scriptOf('liveBoard', {})}`)),
  ),
  route('POST', '/live-web/board', ({ body }) => {
    if (boardTokens.read(body.accessToken) !== Number(body.sessionId)) throw badRequest('Not in this class.');
    return true;
  }),

  route('GET', '/web/live-class', () => {
    const classes = liveModules(findAccount(TEACHER, ORGANISATION))
      .filter(({ session }) => (session?.provider ?? LiveProvider.CLASSIC) === LiveProvider.CLASSIC)
      .sort((first, second) => Math.abs(first.session!.startsIn) - Math.abs(second.session!.startsIn));
    const list = classes.map(
      ({ moduleId, name }) => `<p><a href="/web/live-class/${moduleId}">${escapeHtml(name)}</a></p>`,
    );
    return html(webPage('Which class do you want to hold?', `<article>${list.join('')}</article>`));
  }),
  route('GET', '/web/live-class/:moduleId', ({ params, query }) =>
    teacherPage(params.moduleId, query.get('mediaServer') ?? process.env.KORVAL_MEDIA_SERVER ?? ''),
  ),
  route('POST', '/web/live-class/:moduleId/launch', ({ params, body }) => {
    whatHappenedIn(findClass(params.moduleId).moduleId).launched.add(Number(body.moduleId));
    return true;
  }),
  route('GET', `${CODE}*`, ({ params }) => pageCode(params.rest)),
  route('POST', '/web/live-class/video-token', ({ body }) =>
    isVideoTokenRight(body.token, body.sessionId, body.clientId),
  ),
];
