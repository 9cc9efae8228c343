import { AppHelper } from '../../core/AppHelper';

const kinds = [
  'TERMS_AND_CONDITIONS_CONSENT',
  'PUSH_NOTIFICATION',
  'LANGUAGE_PICKER',
  'APP_SWITCH',
  'CLASSROOM_LIVE_PROVIDER',
  'BLOCKING',
  'LIVE',
  'MANDATORY_SURVEY',
  'OPTIONAL_SURVEY',
  'PENDING_SURVEY',
  'LAPSE',
  'CONTEST',
] as const;

/** The kinds of pop-ups on the home screen. `kinds` lists the most urgent first. */
export type PopupKind = (typeof kinds)[number];

/** One client's delivery staff see a lapse before everything that can wait. */
const kindsForHeilaind: readonly PopupKind[] = [
  ...kinds.slice(0, 6),
  'LAPSE',
  ...kinds.slice(6, 10),
  'CONTEST',
];

export const getPopupOrder = (): readonly PopupKind[] => (AppHelper.isHeilaind() ? kindsForHeilaind : kinds);
