import type { Activity, ActivityType } from '../data/activities.ts';
import { hazards, steps } from '../data/packages.ts';
import { html, notFound, route } from '../router.ts';
import { webPage } from '../web/webPage.ts';

type Package = Extract<Activity, { activityType: typeof ActivityType.INTERACTIVE }>;

/** The part of an activity's details that only packages have. */
export const packageRecord = ({ activityId, name, sends }: Package) => ({
  activityName: name,
  convertedPagesInfo: [{ pageUrl: `{origin}/web/packages/${sends}?id=${activityId}` }],
  isScrom: sends === 'scorm',
  isAnimatedPpt: false,
  isXAPI: false,
  lrsConfig: {},
});

const PASSED = ['passed', 'completed'];

/** Whether the usage data that a package saved says that the learner has completed it. */
export function hasPassedPackage(metaData: unknown): boolean {
  const data = JSON.parse(String(metaData || 'null'));
  const status = data?.['cmi.core.lesson_status'] ?? data?.cmi?.completion_status;
  return PASSED.includes(status);
}

// Inside the app, a package posts its messages to the web view around it. In a browser window of its own, it
// sends them over the channel that its address names.
const talk = `
const query = new URLSearchParams(location.search);
const channel = query.get('channelName');
const name = 'package-' + Math.random();
let hear = () => {};
const say = (message) => {
  const text = JSON.stringify(message);
  if (!channel) window.ReactNativeWebView?.postMessage(text);
  else fetch('/svc/channels/publish/local/local/0/' + channel + '/0/' + encodeURIComponent(JSON.stringify(text)) + '?uuid=' + name);
};
const receive = (text) => {
  const message = typeof text === 'string' && text.startsWith('{') ? JSON.parse(text) : {};
  if (message.type === 'korval_studentData') hear(message.data);
};
addEventListener('message', ({ data }) => receive(data));
async function listen() {
  for (let token = 0; ; ) {
    const reply = await fetch('/svc/channels/v2/subscribe/local/' + channel + '/0?tt=' + token + '&uuid=' + name);
    const { t, m } = await reply.json();
    if (token === 0) say({ type: 'korval_scromInit' });
    token = t.t;
    for (const { i, d } of m) if (i !== name) receive(d);
  }
}
if (channel) listen();
else say({ type: 'korval_scromInit' });
const view = document.querySelector('article');
const end = () => {
  say({ type: 'korval_scromClose' });
  view.innerHTML = '<p>That’s it. You can go back to the app now.</p>';
};
`;

// A package that continues at the step where the learner left it, and reports a score.
const scorm = `
const steps = ${JSON.stringify(steps)};
let data;
const show = () => {
  const at = Number(data.cmi.location || 0);
  const [title, text] = steps[at];
  const isLast = at === steps.length - 1;
  view.innerHTML = '<small>Step ' + (at + 1) + ' of ' + steps.length + '</small><h2>' + title + '</h2><p>' + text +
    '</p><button>' + (isLast ? 'Finish' : 'Next step') + '</button>';
  view.querySelector('button').onclick = isLast ? end : () => go(at + 1);
};
const go = (at) => {
  const isLast = at === steps.length - 1;
  data.cmi.location = String(at);
  data.cmi.score.raw = String(Math.round((at * 100) / (steps.length - 1)));
  if (data.cmi.completion_status !== 'completed') data.cmi.completion_status = isLast ? 'completed' : 'incomplete';
  say({ type: 'korval_scromupdate', studentData: { data } });
  show();
};
hear = (stored) => {
  data = stored;
  say({ type: 'korval_scromLaunched' });
  show();
};
`;

// A package that remembers nothing: it always begins with its first question.
const flat = `
const hazards = ${JSON.stringify(hazards)};
let right = 0;
const tell = (status) => say({ 'cmi.core.lesson_status': status, 'cmi.core.score.raw': String(right) });
const ask = (at) => {
  if (at === hazards.length) {
    tell('passed');
    view.innerHTML = '<h2>' + right + ' of ' + hazards.length + ' seen</h2><button>Done</button>';
    view.querySelector('button').onclick = end;
    return;
  }
  const [text, isHazard] = hazards[at];
  view.innerHTML = '<h2>' + text + '</h2><button>A hazard</button><button class="quiet">All fine</button>';
  view.querySelectorAll('button').forEach((button, index) => {
    button.onclick = () => {
      right += (index === 0) === isHazard ? 1 : 0;
      ask(at + 1);
    };
  });
};
hear = () => {
  tell('incomplete');
  ask(0);
};
`;

const pages: Record<string, [title: string, script: string]> = {
  scorm: ['Lock it, tag it, try it', scorm],
  flat: ['Spot the hazard', flat],
};

export const packages = [
  route('GET', '/web/packages/:name', ({ params }) => {
    if (!Object.hasOwn(pages, params.name)) throw notFound('This package');
    const [title, script] = pages[params.name];
    return html(webPage(title, '<article><p>One moment …</p></article>', { script: talk + script }));
  }),
];
