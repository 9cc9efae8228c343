import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton, ButtonTypes } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import type { FlashcardPageMetaData } from '../deck/FlashcardPageMetaData';
import { type FlashcardAlertType, FlashcardQuestion } from '../deck/FlashcardQuestion';

interface FlashcardQuizCompletionViewProps {
  isOpen: boolean;
  pageMetaData: FlashcardPageMetaData;
  alertType: FlashcardAlertType | 0;
  onReAttemptQuiz: () => void;
  onRejectReattemptQuiz: () => void;
  onClosed: () => void;
}

/** Shows the learner how the answer was, and offers another attempt if there is one left. */
export function FlashcardQuizCompletionView(props: FlashcardQuizCompletionViewProps) {
  const { alertType } = props;
  const info = props.pageMetaData.getAlertTypeInfo(alertType);
  const isOffer = alertType === FlashcardQuestion.ALERT_TYPES.REATTEMPT_QUIZ;
  const { yesText, noText } = CurrentLanguage.Language.common;
  return (
    <AppModalBox
      isOpen={props.isOpen}
      backdropColor={CurrentTheme.Theme.BLACK}
      // While another attempt is offered, only its yes and no buttons close the box.
      backdropPressToClose={!isOffer}
      swipeToClose={!isOffer}
      backButtonClose={!isOffer}
      onClosed={props.onClosed}
      style={styles.box}
    >
      {info && (
        <View style={styles.content}>
          <AppSVG source={info.source} width={260} height={210} />
          <AppText
            type={TextType.LSEMIBOLD}
            numberOfLines={2}
            accessibilityRole="alert"
            style={[styles.text, { color: info.color }]}
          >
            {info.text}
          </AppText>
          {isOffer && (
            <View style={styles.buttons}>
              <AppButton
                buttonNeutral
                title={yesText}
                type={ButtonTypes.SUCCESS}
                onPress={props.onReAttemptQuiz}
                containerStyle={styles.button}
              />
              <AppButton
                buttonNeutral
                title={noText}
                type={ButtonTypes.ALERT}
                onPress={props.onRejectReattemptQuiz}
                containerStyle={styles.button}
              />
            </View>
          )}
        </View>
      )}
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: { width: 300, height: 400, borderRadius: 12 },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 16 },
  text: { textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 16 },
  button: { width: 100 },
});
