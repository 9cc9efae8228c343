import { readFileSync } from 'node:fs';
import { fontRules } from './fonts.ts';

// Not a plain import: Node.js would complain that the app's package.json names no module type.
const source = readFileSync(new URL('../../src/platform/webViewFrame.ts', import.meta.url), 'utf8');
const { framePageScript } = await import(
  /* @vite-ignore */ `data:text/javascript,${encodeURIComponent(source)}`
);

const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export const escapeHtml = (text: unknown) => String(text).replace(/[&<>"']/g, (found) => escapes[found]);

const style = `${fontRules}
  :root { color-scheme: light; --accent: #0b5e6b }
  * { box-sizing: border-box }
  body { margin: 0; min-height: 100vh; padding: 32px 20px; display: flex; justify-content: center;
    background: #f4f7f8; color: #1d2b30; font: 16px/1.5 'Nunito Sans', system-ui, sans-serif }
  main { width: 100%; max-width: 440px }
  h1 { margin: 0 0 8px; font-size: 24px; line-height: 1.25 }
  small, .intro { color: #5b6b71 }
  article, form { margin-top: 16px; padding: 16px; border-radius: 12px; background: #fff;
    box-shadow: 0 1px 3px rgb(20 50 60 / 12%) }
  article p { margin: 4px 0 }
  a { color: var(--accent); overflow-wrap: anywhere }
  label { display: block; margin-bottom: 12px; font-weight: 600 }
  input { display: block; width: 100%; margin-top: 4px; padding: 12px; border: 1px solid #c6d2d6;
    border-radius: 8px; font: inherit }
  button { width: 100%; min-height: 48px; margin-top: 8px; border: 0; border-radius: 8px; background: var(--accent);
    color: #fff; font: inherit; font-weight: 600; cursor: pointer }
  button.quiet { background: transparent; color: var(--accent) }
  [role=alert] { min-height: 24px; margin: 8px 0 0; color: #b3261e }
`;

// Does nothing outside the app, where no web view listens.
const tellApp =
  'const tellApp = (message) => window.ReactNativeWebView?.postMessage(JSON.stringify(message));';

interface PageOptions {
  intro?: string;
  accent?: string;
  /** May call `tellApp(message)`. */
  script?: string;
}

/** A small page of the platform; `content` is HTML, everything else is text. */
export const webPage = (title: string, content: string, { intro, accent, script }: PageOptions = {}) =>
  `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title>
<style>${style}${accent ? `:root { --accent: ${escapeHtml(accent)} }` : ''}</style>
<script>${framePageScript}</script>
</head>
<body>
<main>
<h1>${escapeHtml(title)}</h1>
${intro ? `<p class="intro">${escapeHtml(intro)}</p>` : ''}
${content}
</main>
${script ? `<script>${tellApp}${script}</script>` : ''}
</body>
</html>
`;
