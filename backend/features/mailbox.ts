import { type Account, accounts } from '../data/accounts.ts';
import { organisationOf } from '../data/organisations.ts';
import { html, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { passwordLinks } from '../signInAnswer.ts';
import { MINUTE } from '../tokens.ts';
import { inBrowser } from '../web/appLinks.ts';
import { escapeHtml, webPage } from '../web/webPage.ts';

interface Message {
  to: string;
  text: string;
  link?: string;
  sentAt: string;
}

function welcome(account: Account): Message {
  const reference = passwordLinks.issue({ userId: account.userId, isWelcome: true }, 7 * 24 * 60 * MINUTE);
  return {
    to: account.email,
    text: `Welcome to ${organisationOf(account.dbPointer)?.name}. Choose your password:`,
    link: `https://${organisationOf(account.dbPointer)?.host}/#!/welcome/${reference}`,
    sentAt: new Date().toISOString(),
  };
}

const messages = seeded(() => accounts.now.filter((one) => one.needsFirstPassword).map(welcome));

/** Mails and text messages of the platform go nowhere; people read them at /web/mailbox/. */
export function sendMessage({ email }: Account, text: string, link?: string): void {
  messages.now.unshift({ to: email, text, link, sentAt: new Date().toISOString() });
}

const timeOf = (sentAt: string) =>
  new Date(sentAt).toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' });

const row = ({ to, text, link, sentAt }: Message) => `<article>
  <small>${escapeHtml(to)} · ${timeOf(sentAt)}</small>
  <p>${escapeHtml(text)}</p>
  ${link ? `<a href="${escapeHtml(inBrowser(link))}">${escapeHtml(link)}</a>` : ''}
</article>`;

export const mailbox = [
  route('GET', '/web/mailbox/', () =>
    html(
      webPage('Mailbox', messages.now.map(row).join('\n') || '<p>Nothing was sent yet.</p>', {
        intro: 'What the platform would have sent by mail or text message.',
      }),
    ),
  ),
  route('GET', '/web/mailbox/messages', () => messages.now),
];
