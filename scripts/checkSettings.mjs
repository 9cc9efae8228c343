// Prints which settings of a build still lead to the local back end, and unknown names of settings.
import { defaults } from '../app.config.ts';
import { editionTable } from '../src/core/editions/editionTable.ts';
import { themes } from '../src/core/theme/themes.ts';

const LOCAL = /^https?:\/\/(localhost|127\.0\.0\.1)\b/;
const KEYS = [
  'STORAGE_PASS_PHRASE',
  'ENCRYPTION_KEY',
  'ENCRYPTION_IV',
  'CHAT_API_KEY',
  'PUBNUB_SUBSCRIBE_KEY',
  'PUBNUB_PUBLISH_KEY',
  'GOOGLE_CLIENT_ID_ANDROID',
  'GOOGLE_CLIENT_ID_IOS',
];
/** Services of other companies for which the local back end stands in, with their real addresses. */
const SERVICES = {
  GOOGLE_ACCOUNTS_URL: 'https://accounts.google.com',
  MICROSOFT_ACCOUNTS_URL: 'https://login.microsoftonline.com',
  PUBNUB_SERVER: '',
  CHAT_DATABASE_URL: 'https://your-project-default-rtdb.firebaseio.com',
  CHAT_SIGN_IN_SERVER: '',
  YOUTUBE_URL: 'https://www.youtube.com',
  YOUTUBE_IMAGES_URL: 'https://img.youtube.com',
  YOUTUBE_PHONE_PAGE: '',
};

const builtValue = (name) => process.env[`KORVAL_${name}`] ?? defaults[name];
const names = Object.keys(defaults);
const isStandIn = (name) => name in SERVICES && builtValue(name) === defaults[name];
const isBare = (address) => Boolean(address) && !/^[a-z][a-z\d+.-]*:\/\//i.test(address);

const editions = [defaults.ENV, 'prod', ...Object.keys(editionTable)].map((name) => name.toLowerCase());

const list = (title, found) => {
  if (found.length > 0) console.log(`\n${title}\n${found.map((name) => `  ${name}`).join('\n')}`);
};

list(
  'These settings still lead to the local back end. KORVAL_BACK_END moves all of them, KORVAL_<name> a single one:',
  names.filter((name) => LOCAL.test(builtValue(name)) && !isStandIn(name)),
);
list(
  'These lead to stand-ins for third-party services, and only the local back end has those. To use the services themselves:',
  Object.keys(SERVICES)
    .filter(isStandIn)
    .map((name) => `KORVAL_${name}=${SERVICES[name]}`),
);
list(
  'These hold development keys, which aren’t secret. Set your own with KORVAL_<name>:',
  KEYS.filter((name) => builtValue(name) === defaults[name]),
);
list(
  'These are addresses and need https:// in front; otherwise, requests go to the app’s own host:',
  isBare(process.env.KORVAL_BACK_END)
    ? ['BACK_END']
    : names.filter(
        (name) => /(URL|SERVER)$/.test(name) && name !== 'APP_LINK_URL' && isBare(builtValue(name)),
      ),
);
list(
  'People in a live class hear and see only those in their own network, unless one of these is set:',
  builtValue('MEDIA_SERVER') || builtValue('VIDEO_SESSION_SERVERS')
    ? []
    : ['MEDIA_SERVER', 'VIDEO_SESSION_SERVERS'],
);
list(
  'Everybody can read this in the app, and it opens any account, unless the server asks for more:',
  ['PELISAND_API_TOKEN'].filter(builtValue),
);
list(
  'These are still Korval’s. Set your own, or your links and those of other companies’ apps get mixed up:',
  process.argv.includes('--phones')
    ? ['APP_ID', 'URL_SCHEME'].filter((name) => builtValue(name) === defaults[name])
    : [],
);
list(
  'These keys need 16 characters:',
  ['ENCRYPTION_KEY', 'ENCRYPTION_IV'].filter((name) => builtValue(name).length !== 16),
);
list(
  'These are for development. Set them to false with KORVAL_<name>:',
  ['IS_DEV_MODE', 'ALLOW_RUN_SETTINGS'].filter((name) => builtValue(name) === 'true'),
);
list(
  'No setting has these names:',
  Object.keys(process.env).filter(
    (name) => name.startsWith('KORVAL_') && name !== 'KORVAL_BACK_END' && !(name.slice(7) in defaults),
  ),
);
list(
  'There is no such theme, so the app looks as usual:',
  [builtValue('THEME_NAME')].filter((name) => name && !Object.hasOwn(themes, name)),
);
list(
  'There is no such edition, so the app behaves as usual:',
  [builtValue('ENV')].filter((name) => name && !editions.includes(name.toLowerCase())),
);
