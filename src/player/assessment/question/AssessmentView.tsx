import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { takeLostFocus } from '../../../ui/dialogs/returnFocus';
import { Touchable } from '../../../ui/Touchable';
import { useRestartConfirmation } from '../../../ui/useLeaveConfirmation';
import { usePageWidth } from '../../../ui/usePageWidth';
import { SnapCarousel } from '../../carousel/SnapCarousel';
import { AssessmentFailure } from '../AssessmentFailure';
import { AssessmentSpinner } from '../AssessmentSpinner';
import { useAssessment } from '../flow/useAssessment';
import type { CompleteSkillAssessment } from '../records';
import { RocketClimb } from '../rocket/RocketClimb';
import type { ViewTypes } from '../state/assessmentState';
import { QuestionsView } from './QuestionsView';

interface AssessmentViewProps {
  setView: (view: ViewTypes) => void;
  completeSkillAssessment: CompleteSkillAssessment;
}

const PAGES = ['rocket', 'question'];
const ROCKET = 0;
const QUESTION = 1;
const PAGE_SHARE = 0.88;

/** The rocket and the question, side by side. */
export function AssessmentView({ setView, completeSkillAssessment }: AssessmentViewProps) {
  const [page, setPage] = useState(ROCKET);
  const width = usePageWidth();
  const pageWidth = Math.round(width * PAGE_SHARE);
  const gap = width - pageWidth;
  const isRocketInSight = page === ROCKET;
  const flow = useAssessment({ moveToPrev: () => setPage(ROCKET), setView, completeSkillAssessment });

  // Once an answer was lost, the assessment can only be left.
  useRestartConfirmation(!flow.isLoading && !flow.isAnswerLost);
  const continueArea = useRef(null);
  // The keyboard's focus was on the question's button, which is out of reach now.
  useEffect(() => {
    if (isRocketInSight) takeLostFocus(continueArea.current);
  }, [isRocketInSight]);

  if (flow.isLoading || flow.failedEnd?.isRetrying) return <AssessmentSpinner />;
  if (flow.failedEnd) return <AssessmentFailure retry={flow.retryEnd} />;
  if (flow.isAnswerLost) {
    const { answerLost, goBackNow } = CurrentLanguage.Language.mySkills.adaptiveAssessment;
    return <AssessmentFailure text={answerLost} buttonTitle={goBackNow} leave={flow.onGoBack} />;
  }
  const rocketPage = { width: isRocketInSight ? width : width - gap / 3, marginStart: -gap / 2 };
  return (
    <View style={styles.screen}>
      <SnapCarousel
        index={page}
        keys={PAGES}
        pageWidth={pageWidth}
        onSnapToItem={setPage}
        renderPage={(index) =>
          index === ROCKET ? (
            <View style={[styles.rocket, rocketPage]}>
              <RocketClimb
                moveToNext={() => setPage(QUESTION)}
                onEndAssessment={flow.onEndAssessment}
                isInActive={!isRocketInSight}
              />
              {isRocketInSight && !flow.isOver && (
                // Also covers what can be seen of the question, which lets presses through.
                <Touchable
                  ref={continueArea}
                  noFeedback
                  onPress={() => setPage(QUESTION)}
                  accessibilityLabel={CurrentLanguage.Language.common.continueText}
                  style={StyleSheet.absoluteFill}
                  testID="assessment-continue"
                />
              )}
            </View>
          ) : (
            <QuestionsView flow={flow} />
          )
        }
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: '#E0EEFE' },
  rocket: { flex: 1, backgroundColor: '#354c80', borderTopEndRadius: 30, borderBottomEndRadius: 30 },
});
