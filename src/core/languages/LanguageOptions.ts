import { isEdition } from '../editions/editionChecks';
import type { EditionName } from '../editions/editionTable';

/** Key and label of every language the app knows. The keys are the platform's own, not locale codes. */
const languages = {
  ENGLISH: ['en', 'English (UK)'],
  ENGLISH_INDIA: ['en-in', 'English (India)'],
  TAMIL: ['in-tl', 'தமிழ் Tamil'],
  THAI: ['th', 'ไทย Thai'],
  MARATHI: ['in-mr', 'मराठी Marathi'],
  ARABIC: ['ar', 'Arabic العربية'],
  HINDI: ['in-hi', 'हिंदी Hindi'],
  BAHASA_INDONESIA: ['bh-ind', 'Bahasa Indonesia'],
  SPANISH: ['es', 'Español'],
  CAMBODIAN: ['km', 'Khmer (Cambodian)'],
  TELUGU: ['in-tel', 'తెలుగు Telugu'],
  GUJARATI: ['in-gj', 'ગુજારાથી Gujarati'],
  ODIA: ['in-oa', 'ଓଡିଆ Odia'],
  KANNADA: ['in-ka', 'ಕನ್ನಡ Kannada'],
  BENGALI: ['in-ben', 'বাংলা Bengali'],
  MALAYALAM: ['in-mal', 'മലയാളം Malayalam'],
  FRENCH: ['fr', 'Français'],
  GERMAN: ['de', 'German'],
  CHINESE: ['ch', '简体中文版 Chinese'],
  PORTUGUESE: ['pt', 'Português'],
  BAHASA_MALAYSIA: ['bh-my', 'Bahasa Malaysia'],
  DUTCH: ['nl', 'Nederlands Dutch'],
  ITALIAN: ['it', 'Italiano'],
  TURKISH: ['tr', 'Türkçe Turkish'],
  JAPANESE: ['jp', '日本語 Japanese'],
  BULGARIAN: ['bg', 'български Bulgarian'],
  ROMANIAN: ['ro', 'Romania'],
  GREEK: ['el', 'Hellenic Greek'],
  HUNGARIAN: ['hu', 'Hungarian'],
  VIETNAMESE: ['vi', 'Tiếng Việt Vietnamese'],
  ENGLISH_US: ['en-us', 'English (US)'],
  LITHUANIAN: ['lt', 'Lithuanian (lietuviu)'],
  POLISH: ['pl', 'Polish (Polski)'],
  RUSSIAN: ['ru', 'Russian русский'],
  PORTUGUESE_BRAZIL: ['pt-br', 'Português do Brasil'],
  ASSAMESE: ['as', 'অসমীয়া Assamese'],
  SINHALA: ['si', 'සිංහල Sinhala'],
  PUNJABI: ['pa', 'ਪੰਜਾਬੀ Punjabi'],
  UZBEK: ['uz', "o'zbek Uzbek"],
  KOREAN: ['ko', '한국어 Korean'],
  SPANISH_US: ['es-us', 'Spanish (US)'],
  FRENCH_CA: ['fr-ca', 'French (CA)'],
  INDIAN_SIGN_LANGUAGE: ['sgn-in', 'Indian Sign Language (ISL)'],
} as const;

type LanguageName = keyof typeof languages;

export interface LanguageOption {
  key: string;
  label: string;
}

const column = (index: 0 | 1) =>
  Object.fromEntries(Object.entries(languages).map(([name, row]) => [name, row[index]]));

export const LanguageKey = column(0) as { readonly [Name in LanguageName]: (typeof languages)[Name][0] };

/** The labels that the language pickers show. */
export const Language = column(1) as { readonly [Name in LanguageName]: (typeof languages)[Name][1] };

const options: LanguageOption[] = Object.values(languages).map(([key, label]) => ({ key, label }));

const indian = [
  'in-tl',
  'in-mr',
  'in-hi',
  'in-tel',
  'in-gj',
  'in-mal',
  'in-ka',
  'in-ben',
  'in-oa',
  'as',
  'pa',
  'sgn-in',
];

const offers: { editions: EditionName[]; languages: string[] }[] = [
  { editions: ['Refem'], languages: ['pt', 'fr'] },
  { editions: ['Kreger'], languages: ['bh-ind', 'km'] },
  { editions: ['KizeimInsurance'], languages: ['bh-ind', 'th', 'vi', 'jp'] },
  { editions: ['Gowan'], languages: ['ch'] },
  { editions: ['KregerIndo', 'Dugem', 'Plahumining', 'Sibroul', 'Temair'], languages: ['bh-ind'] },
  {
    editions: [
      'Bukoux',
      'Troureind',
      'Gatheind',
      'Laiwum',
      'Daske',
      'Vailaith',
      'Kougand',
      'Wutril',
      'Glutirt',
      'Najei',
      'Lahaith',
      'Krulis',
      'Raifeir',
      'Brouwon',
      'HurimLxp',
      'Hurim',
      'Jokix',
      'Welex',
    ],
    languages: ['ar'],
  },
  {
    editions: ['SkuskinDealership', 'Wousken', 'Pleirouth', 'NeitasBroking', 'SkaipaithCsr'],
    languages: ['en-us', ...indian],
  },
  { editions: ['Futheis', 'FutheisVorour'], languages: ['en-us', ...indian, 'pt', 'fr'] },
  { editions: ['Deikrour'], languages: ['in-mr', 'in-hi'] },
  {
    editions: ['HeilaindEU'],
    languages: 'en-us fr pt es it tr nl de bg ro el hu ru pl pt-br ar uz'.split(' '),
  },
  { editions: ['Skaiplous'], languages: ['th'] },
  {
    editions: [
      'KregerBrunei',
      'KregerBruneiUat',
      'KregerBruneiIntune',
      'Woubrir',
      'Hafirt',
      'HafirtProd',
      'MeifiSkuskin',
      'Tusos',
      'KutheixLearning',
    ],
    languages: ['en'],
  },
  { editions: ['Beires'], languages: ['in-hi'] },
  { editions: ['Ziter'], languages: ['bh-ind', 'en-us'] },
  { editions: ['Heilaind'], languages: ['en-us', ...indian, 'sgn-in'] },
  { editions: ['PlatousAuto'], languages: ['en', 'in-hi', 'in-mr', 'in-ka', 'in-gj', 'in-tl', 'in-tel'] },
  { editions: ['VasirtLearning'], languages: ['en', 'ar'] },
  {
    editions: ['HeilaindSellerService'],
    languages: ['en', 'in-tl', 'in-mr', 'in-hi', 'in-tel', 'in-mal', 'in-ka', 'in-ben', 'in-oa'],
  },
  { editions: ['FutheisPlatous'], languages: ['en', 'in-mr', 'in-hi'] },
  { editions: ['Tuvessa'], languages: 'it fr es en de nl ar bg hu pl ro ru tr'.split(' ') },
];

/** All languages in the order of the language pickers, and which of them each client edition offers. */
export const LanguageOptions = {
  get languageOptions(): LanguageOption[] {
    return [...options];
  },
  get allLanguageKeys() {
    return options.map(({ key }) => key);
  },
  get indianLanguages() {
    return [...indian];
  },
  get clientLanguages() {
    return offers.map((offer) => ({
      clients: offer.editions.map(isEdition),
      languages: [...offer.languages],
    }));
  },
};
