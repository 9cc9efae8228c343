import type { Ref } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { AppCheckBox } from '../../../ui/CheckBox';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';

interface PostConfirmationProps {
  ref: Ref<ModalBoxHandle>;
  isCreatingBuzz: boolean;
  canSendEmailNotification: boolean;
  onToggleEmail: () => void;
  onCancel: () => void;
  onProceed: () => void;
}

/** Asks for confirmation before a post is published and its readers are notified. */
export function PostConfirmation(props: PostConfirmationProps) {
  const { isCreatingBuzz, canSendEmailNotification } = props;
  const { buzz, common } = CurrentLanguage.Language;
  const { BLACK, NEUTRALCOLOR, PRIMARYCOLOR } = CurrentTheme.Theme;
  return (
    <AppModalBox
      ref={props.ref}
      backButtonClose={!isCreatingBuzz}
      backdropColor={BLACK}
      backdropOpacity={0.5}
      style={styles.box}
    >
      <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.text}>
        {buzz.postBuzzConfirmationTitle}
      </AppText>
      <AppText style={styles.text}>{buzz.recipientsWillBeNotiifed}</AppText>
      {ApplicationSettingsHelper.getBuzzEmailConfiguration?.learner && (
        <AppCheckBox
          isChecked={canSendEmailNotification}
          onPress={props.onToggleEmail}
          disabled={isCreatingBuzz}
          showAnimation={false}
          checkBoxColor={canSendEmailNotification ? PRIMARYCOLOR : NEUTRALCOLOR}
          rightText={buzz.sendPostAsEmail}
          numberOfLines
          testID="post-email"
        />
      )}
      <View style={boxButtonRow}>
        <BoxButton
          look="outlined"
          title={common.cancelText}
          disabled={isCreatingBuzz}
          onPress={props.onCancel}
          testID="post-cancel"
        />
        <BoxButton
          title={common.proceedText}
          disabled={isCreatingBuzz}
          showSpinner={isCreatingBuzz}
          onPress={props.onProceed}
          testID="post-proceed"
        />
      </View>
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: { width: '88%', maxWidth: 440, gap: 16, padding: 20 },
  text: { color: CurrentTheme.Theme.TEXTCOLOR },
});
