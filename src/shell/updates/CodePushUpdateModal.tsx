import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showSnackbar } from '../../core/notices';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles, SNACKBAR_DURATION } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontStyles } from '../../core/theme/fonts';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { updates } from '../../platform/updates';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { SVGView } from '../../ui/pictures/SVGView';
import { progressProps } from '../../ui/progressProps';
import { useIsMounted } from '../../ui/useIsMounted';
import { askBeforeRestart } from '../../ui/useLeaveConfirmation';
import { isUpdatePutOff } from './isUpdatePutOff';

interface CodePushUpdateModalProps {
  showUpdateModal?: boolean;
  isMandatory?: boolean;
  /** The home's pop-ups wait until this modal closes. */
  enableHomeViewModals?: boolean;
  onCloseModal?: () => void;
}

/** The downloaded share in steps of a tenth, so that text and progress bar move calmly. */
export const downloadedShare = (received: number, total: number) =>
  total > 0 ? Math.round((received / total) * 10) / 10 : 0;

/** Offers a new release of the app's code and installs it. The caller has already found the release. */
export function CodePushUpdateModal({
  showUpdateModal = false,
  isMandatory = false,
  enableHomeViewModals = false,
  onCloseModal,
}: CodePushUpdateModalProps) {
  const [isVisible, setVisible] = useState(showUpdateModal);
  const [showProgress, setShowProgress] = useState(false);
  const [progress, setProgress] = useState(0);
  useEffect(() => setVisible(showUpdateModal), [showUpdateModal]);
  const box = useRef<ModalBoxHandle>(null);
  const isMounted = useIsMounted();
  // The home's pop-ups wait only for boxes that are opened by their handle.
  useEffect(() => {
    if (isVisible) box.current?.open();
  }, [isVisible]);

  const close = () => {
    setVisible(false);
    onCloseModal?.();
    if (!enableHomeViewModals) return;
    AppHelper.setCodePushAvailability(false);
    AppEvents.fire('homeviewmodals:enable');
  };

  const putOff = () => {
    isUpdatePutOff.set(true);
    close();
  };

  const update = async () => {
    setVisible(true);
    setProgress(0);
    setShowProgress(true);
    const wasMounted = isMounted.current;
    let isClosed = false;
    let isReplaced = false;
    const finish = () => {
      if (isClosed) return;
      isClosed = true;
      isReplaced = wasMounted && !isMounted.current;
      close();
    };
    try {
      await updates.download((received, total) => {
        const share = downloadedShare(received, total);
        setProgress(share);
        if (share >= 1) finish();
      });
      finish();
      // A link has replaced the home, and this box with it. A restart would close what the link has opened: the new
      // home offers the release again.
      if (isReplaced) return;
      // Installing restarts the app. Whoever prefers to stay in a form gets the release with the next start.
      await new Promise<void>((goOn) => askBeforeRestart(goOn));
      await updates.apply();
    } catch (error) {
      LogHelper.logError({ error, componentName: 'CodePushUpdateModal' });
      setVisible(false);
      setShowProgress(false);
      const { common } = CurrentLanguage.Language;
      showSnackbar({
        text: common.downloadFailed,
        duration: SNACKBAR_DURATION,
        backgroundColor: CurrentTheme.Theme.ALERT,
        action: { text: common.retryText, onPress: update },
      });
    }
  };

  const isTuvessa = AppHelper.isTuvessa();
  const { codePush } = CurrentLanguage.Language;
  const offer = isTuvessa
    ? codePush.newUpdateAvailable || 'New Update Available'
    : codePush.updateAvailable || 'Update Available';
  const percentage = Math.round(progress * 100);

  const picture = (
    <SVGView source={SvgAssets.updateVIEW} width={isTuvessa ? 137 : 131} height={isTuvessa ? 0 : 126} />
  );
  const words = (
    <>
      <AppText
        type={TextType.LBOLD}
        numberOfLines={1}
        accessibilityRole="header"
        style={isTuvessa && styles.tuvessaHeader}
      >
        {showProgress ? codePush.updating || 'Updating' : offer}
      </AppText>
      <AppText style={[styles.description, isTuvessa && { color: CurrentTheme.Theme.DISABLED_TEXT }]}>
        {isTuvessa ? codePush.tuvessaUpdateAvailableMessage : codePush.updateAvailableMessage}
      </AppText>
    </>
  );

  return (
    <AppModalBox
      ref={box}
      isOpen={isVisible}
      swipeToClose={false}
      backdropPressToClose={false}
      backdropColor={CurrentTheme.Theme.OVERLAY_BACKGROUND_COLOR}
      backdropOpacity={1}
      style={[styles.card, isTuvessa && styles.tuvessaCard]}
    >
      {isTuvessa && picture}
      {words}
      {!isTuvessa && picture}
      {showProgress ? (
        <View style={styles.progress} accessibilityLiveRegion="polite">
          <AppText type={TextType.SEMIBOLD} style={{ color: CurrentTheme.Theme.PRIMARYCOLOR }}>
            {fillTerms(codePush.progressPercentage, {
              percentage: `${percentage}%`,
            })}
          </AppText>
          <View style={styles.track} {...progressProps(percentage / 100)}>
            <LinearGradient
              colors={
                CurrentTheme.Theme.APP_GRADIENT ?? [
                  CurrentTheme.Theme.PRIMARYCOLOR,
                  CurrentTheme.Theme.PRIMARYCOLOR,
                ]
              }
              start={{ x: 0, y: 0 }}
              end={{ x: 1, y: 0 }}
              style={[styles.fill, { width: `${percentage}%` }]}
            />
          </View>
        </View>
      ) : (
        <View style={styles.buttons}>
          {!isMandatory && (
            <AppButton
              buttonNeutral
              title={codePush.later}
              onPress={putOff}
              containerStyle={[CommonStyles.hideShadow, styles.later]}
              textStyle={{ color: CurrentTheme.Theme.TEXTCOLORFOUR }}
            />
          )}
          <AppButton
            buttonNeutral
            title={isTuvessa ? codePush.refreshNow : codePush.updateNow}
            onPress={update}
            touchableStyle={isMandatory && styles.wide}
            containerStyle={[CommonStyles.hideShadow, isTuvessa && styles.tuvessaUpdate]}
          />
        </View>
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { alignItems: 'center', gap: 16, width: '80%', maxWidth: 440, padding: 24, borderRadius: 12 },
  tuvessaCard: { width: 332, height: 490 },
  tuvessaHeader: { color: '#1B1B1B', fontWeight: '700' },
  description: { textAlign: 'center', fontStyle: FontStyles.ITALIC },
  buttons: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    justifyContent: 'center',
    flexWrap: 'wrap',
    gap: 12,
  },
  later: { backgroundColor: Theme.GREY2 },
  wide: { minWidth: '80%' },
  tuvessaUpdate: { backgroundColor: '#4285F6', borderRadius: 21 },
  progress: { alignSelf: 'stretch', alignItems: 'center', gap: 8 },
  track: {
    width: '70%',
    maxWidth: 400,
    height: 10,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: Theme.BORDER2,
  },
  fill: { height: '100%', borderRadius: 5 },
});
