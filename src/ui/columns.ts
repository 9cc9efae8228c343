import type { ViewStyle } from 'react-native';

/** The greatest width of texts on wide windows, so that their lines stay easy to read. */
export const READING_WIDTH = 720;
export const readingColumn: ViewStyle = { alignSelf: 'center', width: '100%', maxWidth: READING_WIDTH };

/** The style of a page's main button: nearly as wide as a phone, but not as a wide window. */
export const pageButton: ViewStyle = { alignSelf: 'center', width: '92%', maxWidth: 480 };
