import { type Account, findAccount } from '../data/accounts.ts';
import { userFieldsOf } from '../data/userFields.ts';
import { html, notFound, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { escapeHtml, webPage } from '../web/webPage.ts';
import { readablePerson } from './profile.ts';

const STATION = 15;
const HOUR = 3600;

const segment = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** The provider's token. Its parts are in an unusual order, as in the provider's published file. */
function helmetToken(): string {
  const exp = Math.floor(Date.now() / 1000) + HOUR;
  return [segment({ exp }), segment('signed'), segment({ typ: 'JWT' })].join('.');
}

const stationOf = ({ userId }: Account) => ({
  fieldId: STATION,
  fieldName: 'Station',
  fieldValue: `N${userId % 9}`,
});

/** Services of single clients, opened from menu entries that only their editions of the app have. */
export const clientServices = [
  memberRoute('POST', '/main/api/user/getUDFOfUsers', ({ body }, me) =>
    [body].flat().map((userId) => {
      const person = readablePerson(Number(userId), me);
      return { userId: person.userId, userDefinedFields: [...userFieldsOf(person), stationOf(person)] };
    }),
  ),
  route('GET', '/assets/clientcontents/appdata/heilaindAwtToken.json', () => ({ awtToken: helmetToken() })),
  route('GET', '/web/heilaind/index.html', ({ query }) => {
    const station = `<article><p>Station ${escapeHtml(query.get('siteid') ?? '')}</p></article>`;
    return html(webPage('Helmet check', station, { intro: `For ${query.get('userid') ?? ''}` }));
  }),

  route('GET', '/svc/learning-quotient/advisory_api/GetAdvisoryUploadScore/:userName', ({ params }) => {
    const account = findAccount(params.userName);
    if (!account) throw notFound('This person');
    const digital = 40 + (account.userId % 50);
    return [
      {
        FunctionalTarget: '80',
        FunctionalAchieved: '84.5',
        SkillTarget: '60',
        SkillAchieved: '60',
        DigitalTarget: '70',
        DigitalAchieved: String(digital),
        LQCategoryTotalTarget: '70',
        LQCategoryTotalAchieved: String((84.5 + 60 + digital) / 3).slice(0, 4),
        overallLQFlag: digital >= 66 ? '1' : '0',
      },
    ];
  }),
];
