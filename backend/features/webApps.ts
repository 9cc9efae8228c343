import type { Account } from '../data/accounts.ts';
import { webApps } from '../data/webApps.ts';
import { html, notFound, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { webPage } from '../web/webPage.ts';
import { answerEvaluation } from './evaluations.ts';
import { finishCheckList } from './ojt.ts';

// A field of the person, and the first of its choices.
const ONBOARDING_STATUS = 4;
const COMPLETED = 1;

/** What the real web apps tell their services before they tell the app; the body is what the app handed over. */
const deeds: Record<string, (context: Record<string, any>, me: Account) => void> = {
  'evaluation/standalone-survey-completed': answerEvaluation,
  'evaluation/evaluation-audience-completed': answerEvaluation,
  'ojt/OJT_COMPLETED': finishCheckList,
  'new-journey/ONBOARDING_COMPLETED': (_, me) => {
    me.fields[ONBOARDING_STATUS] = COMPLETED;
  },
};

const style = `<style>
  #messages button { font-size: 14px; overflow-wrap: anywhere }
  pre { margin: 12px 0 0; padding: 12px; border-radius: 8px; background: #e8eff1; font-size: 13px;
    white-space: pre-wrap; overflow-wrap: anywhere }
</style>`;

const content = `${style}<div id="messages"></div><div id="received" aria-live="polite"></div>`;

/** Shows what the app hands over, of the token only that it came, and says what each button is called. */
const scriptOf = (name: string) => {
  const saved = Object.keys(deeds).map((deed) => deed.split('/'));
  const page = {
    ...webApps[name],
    saved: saved.filter(([app]) => app === name).map(([, type]) => type),
  };
  return `
const page = ${JSON.stringify(page).replaceAll('<', '\\u003c')};
let context = {};

const readable = (key, value) => {
  if (/token/i.test(key)) return value ? '(received)' : '(missing)';
  return typeof value === 'string' && value.length > 90 ? value.slice(0, 90) + '…' : value;
};
const show = (title, data) => {
  const entry = document.createElement('pre');
  entry.dataset.type = title;
  entry.textContent = title + '\\n' + JSON.stringify(data, readable, 2);
  document.getElementById('received').prepend(entry);
};

window.addEventListener('message', ({ data }) => {
  const message = typeof data === 'string' ? JSON.parse(data) : data;
  if (!message?.type || message.type.startsWith('korval:')) return;
  context = [message, ...Object.values(message)].find((part) => part?.accessToken) ?? context;
  show(message.type, message);
});
for (const name of page.events ?? []) window.addEventListener(name, ({ detail }) => show(name, detail));

const say = async (message) => {
  if (page.saved.includes(message.type)) {
    await fetch('/web/${name}/' + message.type, {
      method: 'POST',
      headers: { 'Access-Token': decodeURIComponent(context.accessToken) },
      body: JSON.stringify(context),
    });
  }
  tellApp(message);
};
for (const message of [{ type: page.ready }, ...page.messages]) {
  const button = document.createElement('button');
  button.textContent = message.type;
  button.onclick = () => say(message);
  document.getElementById('messages').append(button);
}
tellApp({ type: page.ready });
`;
};

const survey = `<form id="survey">
  <label>How was it for you? <input name="answer" required></label>
  <button>Submit</button>
</form>`;

const surveyScript = `
document.getElementById('survey').onsubmit = (event) => {
  event.preventDefault();
  tellApp({ event: 'form-submit' });
};`;

/** One page stands in for every web app that the platform serves beside the app. */
export const webAppRoutes = [
  ...Object.entries(webApps).map(([name, { title }]) =>
    route('GET', `/web/${name}`, () => html(webPage(title, content, { script: scriptOf(name) }))),
  ),
  memberRoute('POST', '/web/:app/:type', ({ params, body }, me) => {
    const deed = deeds[`${params.app}/${params.type}`];
    if (!deed) throw notFound('This web app');
    deed(body, me);
    return true;
  }),
  route('GET', '/web/surveys/:id', () => html(webPage('Your feedback', survey, { script: surveyScript }))),
];
