import { escapeHtml } from './webPage.ts';

/** The app's address in browsers, set by `npm start`. Without it, this server itself serves the app. */
const appAddress = process.env.APP_ADDRESS ?? '{origin}';

/** Browsers can't open the app's links: this address opens the app there and passes the link on. */
export const inBrowser = (link: string) => `${appAddress}/?link=${encodeURIComponent(link)}`;

export const waysIntoApp = (link: string) => `
  <p><a href="${escapeHtml(inBrowser(link))}">Open in this browser</a></p>
  <p><a href="${escapeHtml(link)}">Open in the app on a phone</a></p>`;
