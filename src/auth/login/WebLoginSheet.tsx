import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { deviceInfo } from '../../platform/device';
import { loadable } from '../../shell/loadable';
import { useLoaded } from '../../ui/pictures/useLoaded';
import { editionLoginOf } from '../editions/editionLogins';
import { SignOnSheet } from '../SignOnSheet';
import type { EditionLoginProps } from '../types';
import type { LoginScreen } from './loginScreen';
import { moreLogin } from './moreLogin';
import { isSignOnPage, obeySheet } from './sheetMessages';

// Loaded on demand, when the sheet opens.
const loadPage = async () => (await moreLogin()).WebPage;
const WebPage = loadable(loadPage);
const AppEmptyDataView = loadable(async () => (await moreLogin()).AppEmptyDataView);

const hasSheetButton = () =>
  AppHelper.allowOTPLogin() || editionLoginOf(AppSwitchDataHelper.getWhiteLabelAppConfig().ENV) !== undefined;

interface WebLoginSheetProps {
  screen: LoginScreen;
  url: string;
  callBackRef: EditionLoginProps['callBackRef'];
}

/** Shows a sign-on page over the login screen. Messages from the page sign the person in. */
export function WebLoginSheet({ screen, url, callBackRef }: WebLoginSheetProps) {
  const { somethingIsBroken } = CurrentLanguage.Language.common.emptyView;
  const isPlain = AppHelper.isPeitrend() || AppHelper.isTusos();
  const handleMessage = (text: string, sender = '') => {
    if (isSignOnPage(screen, sender)) obeySheet(screen, text, () => callBackRef.current?.redirect?.());
  };
  // Safari opens a window only during the press: the code that opens it has to be loaded by then.
  useLoaded(loadPage, deviceInfo.isBrowser && hasSheetButton());
  const close = () => screen.sheet.current?.close();
  return (
    <SignOnSheet
      ref={screen.sheet}
      onBack={close}
      // Some buttons open the sheet without naming a page: they mean the edition's own.
      onClosed={() => screen.set({ otpUrl: '' })}
    >
      {url === '' ? (
        <AppEmptyDataView isSVG icon={SvgAssets.pugVIEW} text={somethingIsBroken} />
      ) : (
        <WebPage
          url={url}
          isPrivate
          onMessage={handleMessage}
          // The company's login may lead to other hosts. `isSignOnPage` decides whose messages count.
          messageOrigins="*"
          onWindowClosed={close}
          injectedJavaScript={isPlain ? undefined : AppHelper.getInjectedJavascript()}
          errorText={somethingIsBroken}
          testID="web-login-page"
        />
      )}
    </SignOnSheet>
  );
}
