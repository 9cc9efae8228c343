import { useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { loadable } from '../../shell/loadable';
import { AppImage } from '../../ui/AppImage';
import { AppModalBox } from '../../ui/AppModalBox';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import type { EditionLoginProps } from '../types';
import type { LoginScreen } from './loginScreen';
import { moreLogin } from './moreLogin';
import { isSignOnPage, obeySheet } from './sheetMessages';

// They load when the sheet opens.
const WebPage = loadable(async () => (await moreLogin()).WebPage);
const AppEmptyDataView = loadable(async () => (await moreLogin()).AppEmptyDataView);

interface WebLoginSheetProps {
  screen: LoginScreen;
  /** The page's address. */
  url: string;
  callBackRef: EditionLoginProps['callBackRef'];
}

/** A sign-on page over the login screen. It answers with messages that sign somebody in. */
export function WebLoginSheet({ screen, url, callBackRef }: WebLoginSheetProps) {
  /** Where the page is now: it may have led elsewhere. */
  const place = useRef('');
  const { somethingIsBroken } = CurrentLanguage.Language.common.emptyView;
  const isPlain = AppHelper.isPeitrend() || AppHelper.isTusos();
  const hear = (text: string) => {
    if (isSignOnPage(screen, place.current || url)) {
      obeySheet(screen, text, () => callBackRef.current?.redirect?.());
    }
  };
  return (
    <AppModalBox
      ref={screen.sheet}
      position="bottom"
      swipeToClose={false}
      backButtonClose
      style={{ width: windowSize.width, height: windowSize.height, borderRadius: 0 }}
    >
      <StatusBarConfiguration
        barStyle={BarStyle.DARK}
        androidBgColor={CurrentTheme.Theme.NEUTRALCOLOR}
        translucent={false}
      />
      <View style={styles.header}>
        <AppImage
          fontIcon
          directionSense
          source={ImageAssets.backSVG}
          size={20}
          tintColor={CurrentTheme.Theme.TEXTCOLOR}
          onPress={() => screen.sheet.current?.close()}
          containerStyle={styles.back}
          accessibilityLabel={CurrentLanguage.Language.common.backText}
          testID="web-login-back"
        />
      </View>
      {url === '' ? (
        <AppEmptyDataView isSVG icon={SvgAssets.pugVIEW} text={somethingIsBroken} />
      ) : (
        <WebPage
          url={url}
          onMessage={hear}
          onPlaceChange={(next) => {
            place.current = next.url;
          }}
          injectedJavaScript={isPlain ? undefined : AppHelper.getInjectedJavascript()}
          errorText={somethingIsBroken}
          testID="web-login-page"
        />
      )}
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  header: { height: 48, justifyContent: 'center', ios: { marginTop: 44 } },
  back: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
