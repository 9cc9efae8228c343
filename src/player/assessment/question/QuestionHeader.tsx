import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import type { SnapSheetHandle } from '../../../ui/dialogs/SnapSheet';
import { AppImage } from '../../../ui/pictures/AppImage';
import { TouchableRipple } from '../../quiz2/controls/TouchableRipple';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { QuizQuestionsBottomSheet } from './QuizQuestionsBottomSheet';

/** The skill, and how many questions were asked so far. */
export function QuestionHeader() {
  const { skillData, questionsList, currentQuestion } = useAssessmentStore().state;
  const bottomSheetModalRef = useRef<SnapSheetHandle>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <View style={styles.row}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={[styles.text, styles.title]}>
        {skillData.skillName ?? ''}
      </AppText>
      <TouchableRipple
        uniqueKey="asked-questions"
        onPress={() => {
          setOpen(true);
          bottomSheetModalRef.current?.present();
        }}
        aria-expanded={isOpen}
        containerStyle={styles.pill}
        touchableStyle={styles.area}
      >
        <AppText type={TextType.SNORMAL} style={styles.text}>
          {CurrentLanguage.Language.quizRevamp.question}
        </AppText>
        <AppText type={TextType.SNORMAL} style={[styles.text, styles.count]}>
          {questionsList.length}
        </AppText>
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.downArrowSVG} size={18} tintColor="#4E5C77" />
      </TouchableRipple>
      <QuizQuestionsBottomSheet
        bottomSheetModalRef={bottomSheetModalRef}
        onClose={() => setOpen(false)}
        questionsList={questionsList}
        currentQuestion={currentQuestion}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginHorizontal: 16, marginVertical: 12 },
  text: { color: '#4E5C77' },
  title: { flex: 1 },
  pill: { borderRadius: 21, backgroundColor: CurrentTheme.Theme.WHITE },
  area: { paddingHorizontal: 16 },
  count: { marginHorizontal: 8 },
});
