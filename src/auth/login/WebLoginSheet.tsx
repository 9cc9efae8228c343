import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { loadable } from '../../shell/loadable';
import { SignOnSheet } from '../SignOnSheet';
import type { EditionLoginProps } from '../types';
import type { LoginScreen } from './loginScreen';
import { moreLogin } from './moreLogin';
import { isSignOnPage, obeySheet } from './sheetMessages';

// Loaded on demand, when the sheet opens.
const WebPage = loadable(async () => (await moreLogin()).WebPage);
const AppEmptyDataView = loadable(async () => (await moreLogin()).AppEmptyDataView);

interface WebLoginSheetProps {
  screen: LoginScreen;
  url: string;
  callBackRef: EditionLoginProps['callBackRef'];
}

/** Shows a sign-on page over the login screen. Messages from the page sign the person in. */
export function WebLoginSheet({ screen, url, callBackRef }: WebLoginSheetProps) {
  const { somethingIsBroken } = CurrentLanguage.Language.common.emptyView;
  const isPlain = AppHelper.isPeitrend() || AppHelper.isTusos();
  const hear = (text: string, sender = '') => {
    if (isSignOnPage(screen, sender)) obeySheet(screen, text, () => callBackRef.current?.redirect?.());
  };
  return (
    <SignOnSheet
      ref={screen.sheet}
      onBack={() => screen.sheet.current?.close()}
      // Some buttons open the sheet without naming a page: they mean the edition's own.
      onClosed={() => screen.set({ otpUrl: '' })}
    >
      {url === '' ? (
        <AppEmptyDataView isSVG icon={SvgAssets.pugVIEW} text={somethingIsBroken} />
      ) : (
        <WebPage
          url={url}
          isPrivate
          onMessage={hear}
          // The company's login may lead to other hosts. `isSignOnPage` decides whose messages count.
          messageOrigins="*"
          injectedJavaScript={isPlain ? undefined : AppHelper.getInjectedJavascript()}
          errorText={somethingIsBroken}
          testID="web-login-page"
        />
      )}
    </SignOnSheet>
  );
}
