import { useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { readCodesFromPicture } from '../../platform/camera';
import { pickers } from '../../platform/pickers';
import { isShortLink } from '../../shell/links/linkHosts';
import { resolveFirebaseUrl } from '../../shell/links/resolveLink';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { SVGView } from '../../ui/pictures/SVGView';
import { AppTab } from '../../ui/tabs/AppTab';
import { useIsMounted } from '../../ui/useIsMounted';
import { announceRefusal } from '../announceRefusal';
import { logSignInFailure } from '../logSignInFailure';
import { isUnanswered, unansweredText } from '../refusals';
import { installOrganization } from './installOrganization';
import { OrganizationUrlPromptView } from './OrganizationUrlPromptView';
import { QrScannerSheet } from './QrScannerSheet';

interface OrganizationTabViewProps {
  clearOrganizationData: () => void;
  navigation: Navigation;
  /** Called when somebody types an address or opens the scanner. */
  onBegin?: () => void;
}

const URL_TAB = 1;
/** How long the scanner sheet takes to close, in milliseconds. The picture picker opens after that. */
const SHEET_PAUSE = 500;

/**
 * The address behind a scanned link. If it cannot be found, only a short link fails; other texts are used as
 * they are.
 */
const resolve = (text: string) =>
  resolveFirebaseUrl(text).catch((error) => (isShortLink(text) ? Promise.reject(error) : text));

/** Asks for the organisation's QR code or address, and restarts the app with its sign-in page. */
export function OrganizationTabView(props: OrganizationTabViewProps) {
  const [selected, setSelected] = useState(0);
  const [isBusy, setBusy] = useState(false);
  const isProcessing = useRef(false);
  const isMounted = useIsMounted();
  const scanner = useRef<ModalBoxHandle>(null);
  const { common, loginView } = CurrentLanguage.Language;

  const showAlert = (failure?: unknown) => {
    isProcessing.current = false;
    if (!isMounted.current) return;
    setBusy(false);
    const { wrongQrCode } = CurrentLanguage.Language.loginView;
    const isAway = isUnanswered(failure);
    if (isAway) logSignInFailure(failure);
    AppAlert.show({ message: isAway ? unansweredText() : wrongQrCode });
  };

  const onBarCodeRead = async (text: string) => {
    if (isProcessing.current) return;
    isProcessing.current = true;
    scanner.current?.close();
    setBusy(true);
    try {
      await installOrganization(await resolve(text), () => isMounted.current);
    } catch (failure) {
      showAlert(failure);
    }
  };

  const detectQrCodeFromGallery = async (uri: string) => {
    const [code] = await readCodesFromPicture(uri).catch(() => []);
    if (code) await onBarCodeRead(code);
    else showAlert();
  };

  const openGallery = () => {
    scanner.current?.close();
    setTimeout(async () => {
      if (!isMounted.current) return;
      try {
        const picked = await pickers.openGallery({ mediaType: 'photo' });
        const picture = picked?.[0];
        if (picture?.type?.includes('image')) await detectQrCodeFromGallery(picture.uri);
      } catch {
        announceRefusal(common.alert.somethingWentWrong, showFailureBriefly);
      }
    }, SHEET_PAUSE);
  };

  const qrTab = (
    <View style={styles.tab}>
      <SVGView source={SvgAssets.barCodeIcon} width={100} height={100} />
      <AppButton
        buttonNeutral
        textType={TextType.MSEMIBOLD}
        title={loginView.scanQrCode}
        onPress={() => {
          props.onBegin?.();
          scanner.current?.open();
        }}
        showSpinner={isBusy}
        spinnerColor={CurrentTheme.Theme.WHITE}
        containerStyle={styles.button}
        touchableStyle={styles.wide}
        testID="scan-qr-code"
      />
      <AppText type={TextType.SNORMAL} style={styles.hint}>
        {loginView.qrScanInstruction}
      </AppText>
    </View>
  );
  const urlTab = (
    <View style={styles.tab}>
      <OrganizationUrlPromptView {...props} isReviewVersion={false} />
    </View>
  );

  return (
    <View style={styles.view}>
      <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.heading}>
        {selected === URL_TAB ? loginView.verifyOrganization : loginView.identifyOrganization}
      </AppText>
      <View style={styles.tabs}>
        <AppTab
          isBlockTab
          tabsAlignCenter
          onChange={setSelected}
          tabs={[
            { index: 0, text: loginView.withQrCode, toRender: qrTab, style: styles.firstChip },
            { index: URL_TAB, text: loginView.withOrgUrl, toRender: urlTab, style: styles.lastChip },
          ]}
        />
      </View>
      <QrScannerSheet ref={scanner} onCode={(text) => void onBarCodeRead(text)} onGallery={openGallery} />
    </View>
  );
}

const { Theme } = CurrentTheme;
const chip = {
  minHeight: 40,
  justifyContent: 'center',
  paddingHorizontal: 6,
  backgroundColor: Theme.GREY11,
} as const;

const styles = AppStyleSheet.create({
  view: { width: '100%', maxWidth: 400, alignSelf: 'center', padding: 20, gap: 12 },
  heading: { textAlign: 'center', color: Theme.TEXTCOLOR },
  tabs: { minHeight: 330 },
  firstChip: { ...chip, width: '40%', borderTopStartRadius: 10, borderBottomStartRadius: 10 },
  lastChip: { ...chip, width: '52%', borderTopEndRadius: 10, borderBottomEndRadius: 10 },
  tab: { alignItems: 'center', gap: 20, paddingTop: 20 },
  wide: { width: '100%' },
  button: { height: 42, borderRadius: 10 },
  hint: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
});
