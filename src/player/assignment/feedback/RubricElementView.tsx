import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import type { RubricElement } from '../../AssignmentAPIHelper';
import { pointsText } from '../../frame/points';
import { GRADE_COLOR } from '../../gradeColors';

const GRADES = 10;

/** A score on a scale from red to green. */
function ScoreScale({ score, targetScore }: { score: number; targetScore: number }) {
  // The score may be below 0 or above the target.
  const grade = Math.min(Math.max(Math.trunc((score / targetScore) * GRADES), 1), GRADES);
  const { GRADE_GRADIENT_1, GRADE_GRADIENT_2, GRADE_GRADIENT_3 } = CurrentTheme.Theme;
  const [start, end] = LocalesHelper.isRTL() ? [1, 0] : [0, 1];
  return (
    <View style={styles.scale}>
      <LinearGradient
        colors={[GRADE_GRADIENT_1, GRADE_GRADIENT_2, GRADE_GRADIENT_3]}
        start={{ x: start, y: 0 }}
        end={{ x: end, y: 0 }}
        style={styles.bar}
      />
      <View style={{ width: `${((grade - 1) * 100) / GRADES}%` }} />
      <View style={[styles.score, { backgroundColor: GRADE_COLOR[grade] }]}>
        <AppText type={TextType.XSMEDIUM} style={styles.scoreText}>
          {String(score)}
        </AppText>
      </View>
    </View>
  );
}

interface ColumnProps {
  label: string;
  isCentred: boolean;
  children: ReactNode;
}

const Column = ({ label, isCentred, children }: ColumnProps) => (
  <View style={[styles.column, isCentred && styles.centred]}>
    <AppText type={TextType.XSNORMAL} style={[styles.label, isCentred && styles.centredText]}>
      {label}
    </AppText>
    {children}
  </View>
);

interface RubricElementViewProps {
  element: RubricElement;
  index: number;
  showYourScore: boolean;
}

/** One criterion by which an answer is graded. */
export function RubricElementView({ element, index, showYourScore }: RubricElementViewProps) {
  const { rubricDefinition, targetScore, weightage } = element;
  const score = Number(element.score);
  const { assignment } = CurrentLanguage.Language.activity;
  return (
    <View style={styles.element}>
      <AppText type={TextType.SSEMIBOLD} style={styles.label}>
        {fillTerms(assignment.rubricElement, { index: index + 1 })}
      </AppText>
      <AppText style={styles.definition}>{rubricDefinition}</AppText>
      <View style={styles.columns}>
        {showYourScore && score > 0 && (
          <Column label={assignment.yourScore} isCentred>
            <ScoreScale score={score} targetScore={targetScore} />
          </Column>
        )}
        <Column label={assignment.targetScore} isCentred={showYourScore}>
          <AppText type={TextType.SEMIBOLD}>{pointsText(targetScore)}</AppText>
        </Column>
        <Column label={assignment.weightage} isCentred={showYourScore}>
          <AppText type={TextType.SEMIBOLD}>{`${weightage ?? 0}%`}</AppText>
        </Column>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  element: { gap: 8, padding: 12, borderWidth: 1, borderRadius: 8, borderColor: Theme.BORDER },
  definition: { color: Theme.TEXTCOLOR },
  columns: { flexDirection: 'row', gap: 12 },
  column: { flex: 1, gap: 6 },
  centred: { alignItems: 'center' },
  centredText: { textAlign: 'center' },
  label: { color: Theme.TEXTCOLORTWO },
  scale: { flexDirection: 'row', alignSelf: 'stretch', height: 22 },
  bar: { position: 'absolute', top: 8, start: 0, end: 0, height: 6, borderRadius: 3 },
  score: {
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scoreText: { color: Theme.WHITE },
});
