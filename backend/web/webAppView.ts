import type { View } from '../data/webApps.ts';
import { escapeHtml } from './webPage.ts';

type Field = NonNullable<View['fields']>[number];

const option = (type: 'radio' | 'checkbox', name: string, text: string, state = 'required') =>
  `<label class="option"><input type="${type}" name="${name}" value="${escapeHtml(text)}" ${state}><span>${escapeHtml(text)}</span></label>`;

function fieldHtml({ kind, label, options = [], quote, most, value, ...field }: Field, index: number) {
  const name = escapeHtml(field.name ?? `field${index}`);
  const required = field.isOptional ? '' : 'required';
  const text = escapeHtml(label);
  switch (kind) {
    case 'choice':
      return `<fieldset><legend>${text}</legend>${options.map((one) => option('radio', name, one)).join('')}</fieldset>`;
    case 'text':
      return `<label><span>${text}</span><textarea name="${name}" rows="3" dir="auto" ${required}></textarea></label>`;
    case 'points':
      return `<label><span>${text}</span><q dir="auto">${escapeHtml(quote)}</q>
<span class="points"><input type="number" inputmode="numeric" name="${name}" min="0" max="${most}" value="${value ?? ''}" required> of ${most}</span></label>`;
    case 'tick':
      return option('checkbox', name, label, value ? 'checked' : '');
    default:
      return `<p>${text}</p>`;
  }
}

const says = (message: object) => `data-says="${escapeHtml(JSON.stringify(message))}"`;

/** A view's HTML below the title. Its form is sent with the `send` button. */
export function viewHtml({ intro, film, fields = [], send, actions = [] }: View): string {
  const buttons = actions.map(
    ([text, message]) => `<button type="button" class="quiet" ${says(message)}>${escapeHtml(text)}</button>`,
  );
  return `${intro ? `<p class="intro">${escapeHtml(intro)}</p>` : ''}
<form ${send ? `data-thanks="${escapeHtml(send.thanks ?? '')}" ${says(send.says)}` : ''}>
${film ? `<video src="${escapeHtml(film)}" controls playsinline></video>` : ''}
${fields.map(fieldHtml).join('\n')}
<p role="alert"></p><p role="status"></p>
${send ? `<button>${escapeHtml(send.text)}</button>` : ''}
${buttons.join('\n')}
</form>`;
}

// `main` scrolls, not the page: the app doesn't scroll some of these pages.
export const viewStyle = `<style>
  body { display: block; min-height: 0; height: 100vh; padding: 0 }
  main { max-width: none; height: 100%; padding: 24px max(20px, calc(50% - 240px)); overflow: auto }
  fieldset { margin: 0 0 20px; padding: 0; border: 0 }
  legend { margin-bottom: 4px; padding: 0; font-weight: 600 }
  .option { display: flex; gap: 12px; align-items: center; min-height: 48px; margin: 0 0 8px; padding: 8px 12px;
    border: 1px solid #c6d2d6; border-radius: 8px; font-weight: 400; cursor: pointer }
  .option:has(:checked) { border-color: var(--accent); background: #f4f7f8 }
  .option input { flex: none; width: 20px; height: 20px; margin: 0; accent-color: var(--accent) }
  textarea { display: block; width: 100%; margin-top: 4px; padding: 12px; border: 1px solid #c6d2d6; border-radius: 8px;
    font: inherit; font-weight: 400; resize: vertical }
  q { display: block; margin: 8px 0; padding-inline-start: 12px; border-inline-start: 3px solid #c6d2d6; font-weight: 400;
    white-space: pre-line; quotes: none }
  .points { display: flex; gap: 12px; align-items: center; font-weight: 400 }
  .points input { width: 96px }
  video { display: block; width: 100%; margin-bottom: 8px; border-radius: 8px; background: #1d2b30 }
  form:empty { display: none }
  form:not([data-says]) .quiet { border: 1px solid #c6d2d6 }
  button:disabled { opacity: .5 }
  [role=alert]:empty, [role=status]:empty { display: none }
  [role=status] { margin: 8px 0 0; color: #5b6b71 }
  [dir=rtl] main { text-align: right }
  :is(h1, p, legend, span, summary) { unicode-bidi: plaintext }
  details { margin-top: 32px; color: #5b6b71; font-size: 14px }
  summary { min-height: 44px; padding: 10px 0; cursor: pointer }
  details button { font-size: 14px; overflow-wrap: anywhere }
  pre { margin: 12px 0 0; padding: 12px; border-radius: 8px; background: #e8eff1; font-size: 13px; direction: ltr;
    text-align: left; white-space: pre-wrap; overflow-wrap: anywhere }
</style>`;
