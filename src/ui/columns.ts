import type { ViewStyle } from 'react-native';

/** On wide screens: as wide as people like to read. */
export const READING_WIDTH = 720;
export const readingColumn: ViewStyle = { alignSelf: 'center', width: '100%', maxWidth: READING_WIDTH };

/** A page's own button, no wider than it need be. */
export const pageButton: ViewStyle = { alignSelf: 'center', width: '92%', maxWidth: 480 };
