import type { Ref } from 'react';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { GifAssets } from '../../ui/pictures/GifAssets';
import { AssessmentSheet } from './AssessmentSheet';

interface AssessmentSuccessPopupProps {
  ref?: Ref<ModalBoxHandle>;
  info: string;
  text: string;
  buttonTitle: string;
  /** The sheet stays open: the caller has to close it. */
  onPress: () => void;
  /** Called once the sheet has closed. Only then can another screen or sheet open. */
  onClosed?: () => void;
}

/** Says that an assessment has been handed in. Only its button closes it. */
export const AssessmentSuccessPopup = (props: AssessmentSuccessPopupProps) => (
  <AssessmentSheet
    ref={props.ref}
    backButtonClose={false}
    backdropPressToClose={false}
    onClosed={props.onClosed}
    style={styles.sheet}
  >
    <AnimationPlayer
      source={GifAssets.AssessmentSubmitSuccess}
      autoPlay
      loop
      duration={2400}
      style={styles.animation}
    />
    <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.info}>
      {props.info}
    </AppText>
    <AppText style={styles.text}>{props.text}</AppText>
    <AppButton
      buttonNeutral
      title={props.buttonTitle}
      onPress={() => props.onPress()}
      touchableStyle={styles.buttonArea}
      containerStyle={styles.button}
    />
  </AssessmentSheet>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { alignItems: 'center', gap: 10 },
  animation: { width: 210, height: 110 },
  info: { textAlign: 'center', color: Theme.TEXTCOLOR },
  text: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  buttonArea: { alignSelf: 'stretch', marginTop: 8, borderRadius: 8 },
  button: { borderRadius: 8, elevation: 0, shadowOpacity: 0 },
});
