import type { Theme } from './Theme';

/** All colours that follow from an edition's brand colour; a theme can still override each of them. */
const brand = (primary: string, accent: string): Partial<Theme> => ({
  PRIMARYCOLOR: primary,
  PRIMARY_COLOR: primary,
  ACCENTCOLOR: accent,
  DEFAULT: accent,
  MAIN_BOTTOM_BAR: primary,
  APP_GRADIENT: [primary, accent],
  CERTIFICATE_GRADIENT: [primary, accent],
  LOGININPUT: primary,
  TEXT_SIGN_VALUE: primary,
  JOURNEY_PRIMARY: primary,
  JOURNEY_2: primary,
  ADAPTIVE_JOURNEY_CERTIFICATE: primary,
  GRAPH_LINE: accent,
});

/** Themes by name. A client edition's theme is added here under the THEME_NAME of its configuration. */
export const themes: Record<string, Partial<Theme> | undefined> = {
  Korval: { MAIN_BOTTOM_BAR: '#0B5E6B' },
  Basic: { ...brand('#33454E', '#4A5C65'), NEUTRALCOLOR: '#22343C' },
  Futheis: { ...brand('#7A3E12', '#A3541A'), BACKGROUNDCOLOR: '#FAF7F4', NEUTRALCOLOR: '#33261D' },
  Gepleirt: { ...brand('#1F4E8C', '#2D6CA8'), APP_BAR_COLOR: '#FFFFFF', APP_BAR_TINT_COLOR: '#16262D' },
  Thubend: {
    ...brand('#16262D', '#8A6400'),
    LEADER_BOARD_CURRENT_USER_COLOR: '#F2B84B',
    LEADER_BOARD_CURRENT_USER_NAME_COLOR: '#16262D',
  },
  KigolGroup: { ...brand('#8C2F39', '#B93A4A'), NEUTRALCOLOR: '#33232A' },
};
