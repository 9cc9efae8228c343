import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { QuizSettings } from '../../../models/quiz/QuizSettings';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';

const Row = ({ head, cells }: { head?: ReactNode; cells: (string | number)[] }) => (
  <View style={styles.row}>
    <View style={styles.cell}>{head}</View>
    {cells.map((cell, index) => (
      <View key={index} style={styles.cell}>
        <AppText type={head ? TextType.SNORMAL : TextType.SSEMIBOLD} style={styles.text}>
          {cell}
        </AppText>
      </View>
    ))}
  </View>
);

/** The points for a right and for a wrong answer, by difficulty. */
export function MarkingSchemeTable({ quizSettings }: { quizSettings: QuizSettings }) {
  const levels = quizSettings.markingScheme.slice(0, 3);
  const { correct, wrong } = CurrentLanguage.Language.activity.quiz;
  const { ALERT, SUCCESS } = CurrentTheme.Theme;
  const icon = (source: string, tintColor: string, label: string) => (
    <AppImage
      fontIcon
      renderOnlyIcon
      source={source}
      size={20}
      tintColor={tintColor}
      accessibilityLabel={label}
    />
  );
  return (
    <View style={styles.table}>
      <Row cells={levels.map(({ difficultyLevelName }) => difficultyLevelName)} />
      <Row
        head={icon(ImageAssets.correctSVG2, SUCCESS, correct)}
        cells={levels.map(({ positivePoints }) => positivePoints)}
      />
      <Row
        head={icon(ImageAssets.wrongSVG2, ALERT, wrong)}
        cells={levels.map(({ negativePoints }) => negativePoints)}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  table: {
    width: '100%',
    maxWidth: 500,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
  },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 36 },
  cell: { flex: 1, alignItems: 'center', paddingHorizontal: 4 },
  text: { textAlign: 'center', color: Theme.TEXTCOLOR },
});
