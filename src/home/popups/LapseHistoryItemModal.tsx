import type { Ref } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { textScale } from '../../ui/textScale';

interface LapseHistoryItemModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  onClose: () => void;
  /** What went wrong with a delivery, and what to do instead. */
  data: { title: string; description: string };
  navigation: Navigation;
}

/** Shows a delivery associate a new lapse and leads to all of them. */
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
      <View style={styles.foot}>
        <BoxButton
          look="outlined"
          title={CurrentLanguage.Language.peopleEvaluation.history}
          onPress={showHistory}
          testID="lapse-history"
        />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, minHeight: 250, maxHeight: '90%', padding: 20, gap: 12 },
  title: { color: Theme.BLACK },
  text: { flexGrow: 1, color: Theme.TEXTCOLOR },
  foot: { flexDirection: 'row', alignSelf: 'flex-end', width: 120 * textScale(), maxWidth: '100%' },
});
