import { accountById } from '../data/accounts.ts';
import { ActivityType } from '../data/activities.ts';
import { modules } from '../data/catalogue.ts';
import { banner, cover, logo, wordmark } from '../data/covers.ts';
import { clientTexts, commonTexts } from '../data/languages/index.ts';
import { organisationOf } from '../data/organisations.ts';
import { type Partner, partnerById, partners } from '../data/partners.ts';
import { namesakePortrait, portrait } from '../data/portraits.ts';
import { skillById } from '../data/skills.ts';
import { mix } from '../learning.ts';
import { file, notFound, Reply, route } from '../router.ts';
import { documentPage } from '../web/documentPage.ts';
import { fontFile } from '../web/fonts.ts';
import { INVENTED } from './leaderboard.ts';

const picture = (content: string) => file('image/svg+xml', content);

// Splits names such as "turbine-1101.svg" or "turbine-1101_th.svg" into word and number.
const parse = (name: string): [string, number] => {
  const [, word, number] = name.match(/^([a-z]+)-?(\d*)/i) ?? [];
  return [word ?? '', Number(number ?? 0)];
};

const coin = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" width="48" height="48">
<circle cx="24" cy="24" r="22" fill="#E0A030"/><circle cx="24" cy="24" r="16" fill="#F2C14E"/>
<path d="M18 15V33M30 15L19 24L30 33" fill="none" stroke="#8A5A12" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/></svg>`;

const banners = ['shield', 'tools', 'wave', 'turbine'];
const introduction = ['people', 'route'];

function partnerLogo(partner: Partner | undefined, isTile: boolean): Reply {
  if (!partner) throw notFound('This partner');
  return picture(wordmark(partner.name, partner.colour, isTile));
}

const posters: Record<string, string> = {
  SelfpacedModulePoster: 'chart',
  ClassroomModulePoster: 'people',
  LiveModulePoster: 'talk',
  MoocModulePoster: 'route',
};

type Texts = Record<string, { version: number; texts: object }>;

const manifest = (texts: Texts) =>
  Object.fromEntries(
    Object.entries(texts).map(([language, { version }]) => [language, { dir: language, version }]),
  );

// A missing file is answered with plain text: JSON would look to the app like the file itself.
const missing = () => new Reply(404, 'text/plain', 'Not found');

function languageFile(texts: Texts | undefined, language: string, name: string): object {
  const found = texts && Object.hasOwn(texts, language) ? texts[language] : undefined;
  return found && name === `${found.version}.json` ? found.texts : missing();
}

/** The platform's public file store: pictures drawn on demand, videos and language files. */
export const assets = [
  route('GET', '/assets/covers/:name', ({ params }) => picture(cover(...parse(params.name)))),
  route('GET', '/assets/banners/:name', ({ params }) => picture(banner(...parse(params.name)))),
  route('GET', '/assets/programs/:name', ({ params }) =>
    picture(cover(...parse(params.name), { width: 675 })),
  ),
  route('GET', '/assets/skills/:name', ({ params }) => {
    const skill = skillById(Number.parseInt(params.name, 10));
    if (!skill) throw notFound('This skill');
    return picture(cover(skill.motif, skill.skillId, { name: skill.name }));
  }),
  route('GET', '/assets/people/:name', ({ params }) => {
    const userId = Number.parseInt(params.name, 10) || 0;
    const account = accountById(userId);
    const [, type, content] = /^data:([^;]+);base64,(.+)$/.exec(account?.picture ?? '') ?? [];
    if (content) return file(type, Buffer.from(content, 'base64'));
    if (account) return picture(portrait(account.userName, userId));
    return picture(namesakePortrait(accountById(userId % INVENTED)?.userName ?? '', mix(userId)));
  }),
  route('GET', '/assets/logos/:name', ({ params }) => {
    const organisation = organisationOf(params.name.replace(/\.svg$/, ''));
    if (!organisation) throw notFound('This logo');
    return picture(logo(organisation.name, organisation.colour));
  }),
  // Names look like "avataaars(12).png".
  route('GET', '/assets/avatars/:name', ({ params }) =>
    picture(portrait('', Number(params.name.replace(/\D/g, '')))),
  ),
  route('GET', '/assets/partners/:name', ({ params }) =>
    partnerLogo(partnerById(Number.parseInt(params.name, 10)), params.name.includes('wide')),
  ),
  route('GET', '/assets/sources/:name', ({ params }) =>
    picture(wordmark(params.name.replace(/\.svg$/, ''), '#2B3D46')),
  ),
  // Paths end in names like "Learning-Partners-Udemy.png".
  route('GET', '/assets/vantemorassetspublic/ModuleCourseTypes/LearningPartners/*', ({ params }) => {
    const name = params.rest.replace(/^.*Partners-|\.\w+$/g, '');
    const partner = partners.find((one) => one.name.toLowerCase() === name.toLowerCase());
    // Cards of collections show this logo so small that it would be lost on a tile.
    const isTile = name !== 'Go1';
    return partner
      ? partnerLogo(partner, true)
      : picture(wordmark(name.replaceAll('-', ' '), '#3E5FA8', isTile));
  }),
  route('GET', '/assets/pictures/:name', ({ params }) => {
    const [word, number] = parse(params.name);
    if (word === 'coin') return picture(coin);
    return picture(word === 'banner' ? banner(banners[number - 1]) : cover(introduction[number - 1], 0));
  }),
  route('GET', '/assets/Images/:name', ({ params }) => picture(cover(posters[parse(params.name)[0]], 0))),
  route('GET', '/assets/pages/:name', ({ params }) => {
    const [activityId, number] = params.name.split(/\D/).map(Number);
    const module = modules.find(({ activities }) => activities.some((one) => one.activityId === activityId));
    const activity = module?.activities.find((one) => one.activityId === activityId);
    const isDocument = activity?.activityType === ActivityType.DOCUMENT;
    if (!module || !isDocument || !activity.pages[number - 1]) throw notFound('This page');
    return picture(documentPage(activity, number, cover(module.motif, module.moduleId)));
  }),
  route('GET', '/assets/fonts/:name', ({ params }) => {
    const font = fontFile(params.name.replace(/\.ttf$/, ''));
    return font ? file('font/ttf', font) : missing();
  }),

  route('GET', '/assets/AppContent/language/common/manifest.json', () => manifest(commonTexts)),
  route('GET', '/assets/AppContent/language/common/:language/:name', ({ params }) =>
    languageFile(commonTexts, params.language, params.name),
  ),
  route('GET', '/assets/AppContent/language/clients/:tenant/manifest.json', ({ params }) =>
    manifest(clientTexts[params.tenant] ?? {}),
  ),
  route('GET', '/assets/AppContent/language/clients/:tenant/:language/:name', ({ params }) =>
    languageFile(clientTexts[params.tenant], params.language, params.name),
  ),

  // The app's versions in the app stores: a local build has none.
  route('GET', '/assets/clientcontents/appdata/appdata.json', () => ({
    appVersion: {},
    reviewIOSVersion: {},
  })),

  route('GET', '/assets/*', missing),
];
