import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { useAppEvent } from '../../../core/events/useAppEvent';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecords } from '../../../core/lib/readValues';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppImage } from '../../../ui/pictures/AppImage';
import { AssignmentAPIHelper } from '../../AssignmentAPIHelper';
import type { RubricGrade } from '../AssignmentQuestionResponse';
import { mergeRubrics } from './mergeRubrics';
import { RubricElementView } from './RubricElementView';

interface RubricGradingModalProps {
  isOpen: boolean;
  onClose: () => void;
  questionId: number;
  showYourScore: boolean;
  title: string;
  /** The learner's scores from one evaluation. */
  usersRubricGrades?: RubricGrade[];
}

/** The criteria by which an answer is graded, on request with the learner's scores. */
export function RubricGradingModal(props: RubricGradingModalProps) {
  const { questionId, showYourScore } = props;
  // Each opening has its own key, so that the criteria are loaded again.
  const [openedAt] = useState(() => Date.now());
  const load = useLoad({
    key: ['assignmentRubrics', questionId, openedAt],
    load: () => AssignmentAPIHelper.getAssignmentQuestionRubrics(questionId),
  });
  const elements = load.data ?? [];
  useAppEvent('screen:makeRoom', props.onClose);
  return (
    <AppModalBox
      isOpen={props.isOpen}
      position="center"
      animationDuration={250}
      backdropOpacity={0.7}
      swipeToClose={false}
      backdropPressToClose={false}
      style={styles.box}
    >
      <View style={styles.heading}>
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
          {props.title}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={14}
          tintColor={CurrentTheme.Theme.BLACK}
          accessibilityLabel={CurrentLanguage.Language.common.closeText}
          onPress={props.onClose}
          containerStyle={styles.close}
          testID="rubrics-close"
        />
      </View>
      <View style={styles.body}>
        <DataFetchAndDisplayPattern
          {...load}
          refresh={undefined}
          showData={() => (
            <FlatList
              data={showYourScore ? mergeRubrics(elements, readRecords(props.usersRubricGrades)) : elements}
              keyExtractor={({ rubricId }) => String(rubricId)}
              initialNumToRender={4}
              contentContainerStyle={styles.list}
              renderItem={({ item, index }) => (
                <RubricElementView element={item} index={index} showYourScore={showYourScore} />
              )}
            />
          )}
        />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', height: '85%', maxWidth: 600, borderRadius: 4, backgroundColor: Theme.WHITE },
  heading: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  title: { flex: 1, paddingStart: 44, textAlign: 'center', color: Theme.BLACK },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  body: { flex: 1 },
  list: { gap: 12, padding: 12 },
});
