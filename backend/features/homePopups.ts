import { reporteesOf } from '../data/accounts.ts';
import { badRequest, file, html, Refusal, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { escapeHtml, webPage } from '../web/webPage.ts';

const coachMark = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 390 844" preserveAspectRatio="none">
  <g fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round">
    <rect x="262" y="14" width="48" height="48" rx="24"/>
    <path d="M280 72c-6 50-30 78-72 90M220 150l-13 12 16 9"/>
  </g>
  <text x="90" y="204" fill="#fff" font-family="sans-serif" font-size="20">Scan a code at your session</text>
</svg>`;

const LAST_RUNNING = 20;

/** What the pop-ups of the home screen ask for. */
export const homePopupRoutes = [
  memberRoute('GET', '/main/api/users/currentuser/managertypes/1/reportees', ({ query }, me) => {
    if (Number.isNaN(Date.parse(query.get('MappedOn') ?? ''))) throw badRequest('This is not a date.');
    const offset = Number(query.get('Offset'));
    const end = offset + Number(query.get('FetchCount'));
    const reportees = reporteesOf(me.userId);
    return {
      data: reportees
        .slice(offset, end)
        .map(({ userName, firstName, lastName }) => ({ userName, userFullName: `${firstName} ${lastName}` })),
      isTruncated: reportees.length > end,
    };
  }),

  // Sessions 1 to 20 are running, later ones haven't begun, and nobody may join those up to 0.
  memberRoute('GET', '/svc/live/api/live/sessions/1/:id/link', ({ params }) => {
    const id = Number(params.id);
    if (id > LAST_RUNNING) throw new Refusal(400, 'JS_Common_301', 'This session has not started.');
    return id > 0 ? `{origin}/web/meetings/${id}` : null;
  }),
  route('GET', '/web/meetings/:id', ({ params }) =>
    html(webPage('Meeting', `<article><p>You are in meeting ${escapeHtml(params.id)}.</p></article>`)),
  ),

  route('POST', '/svc/link-shortener/v1/shortLinks', ({ body }) => {
    if (!body.dynamicLinkInfo?.link) throw badRequest('There is no link to shorten.');
    return { shortLink: '{origin}/web/l/appswitch' };
  }),

  route('GET', '/assets/AppContent/images/overlay.png', () => file('image/svg+xml', coachMark)),
];
