import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../ui/dialogs/BoxButton';
import { ModalLayer } from '../../ui/dialogs/ModalLayer';
import { OverlayHost } from '../../ui/dialogs/OverlayHost';
import { HtmlView } from '../../ui/HtmlView';
import { afterInteractions, useBoxHold } from '../../ui/interactions';
import { AppImage } from '../../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';

/** Returns (or resolves to) false when the answer could not be carried out: then the pop-up stays open. */
type Answer = () => unknown;

interface ESignatureConsentModalProps {
  forwardedRef?: Ref<ModalBoxHandle>;
  /** `message` is HTML. */
  data?: { actionName: string; message?: string } | null;
  onAccept?: Answer;
  /** Also called when the back button is pressed. */
  onReject?: Answer;
}

/**
 * Asks the user to accept the organisation's terms before using the app. Opens as soon as `data` has a text.
 */
export function ESignatureConsentModal(props: ESignatureConsentModalProps) {
  const { forwardedRef, data, onAccept, onReject } = props;
  const [isVisible, setVisible] = useState(false);
  const [isAnswering, setAnswering] = useState(false);
  const hold = useBoxHold();
  useImperativeHandle(
    forwardedRef,
    () => ({ open: () => setVisible(true), close: () => setVisible(false) }),
    [],
  );
  useEffect(() => {
    if (data?.message) return afterInteractions(() => setVisible(true));
  }, [data]);
  useEffect(() => {
    if (isVisible) hold.begin();
  }, [isVisible, hold]);

  if (!data) return null;
  const answer = async (tell?: Answer) => {
    if (isAnswering) return;
    setAnswering(true);
    // After an answer, further presses are ignored until the pop-up has faded out.
    if ((await tell?.()) === false) setAnswering(false);
    else setVisible(false);
  };
  const { BACKGROUNDCOLOR } = CurrentTheme.Theme;
  const { termsAndConditions } = CurrentLanguage.Language;
  return (
    <ModalLayer
      isVisible={isVisible}
      backdropColor={BACKGROUNDCOLOR}
      backdropOpacity={1}
      onBackPress={() => void answer(onReject)}
      onHidden={() => {
        setAnswering(false);
        hold.end();
      }}
      onCovered={hold.cover}
      label={data.actionName}
      overlay={<OverlayHost />}
      testID="consent"
      style={styles.card}
    >
      {PlatformHelper.isiOS() && <StatusBarConfiguration barStyle={BarStyle.DARK} />}
      <View style={styles.heading}>
        <AppImage renderOnlyIcon source={ImageAssets.securityIcon} pictureStyles={styles.icon} />
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {data.actionName}
        </AppText>
      </View>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.message}>
        <HtmlView html={data.message ?? ''} textStyle={styles.text} />
      </ScrollView>
      <View style={styles.buttons}>
        <BoxButton
          look="outlined"
          title={termsAndConditions.declineAndLogout}
          disabled={isAnswering}
          onPress={() => void answer(onReject)}
          testID="consent-decline"
        />
        <BoxButton
          title={termsAndConditions.acceptAndContinue}
          disabled={isAnswering}
          onPress={() => void answer(onAccept)}
          testID="consent-accept"
        />
      </View>
    </ModalLayer>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    width: '90%',
    maxWidth: 560,
    maxHeight: '90%',
    padding: 20,
    gap: 16,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
  },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: 30, height: 30 },
  title: { flex: 1, color: Theme.BLACK },
  scroll: { flexGrow: 0, flexShrink: 1, borderWidth: 1, borderRadius: 8, borderColor: Theme.BORDER2 },
  message: { padding: 12 },
  text: { color: Theme.BLACK },
  buttons: boxButtonRow,
});
