import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { ScreenProps } from '../../../shell/registry';
import type { Routes } from '../../../shell/routes';
import { AppText, TextType } from '../../../ui/AppText';
import { readingColumn } from '../../../ui/columns';
import { scrollsToTop } from '../../../ui/lists/scrollsToTop';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useBarRoom } from '../../../ui/useBarRoom';
import { useInsets } from '../../../ui/useInsets';
import { useLater } from '../../../ui/useLater';
import { useSidePadding } from '../../../ui/useSidePadding';
import { HEADER_HEIGHT } from '../../frame/ActivityHeader';
import { gradeText } from '../../frame/points';
import type { Evaluation } from '../AssignmentQuestionResponse';
import { EvaluationCard } from './EvaluationCard';
import { RubricGradingModal } from './RubricGradingModal';

const BOX_DELAY = 300;
const PADDING = 20;

/** The evaluators' grades, comments and files for one answer, and the scores behind the grades. */
export function AssignmentFeedbackView({ navigation, route }: ScreenProps<'ASSIGNMENT_FEEDBACK_VIEW'>) {
  const params: Partial<Routes['ASSIGNMENT_FEEDBACK_VIEW']> = route.params ?? {};
  const { gradeReceived = {}, maxPoint, questionId = 0, feedbackAttachments = [], allowGrading } = params;
  const { averageGrade, additionalEvaluations = [], ...main } = gradeReceived;
  const evaluations: Partial<Evaluation>[] = [
    ...(main.gradedByUserId ? [main] : []),
    ...additionalEvaluations,
  ];
  const { top } = useInsets();
  const sidePadding = useSidePadding();
  const [scored, setScored] = useState(-1);
  const later = useLater();
  const showScores = (index: number) => {
    later(() => setScored(index), BOX_DELAY);
  };

  const { assignment } = CurrentLanguage.Language.activity;
  const { METRICS_REPORT_GRADIENT_COLOR_1, METRICS_REPORT_GRADIENT_COLOR_2, WHITE } = CurrentTheme.Theme;
  return (
    <View style={styles.screen}>
      <LinearGradient
        colors={[METRICS_REPORT_GRADIENT_COLOR_1, METRICS_REPORT_GRADIENT_COLOR_2]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={[{ height: top + HEADER_HEIGHT, paddingTop: top }, sidePadding]}
      >
        <AppImage
          fontIcon
          directionSense
          source={ImageAssets.backSVG}
          size={24}
          tintColor={WHITE}
          onPress={() => navigation.goBack()}
          containerStyle={styles.back}
          testID="assignment-feedback-back"
        />
      </LinearGradient>
      <FlatList
        data={evaluations}
        keyExtractor={(_, index) => String(index)}
        initialNumToRender={4}
        scrollsToTop={scrollsToTop()}
        contentContainerStyle={[styles.list, { paddingBottom: PADDING + useBarRoom() }]}
        ListHeaderComponent={
          allowGrading && additionalEvaluations.length > 0 ? (
            <View style={styles.average}>
              <AppText>{assignment.averageScore}</AppText>
              <AppText type={TextType.BOLD}>{gradeText(averageGrade, maxPoint)}</AppText>
            </View>
          ) : undefined
        }
        renderItem={({ item, index }) => (
          <EvaluationCard
            evaluation={item}
            number={index + 1}
            maxPoint={maxPoint}
            attachments={feedbackAttachments.filter(
              ({ uploadedBy }) => String(uploadedBy) === String(item.gradedByUserId),
            )}
            navigation={navigation}
            onShowScores={allowGrading ? () => showScores(index) : undefined}
          />
        )}
      />
      {scored >= 0 && (
        <RubricGradingModal
          isOpen
          questionId={questionId}
          showYourScore
          title={fillTerms(assignment.rubricFeedbackEvaluationHeading, { index: scored + 1 })}
          usersRubricGrades={evaluations[scored].usersRubricGrades}
          onClose={() => setScored(-1)}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  back: { width: 44, height: HEADER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  list: { ...readingColumn, gap: 16, padding: PADDING },
  average: {
    flexDirection: 'row',
    gap: 6,
    padding: 16,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    backgroundColor: Theme.WHITE,
  },
});
