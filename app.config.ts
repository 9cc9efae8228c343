import type { ExpoConfig } from 'expo/config';

// KORVAL_BACK_END names another back end for all addresses; for a phone, this machine's network address.
const backEnd = (process.env.KORVAL_BACK_END ?? 'http://localhost:4100').replace(/\/+$/, '');

// Every value is text, as editions exchange their configuration as texts.
// An environment variable named KORVAL_<key> replaces a value at build time; builds for phones find them in .env.
export const defaults = {
  APP_NAME: 'Korval',
  // The app's identifier in the stores. Microsoft's sign-in page uses it to lead back to the app.
  APP_ID: 'com.korval.app',
  // A client's own edition, with its login page: src/core/editions/editionTable.ts has the names.
  ENV: 'korval',
  // For development: faults are loud, nothing goes to the remote log, and links open the gallery.
  IS_DEV_MODE: 'true',
  VERSION: '1.0.0',
  // The stores take each number once: raise it with every build that goes there.
  BUILD_NUMBER: '1',
  // What people see in place of the version, where it differs.
  DISPLAY_VERSION: '',
  // The colours: a row of src/core/theme/themes.ts.
  THEME_NAME: 'Korval',
  // The logo of editions with a login page of their own. The usual login page ignores it.
  LOGIN_LOGO: 'LoginLogo',
  // The servers of a build for one organisation: its web address, the main API, the live classes' API and their pages.
  WEBURL: `${backEnd}/web/`,
  SERVER: `${backEnd}/main/`,
  PELISANDURL: `${backEnd}/live/`,
  PELISANDWEBURL: `${backEnd}/live-web/`,
  // The service that finds an organisation's servers, from a user name or from the organisation's address
  AUTH_SERVICE_URL: `${backEnd}/auth`,
  // Language files and pictures
  ASSET_STORE_URL: `${backEnd}/assets`,
  // "true" binds the build to the organisation that DBPOINTER names.
  ISSPECIFIC: 'false',
  DBPOINTER: '',
  // "false" hides the form for user name and password, where the login page has something else to sign in with.
  ALLOW_LOGIN: 'true',
  // Encrypts passwords in requests with ENCRYPTION_KEY, where an organisation's server expects it.
  ENCRYPT_PASSWORDS: 'false',
  DISABLE_FORGOT_CREDENTIALS: 'false',
  // The edition's animation at the start
  SPLASHSCREEN: 'false',
  // Pictures before the first sign-in: their addresses, with commas between
  SHOW_LOGIN_INTRO_SCREEN: 'false',
  LOGIN_INTRO_URLS: '',
  SHOW_LOGIN_INTRO_EVERY_TIME: 'false',
  // Sign-in pages that editions open in place of a form
  OTP_LOGIN_URL: `${backEnd}/web/sign-on/Nordwind`,
  OTP_LOGIN_URL_SECONDARY: '',
  OTP_SSO_LOGIN_URL: '',
  AZURE_SSO_LOGIN_URL: '',
  // Empty: the theme's colour
  OTP_LOGIN_BUTTON_COLOR: '',
  // Sign-on pages of single editions: a page's name, or the path of a SAML start page, is appended.
  SIGN_ON_PAGES_URL: `${backEnd}/web/sign-on/Nordwind?page=`,
  SAML_START_URL: `${backEnd}/web/sign-on/Nordwind?page=`,
  // Where Google and Microsoft accounts sign in: https://accounts.google.com and https://login.microsoftonline.com.
  // For browsers, register https://<host>/signed-in.html with both, with Microsoft as a single-page application.
  GOOGLE_ACCOUNTS_URL: `${backEnd}/web/accounts/google`,
  MICROSOFT_ACCOUNTS_URL: `${backEnd}/web/accounts/microsoft`,
  // The id of a web client, which browsers and Android share
  GOOGLE_CLIENT_ID_ANDROID: 'local',
  GOOGLE_CLIENT_ID_IOS: 'local',
  // This edition's name in the file that lists the versions in the app stores
  APP_LINK_URL: '',
  // Keys of over-the-air updates, for Android and iPhones; the update service itself is UPDATE_URL.
  AD_KEY: '',
  I_KEY: '',
  // "false" forbids screenshots. An organisation's settings can forbid them, too.
  SCREENSHOTENABLED: 'true',
  // Asks for the organisation's address or QR code first.
  UNIFIED_LOGIN: 'false',
  // Signing in by a link or token that the app is opened with
  ALLOW_SSO: 'true',
  ALLOW_OTP_LOGIN: 'false',
  // "false" shows the field for the phone number at once, "true" behind a button.
  OTP_AS_BUTTON: 'true',
  OTP_LOGIN_BUTTON_TEXT: '',
  // Digits, without "+"
  OTP_COUNTRY_CODE: '91',
  // A company's own service that says who somebody is
  THIRD_PARTY_SSO_URL: '',
  // Name of an OAuth provider. Its page leads to OAUTH_RETURN_URL with a code, which the server exchanges.
  OAUTH_PROVIDER: '',
  // Without it the editions with Microsoft accounts open their own sign-on pages.
  MSAL_CLIENT_ID: '',
  MSAL_TENANT_ID: '',
  MSAL_SIGNATURE_HASH: '',
  // Runs inside a host app, which signs the user in.
  IN_APP_INTEGRATION: 'false',
  // "light" or "dark"; empty: as in the edition's row of editionTable.ts
  LOGIN_BACKGROUND: '',
  HIDE_VERSION: 'false',
  CAN_SWITCH_LANGUAGE: 'true',
  ALLOW_FONT_SCALING: 'true',
  // Hides on iPhones what costs money, while Apple reviews a build.
  IOS_IN_REVIEW: 'false',
  // Links that begin with this scheme open the app.
  URL_SCHEME: 'korval',
  // Domains, with commas between, whose links open the app on phones
  APP_DOMAINS: '',
  // Sign-on pages that a link may open inside the app: origins, with commas between.
  WEB_LOGIN_ORIGINS: '',
  // Domains of the platform's pages and of its short links
  PLATFORM_DOMAIN: '',
  SHORT_LINK_DOMAIN: '',
  // Links to meetings on this domain open in the meeting's own app.
  MEETING_DOMAIN: 'zoom.us',
  // Host of a meeting service that sends unknown clients to a page of its own: the app takes the meeting's
  // address from there.
  MEET_HOST: 'meet.google.com',
  OAUTH_RETURN_URL: '',
  // Says whom a token from the company's HR app belongs to.
  HRMS_TOKEN_CHECK_URL: '',
  // Sent with every guest's registration.
  GUEST_PASSWORD: '',
  // Where people get a new version; on Android usually Google Play, by APP_ID
  APPSTORE_URL: '',
  DOWNLOAD_PAGE_URL: '',
  // For moving an organisation's people to the platform's own app: its addresses and ids, and a service that
  // shortens links to it, as Firebase's own did until it ended
  PLATFORM_WEB_URL: `${backEnd}/web`,
  PLATFORM_ANDROID_ID: 'com.korval.app',
  PLATFORM_IOS_ID: 'com.korval.app',
  PLATFORM_IOS_STORE_ID: '',
  LINK_SHORTENER_URL: `${backEnd}/svc/link-shortener/v1/shortLinks`,
  LINK_SHORTENER_KEY: '',
  LINK_PREFIX_ANDROID: `${backEnd}/web/l`,
  LINK_PREFIX_IOS: `${backEnd}/web/l`,
  // Numbers of partners whose courses don't open in the app, with commas between
  IGNORED_MOOC_TYPES: '',
  // The platform's own web apps and services, where an organisation names no others
  WEB_APPS_URL: `${backEnd}/web`,
  ADAPTIVE_ASSESSMENT_API_URL: `${backEnd}/svc/adaptive-assessment/`,
  HEILAIND_ALERTS_API_URL: `${backEnd}/svc/heilaind-alerts/`,
  SKILL_SCORING_URL: `${backEnd}/svc/skill-scoring/`,
  // Where views and clicks of adoption nudges are counted; without it nowhere
  ADOPTION_PIXEL_URL: `${backEnd}/svc/adoption/pixel.gif`,
  // Services of single clients
  HELMET_ADHERENCE_URL: `${backEnd}/web`,
  LEARNING_QUOTIENT_URL: `${backEnd}/svc/learning-quotient`,
  HR_SERVICE_URL: `${backEnd}/svc/client-hr/`,
  // Ends in "collections/"; the pictures of the collections are below this address, too
  COURSE_COLLECTIONS_URL: `${backEnd}/svc/course-collections/collections/`,
  // Which providers the dashboard shows in editions that choose them by hand
  LEARNING_PARTNERS_URL: `${backEnd}/assets/dashboard/learning-partners.json`,
  LIVE_EVENTS_SITE_URL: `${backEnd}/web/live-events`,
  // The platform's support chat: two UUIDs, and the host of the service's region
  SUPPORT_CHAT_APP_ID: '',
  SUPPORT_CHAT_APP_KEY: '',
  SUPPORT_CHAT_DOMAIN: '',
  // Page to which the payment provider leads after a wallet recharge; it appends the result.
  PAYMENT_RESULT_URL: `${backEnd}/assets/vantemorassetspublic/ScromPlayer/payment.html?status=`,
  // Where learners add a certificate to their LinkedIn profile
  LINKEDIN_PROFILE_URL: 'https://www.linkedin.com/profile/add',
  // Live classes and packaged content talk over these channels; without a server, the service's own is used.
  PUBNUB_SERVER: `${backEnd}/svc/channels`,
  PUBNUB_SUBSCRIBE_KEY: 'local',
  PUBNUB_PUBLISH_KEY: 'local',
  // Servers that help people in a class to connect from different networks, with commas between: "stun:host",
  // "turn:name:password@host" or, for networks that let nothing else through, "turns:name:password@host:443"
  VIDEO_SESSION_SERVERS: '',
  // Takes each stream of a class once and gives it to everybody, by WHIP and WHEP; without it, streams go straight
  // to each person. For example "https://media.example.com/{stream}/{way}"; add "{token}" if the server
  // doesn't read the token from a header.
  MEDIA_SERVER: '',
  // The chat's database. Its hosted service needs no sign-in server of our own.
  CHAT_DATABASE_URL: `${backEnd}?ns=korval`,
  CHAT_SIGN_IN_SERVER: backEnd,
  CHAT_API_KEY: 'Nq3Xw7Lp2Vd9Kt4Rm8Hc6Fy1Bz5Gs0Jv7Tu3Qe8',
  CHAT_AUTH_DOMAIN: '',
  CHAT_PROJECT_ID: '',
  CHAT_STORAGE_BUCKET: '',
  CHAT_SENDER_ID: '',
  // YouTube and its preview pictures: for the real ones, https://www.youtube.com and https://img.youtube.com.
  // Phones make their own page if YOUTUBE_PHONE_PAGE is empty. Without YOUTUBE_URL, no video is shown.
  YOUTUBE_URL: `${backEnd}/web/youtube`,
  YOUTUBE_IMAGES_URL: `${backEnd}/web/youtube`,
  YOUTUBE_PHONE_PAGE: `${backEnd}/web/youtube/phone`,
  // The logo on content from the Go1 library
  GO1_LOGO_URL: `${backEnd}/assets/vantemorassetspublic/ModuleCourseTypes/LearningPartners/Learning-Partners-Go1.png`,
  // Encrypts what the app stores on the device: a new one makes stored values unreadable.
  STORAGE_PASS_PHRASE: 'Wq8vTe2kYh6uRz',
  // 16 characters each, the same as on the servers
  ENCRYPTION_KEY: 'Tm4rQx9wPc7nLv2s',
  ENCRYPTION_IV: 'Hb6yNs3qRf8dKj5w',
  // With this token, editions with Google or Microsoft accounts ask to whom an e-mail address belongs. Everybody
  // can read it in the app's code: set it only if the server needs more than this token to open an account.
  PELISAND_API_TOKEN: '',
  // A collector for the app's log; without an address nothing is sent.
  REMOTE_LOG_TOKEN: '',
  REMOTE_LOG_URL: '',
  // The key of Application Insights, which editions name differently: the first one that is set counts. It does
  // nothing without the connection string that the server sends at the sign-in.
  APPINSIGHTS_INSTRUMENTATION_KEY: '',
  APPINSIGHTS_KEY: '',
  APPLICATION_INSIGHTS_KEY: '',
  // Firebase's files for push messages: google-services.json and GoogleService-Info.plist
  GOOGLE_SERVICES_ANDROID: '',
  GOOGLE_SERVICES_IOS: '',
  // The update service. On phones it works only together with the path of the certificate that signs releases.
  UPDATE_URL: '',
  UPDATE_CERTIFICATE: '',
  // Puts automation ids into accessibility labels, for test tools that look there.
  AUTOMATION_LABELS: 'false',
  // Lets the address line of a browser build choose platform, edition and theme.
  ALLOW_RUN_SETTINGS: 'true',
};

