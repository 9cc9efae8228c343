import type { ViewStyle } from 'react-native';

/** Leaves room for the shadows of the cards, and for the widget's title above them. */
export const widgetStripStyle: ViewStyle = {
  paddingHorizontal: 16,
  paddingTop: 8,
  paddingBottom: 12,
  gap: 13,
};
