import { articles } from '../data/articles.ts';
import { contentItems } from '../data/contentItems.ts';
import { html, notFound, route } from '../router.ts';
import { waysIntoApp } from '../web/appLinks.ts';
import { escapeHtml, webPage } from '../web/webPage.ts';

const articlePage = (name: string, reader = '') => {
  const article = Object.hasOwn(articles, name) ? articles[name] : undefined;
  if (!article) throw notFound('This page');
  const text = article.paragraphs.map((paragraph) => `<p>${escapeHtml(paragraph)}</p>`).join('');
  const intro = reader && `For ${reader}`;
  return html(webPage(article.title, `<article>${text}</article>`, { intro }));
};

const itemPage = (id: string) => {
  const item = contentItems.find((one) => one.id === id);
  if (!item) throw notFound('This page');
  const text = item.paragraphs.map((paragraph) => `<p>${escapeHtml(paragraph)}</p>`).join('');
  return html(webPage(item.title, `<article>${text}</article>`, { intro: item.source }));
};

const consent = `
<article>
  <p>Some cookies keep you signed in. Others help us to see which lessons work well.</p>
  <p><a href="/web/terms/">Read the whole policy</a></p>
  <button id="accept">Accept</button>
  <button id="reject" class="quiet">Reject</button>
</article>`;

const consentScript = `
document.getElementById('accept').onclick = () => tellApp({ type: 'close-cookie-popup' });
document.getElementById('reject').onclick = () => tellApp({ type: 'reject-cookie-popup' });
`;

/** Small pages that the app shows or that links lead to. */
export const webPages = [
  route('GET', '/web/articles/:name', ({ params, query }) =>
    articlePage(params.name, query.get('reader') ?? ''),
  ),
  route('GET', '/web/items/:id', ({ params }) => itemPage(params.id)),
  route('GET', '/web/news', () => articlePage('news')),
  route('GET', '/web/terms', () => articlePage('terms')),
  route('GET', '/assets/devoriruradizu/cookieconsent.html', () =>
    html(webPage('Your cookies, your choice', consent, { script: consentScript })),
  ),

  route('GET', '/web/l/*', ({ params }) => {
    const link = waysIntoApp(`korval://web/l/${encodeURI(params.rest)}/`);
    return html(webPage('Somebody shared this with you', `<article>${link}</article>`));
  }),
];