export type BuildSettings = typeof defaults;

/** Gives an address a last "/" if its default has one, otherwise removes it: paths are appended to it. */
function inForm(value: string, standard: string): string {
  if (!/^https?:[^?]+$/.test(standard) || !value) return value;
  return value.replace(/\/*$/, standard.endsWith('/') ? '/' : '');
}

const settings = Object.fromEntries(
  Object.entries(defaults).map(([key, value]) => [key, inForm(process.env[`KORVAL_${key}`] ?? value, value)]),
) as BuildSettings;

const hasUpdates = settings.UPDATE_URL !== '' && settings.UPDATE_CERTIFICATE !== '';
const uses = (purpose: string) => `${settings.APP_NAME} uses ${purpose}`;
const cameraPermission = uses('the camera for live classes, photos and videos, and to scan codes.');
const microphonePermission = uses('the microphone for live classes, recordings and voice search.');

if (!/^[1-9]\d*$/.test(settings.BUILD_NUMBER)) {
  throw new Error(`BUILD_NUMBER is a whole number from 1, not "${settings.BUILD_NUMBER}".`);
}

// After Google's sign-in page, iOS finds the app by the reversed client id.
const googleScheme = settings.GOOGLE_CLIENT_ID_IOS.split('.').reverse().join('.');
const hasGoogle = googleScheme.startsWith('com.googleusercontent.apps.');
const hasFirebase = settings.GOOGLE_SERVICES_IOS !== '';
// Apple allows push messages only for apps of paying developer accounts.
const hasIosPush = hasFirebase || settings.IS_DEV_MODE !== 'true';

const linkHosts = settings.APP_DOMAINS.split(',')
  .map((domain) => domain.trim().replace(/^https?:\/\/|\/.*$/g, ''))
  .filter(Boolean);
const opensLinks = (data: object, rest: object = {}) => ({
  action: 'VIEW',
  category: ['BROWSABLE', 'DEFAULT'],
  data,
  ...rest,
});

/**
 * What goes to the servers together with the account, by Apple's names. The location isn't listed: the app
 * only compares it on the phone.
 */
const collectedData = [
  'Name',
  'EmailAddress',
  'PhoneNumber',
  'UserID',
  'DeviceID',
  'PhotosorVideos',
  'AudioData',
  'EmailsOrTextMessages',
  'OtherUserContent',
  'ProductInteraction',
  // The remote log gets failures and loading times.
  ...(settings.REMOTE_LOG_URL ? ['CrashData', 'PerformanceData'] : []),
].map((name) => ({
  NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${name}`,
  NSPrivacyCollectedDataTypeLinked: true,
  NSPrivacyCollectedDataTypeTracking: false,
  NSPrivacyCollectedDataTypePurposes: ['NSPrivacyCollectedDataTypePurposeAppFunctionality'],
}));

const BRAND = '#0B5E6B';

const config: ExpoConfig = {
  name: settings.APP_NAME,
  slug: 'korval',
  icon: './assets/icon.png',
  scheme: settings.URL_SCHEME,
  version: settings.VERSION,
  orientation: 'default',
  userInterfaceStyle: 'light',
  platforms: ['ios', 'android'],
  ios: {
    bundleIdentifier: settings.APP_ID,
    supportsTablet: true,
    buildNumber: settings.BUILD_NUMBER,
    // A provisioning profile without such domains refuses even an empty list.
    associatedDomains: linkHosts.length > 0 ? linkHosts.map((host) => `applinks:${host}`) : undefined,
    googleServicesFile: settings.GOOGLE_SERVICES_IOS || undefined,
    privacyManifests: { NSPrivacyCollectedDataTypes: collectedData },
    infoPlist: {
      // iOS lets the app check only whether these other apps are installed. Web links open in Chrome.
      LSApplicationQueriesSchemes: ['googlechromes'],
      // Camera, file dialog and day picker speak the phone's language. Without this, they speak English only.
      CFBundleAllowMixedLocalizations: true,
      // People can save certificates to their photos. Without this text, iOS would end the app then.
      NSPhotoLibraryAddUsageDescription: `${settings.APP_NAME} saves pictures to your photos when you choose to.`,
      // iOS asks at the first live class, and whoever declines may hear nobody.
      NSLocalNetworkUsageDescription: uses('the local network for sound and picture in live classes.'),
    },
  },
  android: {
    package: settings.APP_ID,
    versionCode: Number(settings.BUILD_NUMBER),
    googleServicesFile: settings.GOOGLE_SERVICES_ANDROID || undefined,
    intentFilters: [
      // Microsoft's sign-in page leads back to this address.
      opensLinks({ scheme: 'msauth', host: settings.APP_ID }),
      ...linkHosts.map((host) => opensLinks({ scheme: 'https', host }, { autoVerify: true })),
    ],
    // A backup would contain the session.
    allowBackup: false,
    // Lets live classes notice wireless headphones.
    permissions: ['android.permission.BLUETOOTH_CONNECT'],
    // Packages ask for these permissions, which the app doesn't need: it draws nothing over other apps,
    // changes only its own brightness, and has people choose pictures in the system's own picker.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_SETTINGS',
      'android.permission.READ_MEDIA_IMAGES',
      'android.permission.READ_MEDIA_VIDEO',
      'android.permission.READ_MEDIA_AUDIO',
    ],
    adaptiveIcon: { foregroundImage: './assets/adaptive-icon.png', backgroundColor: BRAND },
  },
  runtimeVersion: { policy: 'appVersion' },
  updates: hasUpdates
    ? {
        url: settings.UPDATE_URL,
        // The app looks for releases itself, unless it fails before it can.
        checkAutomatically: 'ON_ERROR_RECOVERY',
        codeSigningCertificate: settings.UPDATE_CERTIFICATE,
        codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
      }
    : { enabled: false },
  plugins: [
    ['expo-camera', { cameraPermission, microphonePermission }],
    ['expo-audio', { microphonePermission }],
    ['@config-plugins/react-native-webrtc', { cameraPermission, microphonePermission }],
    ['expo-image-picker', { photosPermission: uses('your photos to attach the ones you choose.') }],
    [
      'expo-location',
      {
        locationWhenInUsePermission: uses('your location to confirm that you are at the right place.'),
        // The app never asks for these.
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        locationFullAccuracyPermission: false,
        motionUsagePermission: false,
      },
    ],
    [
      'expo-notifications',
      {
        icon: './assets/notification-icon.png',
        color: BRAND,
        defaultChannel: 'default',
        enableRemoteNotifications: hasIosPush,
        enableBackgroundRemoteNotifications: hasIosPush,
      },
    ],
    ...(hasFirebase ? ['./plugins/firebaseLinking.cjs'] : []),
    [
      'expo-speech-recognition',
      {
        microphonePermission,
        speechRecognitionPermission: uses('speech recognition to write down what you say.'),
      },
    ],
    [
      '@react-native-google-signin/google-signin',
      {
        ...(hasGoogle && { iosUrlScheme: googleScheme }),
        // Google's sign-in and Firebase share libraries: from two sources, these would be in the app twice.
        iosDependencyManager: hasFirebase ? 'spm' : 'cocoapods',
      },
    ],
    ['expo-splash-screen', { image: './assets/splash.png', imageWidth: 160, backgroundColor: BRAND }],
    'expo-screen-orientation',
    'expo-sqlite',
    'expo-system-ui',
    ['expo-video', { supportsBackgroundPlayback: true }],
    'expo-web-browser',
    './plugins/androidActivity.cjs',
    './plugins/androidConnections.cjs',
    './plugins/androidData.cjs',
    './plugins/androidHeadphones.cjs',
    './plugins/androidTheme.cjs',
    './plugins/iosBackup.cjs',
    './plugins/iosDefaults.cjs',
    './plugins/iosPageMessages.cjs',
    './plugins/settingsCheck.cjs',
  ],
  extra: settings,
};

export default config;
