import type { RefObject } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { AppImage } from '../../../ui/pictures/AppImage';

interface QuizTerminatedViewProps {
  modalRef: RefObject<ModalBoxHandle | null>;
  onClose: () => void;
}

/** Says that a proctored quiz has ended because the learner was away. Only its button closes it. */
export function QuizTerminatedView({ modalRef, onClose }: QuizTerminatedViewProps) {
  const { activity, common } = CurrentLanguage.Language;
  return (
    <AppModalBox ref={modalRef} backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.exclamationMarkSVG}
        size={100}
        tintColor={CurrentTheme.Theme.ALERT}
      />
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.text}>
        {activity.quiz.terminateTitle}
      </AppText>
      <AppText type={TextType.SNORMAL} style={styles.text}>
        {activity.quiz.terminateDescription}
      </AppText>
      <View style={styles.buttons}>
        <BoxButton title={common.closeText} onPress={onClose} testID="quiz-terminated-close" />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: 300,
    minHeight: 300,
    alignItems: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 10,
    backgroundColor: Theme.WHITE,
  },
  text: { textAlign: 'center', color: Theme.TEXTCOLORFOUR },
  buttons: { ...boxButtonRow, alignSelf: 'stretch' },
});
