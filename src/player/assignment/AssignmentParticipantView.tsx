import { type ComponentRef, useRef, useState } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { deviceInfo } from '../../platform/device';
import { PIIDataProtectionInfo } from '../../ui/dialogs/PIIDataProtectionInfo';
import { VerticalCarousel, type VerticalCarouselHandle } from '../carousel/VerticalCarousel';
import { areAttachmentsAllowed, isAnswered } from './isAnswered';
import { AssignmentQuestionItem } from './question/AssignmentQuestionItem';
import type { AssignmentWork } from './useAssignment';

interface AssignmentParticipantViewProps {
  work: AssignmentWork;
  navigation: Navigation;
  /** Called when another question comes into view. */
  onIndexChanged: (index: number) => void;
  /** The height that the player's footer covers. */
  footerOffset: number;
}

/** The questions of an assignment, each on a card. */
export function AssignmentParticipantView(props: AssignmentParticipantViewProps) {
  const { work, navigation } = props;
  const questions = work.assignment.assignmentQuestions;
  const [questionIndex, setQuestionIndex] = useState(0);
  const carousel = useRef<VerticalCarouselHandle>(null);
  const nextCard = useRef<ComponentRef<typeof View>>(null);
  const isAllResponseAdded = questions.every((_, index) => isAnswered(work, index));

  return (
    <View style={styles.view}>
      {areAttachmentsAllowed(work) && <PIIDataProtectionInfo containerStyle={styles.notice} />}
      <VerticalCarousel
        ref={carousel}
        headerOffset={0}
        footerOffset={props.footerOffset}
        scrollEnabled={questions.length > 1}
        onCardChanged={(index) => {
          setQuestionIndex(index);
          props.onIndexChanged(index);
        }}
      >
        {questions.map(({ questionId }, index) => (
          <AssignmentQuestionItem
            key={questionId}
            cardRef={index === questionIndex + 1 ? nextCard : undefined}
            work={work}
            index={index}
            isCurrent={index === questionIndex}
            isAllResponseAdded={isAllResponseAdded}
            navigation={navigation}
            onNavigateToNextQuestion={() => {
              carousel.current?.scrollBy(index + 1);
              // Otherwise the keyboard's focus would stay on this card's button, out of sight.
              if (deviceInfo.isBrowser)
                (nextCard.current as HTMLElement | null)?.focus({ preventScroll: true });
            }}
          />
        ))}
      </VerticalCarousel>
    </View>
  );
}

const styles = AppStyleSheet.create({
  view: { flex: 1 },
  notice: { margin: 10 },
});
