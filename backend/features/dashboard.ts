import { cover } from '../data/covers.ts';
import { partners } from '../data/partners.ts';
import { skillById, skills } from '../data/skills.ts';
import { file, html, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { careerOf } from '../skillStates.ts';
import { webPage } from '../web/webPage.ts';

// Whom a collection is for: everybody, or people who were picked by hand.
const OPEN_TO_ALL = 1;
const CURATED_FOR_ME = 2;

const helmet = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" width="48" height="48" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">
<path d="M10 10V5a1 1 0 0 1 1-1h2a1 1 0 0 1 1 1v5M14 6a6 6 0 0 1 6 6v3M4 15v-3a6 6 0 0 1 6-6"/><rect x="2" y="15" width="20" height="4" rx="1"/></svg>`;

/** What the dashboard's widgets ask for, as far as no other feature answers it. */
export const dashboardRoutes = [
  memberRoute('GET', '/svc/skill-learning/api/roleScores', (_, me) => ({
    roleScore: careerOf(me).roleScore,
  })),

  // This address signs the person in to the events site. The app appends the page to open there.
  memberRoute('GET', '/main/api/module/getLiveEventsUrl', ({ origin }) => ({
    url: `${origin}/web/live-events?next=${encodeURIComponent(`${origin}/web/live-events`)}%2f`,
  })),
  route('GET', '/web/live-events', ({ query }) => {
    const page = query.get('next')?.split('/live-events/')[1];
    return html(
      webPage(
        'Live events',
        `<article><p>${page ? 'Your event starts soon.' : 'Nothing on today.'}</p></article>`,
      ),
    );
  }),

  // Services of single clients
  memberRoute('GET', '/svc/course-collections/collections/api/coursecollections/user', (_, me) =>
    skills
      .filter(({ dbPointer }) => dbPointer === me.dbPointer)
      .map(({ skillId, name, description, category }, index) => ({
        id: skillId,
        name,
        description,
        imageUrl: `pictures/${skillId}`,
        courseCount: (skillId % 9) + 1,
        artifactCount: skillId % 4,
        moduleTagName: category,
        collectionType: index % 3 === 0 ? CURATED_FOR_ME : OPEN_TO_ALL,
      })),
  ),
  route('GET', '/svc/course-collections/collections/pictures/:skillId', ({ params }) => {
    const skillId = Number(params.skillId);
    return file('image/svg+xml', cover(skillById(skillId)?.motif ?? '', skillId));
  }),
  memberRoute('GET', '/svc/client-hr/advisory_api/GetAdvisoryUploadScore', (_, me) => [
    { AdvisoryScore: 0, LQScore: 40 + (me.userId % 50) },
  ]),
  route('GET', '/assets/dashboard/helmet.svg', () => file('image/svg+xml', helmet)),
  route('GET', '/assets/dashboard/learning-partners.json', () =>
    partners.map(({ partnerId, keyword, url }) => ({
      imageUrl: `{origin}/assets/partners/${partnerId}.svg`,
      ...(keyword ? { searchString: keyword } : { navigateUrl: url }),
    })),
  ),
];
