import type { Ref } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';

interface LapseHistoryItemModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  onClose: () => void;
  /** What went wrong with a delivery, and what to do instead. */
  data: { title: string; description: string };
  navigation: any;
}

/** Tells a delivery associate about a new lapse and leads to all of them. */
export function LapseHistoryItemModal({
  forwardedRef,
  onClose,
  data,
  navigation,
}: LapseHistoryItemModalProps) {
  const showHistory = () => {
    onClose();
    navigateToScreen(navigation, RouteNames.LAPSE_HISTORY);
  };
  return (
    <AppModalBox ref={forwardedRef} backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
        {CurrentLanguage.Language.common.alert.defectAlertText}
      </AppText>
      <AppText type={TextType.BOLD} numberOfLines={6} style={styles.text}>
        {`${data.title}: `}
        <AppText>{data.description}</AppText>
      </AppText>
      <AppButton
        buttonNeutral
        title="History"
        onPress={showHistory}
        textStyle={styles.label}
        touchableStyle={styles.place}
        containerStyle={[CommonStyles.hideShadow, styles.button]}
        testID="lapse-history"
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, minHeight: 250, maxHeight: '90%', padding: 20, gap: 12 },
  title: { color: Theme.BLACK },
  text: { flexGrow: 1, color: Theme.TEXTCOLOR },
  place: { alignSelf: 'flex-end' },
  button: { minWidth: 110, borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  label: { color: Theme.PRIMARYCOLOR },
});
