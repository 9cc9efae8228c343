import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import type { QuizColors } from './quizColors';

const made = new Map<QuizColors, ReturnType<typeof make>>();

const make = ({ shadowColor, background, textColor }: QuizColors) =>
  AppStyleSheet.create({
    shadow: {
      shadowColor,
      ios: { shadowOffset: { width: 0, height: 4 }, shadowOpacity: 0.2, shadowRadius: 8 },
      android: { elevation: 2 },
    },
    cardShadow: {
      shadowColor,
      ios: { shadowOffset: { width: 0, height: 4 }, shadowOpacity: 0.3, shadowRadius: 12 },
      android: { elevation: 4 },
    },
    loadingMaskContainer: { backgroundColor: background },
    loadingMaskText: { color: textColor },
  });

export function QuizV2CommonStyles(colors: QuizColors) {
  const styles = made.get(colors) ?? make(colors);
  made.set(colors, styles);
  return styles;
}
