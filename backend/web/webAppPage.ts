import type { webApps } from '../data/webApps.ts';
import { viewHtml, viewStyle } from './webAppView.ts';
import { webPage } from './webPage.ts';

interface Options {
  /** Types of the messages whose data the page also saves on this server. */
  saved: string[];
  /** The view depends on who opens it, and for what. */
  isPersonal: boolean;
}

const messages = `<details><summary>For developers</summary>
<div id="messages"></div><div id="received" aria-live="polite"></div></details>`;

/** Shows what the app sends, tokens only as "(received)", and sends the message behind each button. */
const script = `
const find = (selector) => document.querySelector(selector);
const view = find('#view');
let context = {};

const readable = (key, value) => {
  if (/token/i.test(key)) return value ? '(received)' : '(missing)';
  return typeof value === 'string' && value.length > 90 ? value.slice(0, 90) + '…' : value;
};
const show = (title, data) => {
  const entry = document.createElement('pre');
  entry.dataset.type = title;
  entry.textContent = title + '\\n' + JSON.stringify(data, readable, 2);
  find('#received').prepend(entry);
};

const ask = async (path, more) => {
  const reply = await fetch('/web/' + page.name + '/' + path, {
    method: 'POST',
    headers: { 'Access-Token': decodeURIComponent(context.accessToken) },
    body: JSON.stringify({ ...context, ...more }),
  });
  const answer = await reply.json();
  if (!reply.ok) throw new Error(answer.message);
  return answer;
};
const valuesOf = (form) => Object.fromEntries(new FormData(form));
const say = async (message) => {
  const form = view.querySelector('form');
  if (page.saved.includes(message.type)) await ask(message.type, { values: valuesOf(form) });
  tellApp(message);
};

const tellFailure = ({ message }) => {
  find('[role=alert]').textContent = message || 'This did not work. Please try again.';
};

/** Half-filled forms are kept, and are there again when somebody comes back to their page. */
const draftKey = () =>
  ['draft', page.name, context.userId ?? context.user?.userId, context.ojt?.evaluateeId, find('h1').textContent].join('/');
const begin = () => {
  const form = view.querySelector('form');
  const draft = JSON.parse(sessionStorage.getItem(draftKey()));
  for (const field of draft ? form.elements : []) {
    // Boxes that aren't ticked are missing in the draft.
    if (field.type === 'radio' || field.type === 'checkbox') field.checked = field.value === draft[field.name];
    else if (Object.hasOwn(draft, field.name)) field.value = draft[field.name];
  }
  form.oninput = () => sessionStorage.setItem(draftKey(), JSON.stringify(valuesOf(form)));
  form.onsubmit = async (event) => {
    event.preventDefault();
    const button = event.submitter ?? form.querySelector('button');
    button.disabled = true;
    find('[role=alert]').textContent = '';
    try {
      for (const type of JSON.parse(form.dataset.says)) {
        await say(page.messages.find((one) => one.type === type));
      }
      sessionStorage.removeItem(draftKey());
      if (form.dataset.thanks) thank(form);
    } catch (failure) {
      tellFailure(failure);
    }
    button.disabled = false;
  };
};
const thank = (form) => {
  const last = [...form.querySelectorAll('button[type=button]')].at(-1);
  const thanks = document.createElement('p');
  thanks.textContent = form.dataset.thanks;
  form.replaceChildren(thanks, ...(last ? [last] : []));
  last?.classList.remove('quiet');
  view.querySelector('.intro')?.remove();
};
view.onclick = ({ target }) => {
  if (target.type === 'button') say(JSON.parse(target.dataset.says)).catch(tellFailure);
};

const open = async (type) => {
  document.documentElement.dir = /^(ar|fa|he|ur)/.test(context.languageKey ?? context.userLanguage) ? 'rtl' : 'ltr';
  if (context.themeColor) document.documentElement.style.setProperty('--accent', context.themeColor);
  if (page.isPersonal) {
    const { title, content } = await ask('view', { type });
    find('h1').textContent = title;
    view.innerHTML = content;
  }
  begin();
};

window.addEventListener('message', ({ data }) => {
  const message = typeof data === 'string' ? JSON.parse(data) : data;
  if (!message?.type || message.type.startsWith('korval:')) return;
  show(message.type, message);
  const reply = page.replies[message.type];
  if (reply) say({ type: reply });
  const note = page.notes[message.type];
  if (note) view.querySelector('[role=status]').textContent = note;
  const given = [message, ...Object.values(message)].find((part) => part?.accessToken);
  if (!given) return;
  context = given;
  open(message.type);
});
for (const name of page.events) window.addEventListener(name, ({ detail }) => show(name, detail));

for (const message of [{ type: page.ready }, ...page.messages]) {
  const button = document.createElement('button');
  button.textContent = message.type;
  button.onclick = () => say(message).catch(tellFailure);
  find('#messages').append(button);
}
begin();
tellApp({ type: page.ready });
`;

/** The page that stands in for a web app. A closed section has a button for every message to the app. */
export function webAppPage(name: string, app: (typeof webApps)[string], options: Options): string {
  const { title, view, ready, messages: known, events = [], replies = {}, notes = {} } = app;
  const page = { name, ready, messages: known, events, replies, notes, ...options };
  const content = options.isPersonal ? '<form></form>' : viewHtml(view);
  return webPage(view.title ?? title, `${viewStyle}<div id="view">${content}</div>${messages}`, {
    script: `const page = ${JSON.stringify(page).replaceAll('<', '\\u003c')};${script}`,
  });
}
