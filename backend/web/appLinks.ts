import { escapeHtml } from './webPage.ts';

/** Where browsers have the app: `npm start` names it; a back end that serves the built app is there itself. */
const appAddress = process.env.APP_ADDRESS ?? '{origin}';

/** Phones open the app by its links; in browsers this address opens it and hands it the link. */
export const inBrowser = (link: string) => `${appAddress}/?link=${encodeURIComponent(link)}`;

export const waysIntoApp = (link: string) => `
  <p><a href="${escapeHtml(inBrowser(link))}">Open in this browser</a></p>
  <p><a href="${escapeHtml(link)}">Open in the app on a phone</a></p>`;
