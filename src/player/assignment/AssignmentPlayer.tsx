import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import { AppTab } from '../../ui/tabs/AppTab';
import { useInsets } from '../../ui/useInsets';
import { ActivityFooter } from '../frame/ActivityFooter';
import { ActivityHeader, HEADER_HEIGHT } from '../frame/ActivityHeader';
import { AssignmentParticipantView } from './AssignmentParticipantView';
import { ScoreCard } from './ScoreCard';
import { type AssignmentProps, useAssignment } from './useAssignment';

/** The height that the player's footer takes below a question's card. */
const FOOTER_ROOM = 66;

/** An assignment that is loaded: its questions, and the score once there is one. */
export function AssignmentPlayer(props: AssignmentProps) {
  const { leaving, canAccessNextActivityWithRespectToRigidFlow: isOrdered } = props;
  const work = useAssignment(props);
  const { assignment, isCompleted } = work;
  const { top, bottom } = useInsets();
  const [question, setQuestion] = useState(0);
  const isLast = question === assignment.assignmentQuestions.length - 1;
  // An assignment that has to be passed keeps the next activity locked until it has been evaluated, unless it
  // is optional.
  const isLocking =
    assignment.getIsPassNeeded() && props.isToComplete && props.route.params?.activity?.isMandatory !== false;
  const leadsOn = isCompleted && !isLocking;
  const isFooterShown = isLast && (isOrdered ? isCompleted : props.canShowFooterNavigation);
  // The tapped notification may say that the assignment has been evaluated.
  useOnNotification('REVAMP_ACTIVITY_VIEW', () => work.isNotSubmitted || props.reload());
  const isGraded = assignment.isGradingAllowed() && assignment.checkIfGraded();

  const footerRoom = isFooterShown ? FOOTER_ROOM : 0;

  const questions = (
    <AssignmentParticipantView
      work={work}
      navigation={props.navigation}
      onIndexChanged={setQuestion}
      footerOffset={footerRoom}
    />
  );
  const { activity, adaptiveJourney } = CurrentLanguage.Language;
  return (
    <View style={[styles.player, { paddingTop: top + HEADER_HEIGHT }]}>
      <ActivityHeader
        activityName={isGraded ? activity.quiz.resultHeading : props.activityName}
        show
        onBack={() => leaving.leave(props.onBack)}
      />
      {isGraded ? (
        <AppTab
          tabs={[
            {
              index: 0,
              text: adaptiveJourney.scorecard,
              toRender: (
                <ScoreCard
                  assignment={assignment}
                  activityId={props.variantActivityId}
                  roomBelow={bottom + footerRoom}
                  onReattempt={props.reload}
                />
              ),
            },
            { index: 1, text: activity.quiz.totalNoOfQuestions, toRender: questions },
          ]}
        />
      ) : (
        questions
      )}
      <ActivityFooter
        show={isFooterShown}
        onNext={() => leaving.leave(props.onNext)}
        currentActivityIndex={props.currentActivityIndex}
        totalNoOfActivities={props.totalNoOfActivities}
        isGoBackToListing={isOrdered ? !leadsOn : props.isNextActivityMandatory}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  player: { flex: 1, overflow: 'hidden', backgroundColor: CurrentTheme.Theme.WHITE },
});
