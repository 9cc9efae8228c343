import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../ui/lists/ScrollView';
import { hasLargeTexts } from '../../ui/textScale';
import { LEARNING_SUMMARY_KEYS, type LearningSummaryRow } from './learningSummary';
import { useLearningQuotient } from './useLearningQuotient';

/** The largest text scale for the table: larger words would break within their columns. */
const MAX_FONT_SCALE = 1.6;

function SummaryRow({ row, widths }: { row: LearningSummaryRow; widths: readonly `${number}%`[] }) {
  const { COMPLETED_TEXT, RED, TEXTCOLOR } = CurrentTheme.Theme;
  const type = row.key === LEARNING_SUMMARY_KEYS.OverallLQScore ? TextType.SEMIBOLD : TextType.NORMAL;
  const cells = [
    { value: row.category, color: TEXTCOLOR },
    { value: row.target, color: TEXTCOLOR },
    { value: row.achieved, color: row.isFailed ? RED : COMPLETED_TEXT },
  ];
  return (
    <View style={styles.row} testID={`learning-quotient-${row.key}`}>
      {cells.map(({ value, color }, index) => (
        <AppText
          key={index}
          type={type}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          style={[styles.cell, index > 0 && styles.number, { width: widths[index], color }]}
        >
          {String(value)}
        </AppText>
      ))}
    </View>
  );
}

/** The person's learning targets and how far they have been reached, from the company's own service. */
export function LearningQuotientView() {
  const { learningSummary, columnsToRender, ...load } = useLearningQuotient();
  const widths = columnsToRender.map(({ width }) => width);
  const renderTable = () => (
    <ScrollView contentContainerStyle={styles.content}>
      <AppText type={TextType.LBOLD} accessibilityRole="header">
        {CurrentLanguage.Language.learningQuotient.title}
      </AppText>
      <View style={styles.table}>
        <View style={[styles.row, styles.head]}>
          {columnsToRender.map(({ title, width }, index) => (
            <AppText
              key={title}
              type={hasLargeTexts() ? TextType.SBOLD : TextType.BOLD}
              maxFontSizeMultiplier={MAX_FONT_SCALE}
              style={[styles.cell, index > 0 && styles.number, { width }]}
            >
              {title}
            </AppText>
          ))}
        </View>
        {learningSummary.map((row) => (
          <SummaryRow key={row.key} row={row} widths={widths} />
        ))}
      </View>
    </ScrollView>
  );
  return (
    <View style={styles.screen}>
      <DataFetchAndDisplayPattern {...load} showData={renderTable} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { padding: 16, gap: 16 },
  table: { borderWidth: 1, borderColor: Theme.BORDER2, borderRadius: 12, overflow: 'hidden' },
  head: { backgroundColor: Theme.PALEGREY },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48 },
  // Large texts need the room for their words.
  cell: { paddingHorizontal: hasLargeTexts() ? 2 : 12 },
  number: { textAlign: 'center' },
});
