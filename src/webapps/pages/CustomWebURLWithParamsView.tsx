import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { reportFiles } from '../../core/files/reportFiles';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readRecord, readText } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { originOf } from '../../core/session/trustedOrigins';
import { showFailure } from '../../core/showFailure';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Utilities } from '../../core/utilities/Utilities';
import { withDownloadPermission } from '../../media/viewers/downloadWithPermission';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { WebPage, type WebPageHandle } from '../../ui/WebPage';
import type { WebAppMessage } from '../WebAppHost';

const ANDROID_PAUSE = 1000;

type Fetch = (fileName: string, url: string) => Promise<unknown>;

async function save(url: string, fetchFile: Fetch) {
  const { downloadedText, downloadError } = CurrentLanguage.Language.common;
  try {
    await fetchFile(SimpleFileHelper.getFileNameFromPath(url), url);
    showSnackbar({ text: downloadedText, backgroundColor: CurrentTheme.Theme.SUCCESS });
  } catch {
    showFailure(downloadError);
  }
}

function download(url: unknown, fetchFile: Fetch) {
  if (typeof url !== 'string' || url === '') {
    showFailure(CurrentLanguage.Language.common.downloadError);
    return;
  }
  const pause = PlatformHelper.isiOS() ? 0 : ANDROID_PAUSE;
  withDownloadPermission(() => void setTimeout(() => void save(url, fetchFile), pause));
}

/** Files on the organisation's servers need the user's session: only pages from there may ask for them. */
function downloads(isOwn: boolean): Handlers {
  const fetchWith = (url: unknown, fetchFile: Fetch) => {
    if (AppHelper.isTrustedUrl(String(url)) === isOwn) download(url, fetchFile);
  };
  return {
    download_CPD_report: ({ message }) =>
      fetchWith(readRecord(message).url, reportFiles.downloadExcelFileFromUrl),
    DOWNLOADABLE_FILE_PATH: ({ message }) =>
      fetchWith(readRecord(message).filePath, reportFiles.downloadPdfFileFromUrl),
  };
}

const signInRoutes: string[] = [
  RouteNames.LOGIN_VIEW,
  RouteNames.ORGANIZATION_LOGIN_VIEW,
  RouteNames.OTP_VIEW,
  RouteNames.OTP_VERIFICATION_VIEW,
  RouteNames.TERMS_AND_CONDITIONS,
  RouteNames.GUEST_USER_LIVE_MODULE_VIEW,
];
/** No page may open the screens of the sign-in: it could sign in somebody else. */
const routeNames = Object.values<string>(RouteNames).filter((name) => !signInRoutes.includes(name));

/**
 * Some screens send their requests to an `apiUrl` from their parameters. A page could name one there that changes
 * something in the person's name.
 */
const withoutApiUrls = (params: unknown) =>
  readRecord(JSON.stringify(readRecord(params), (key, value) => (key === 'apiUrl' ? undefined : value)));

type Handlers = Record<string, (message: WebAppMessage) => void>;

function obey(handlers: Handlers, text: string) {
  const message = parseJson<WebAppMessage | null>(text);
  if (message && Object.hasOwn(handlers, message.type)) handlers[message.type](message);
}

/** A page that the organisation has chosen, with the person's details in its address. It may ask the app for a few things. */
export function CustomWebURLWithParamsView({
  navigation,
  route,
}: ScreenProps<'CUSTOM_WEB_URL_WITH_PARAMS_VIEW'>) {
  const { url, canStartInLoadingState = true, moduleId = '', onGoBack } = route.params ?? {};
  const page = useRef<WebPageHandle>(null);
  // Filled in only once: the address may contain the time, and a changed address would load the page again.
  const address = useMemo(() => Utilities.replaceUrlParameters(url), [url]);
  const notifyLeft = useEffectEvent(() => onGoBack?.());
  useEffect(() => () => notifyLeft(), []);

  const commands: Handlers = {
    ...downloads(true),
    korval_navigateview: ({ route: name, params }) => {
      const screen = readText(name);
      if (routeNames.includes(screen)) navigateToScreen(navigation, screen, withoutApiUrls(params));
    },
    korval_fireEvent: ({ params }) =>
      AppEvents.fire('liveClass:joinQuorbiaSession', {
        providerSessionId: readRecord(params).providerSessionId,
      }),
  };
  const requests: Handlers = {
    ...downloads(false),
    'initialize-zoom-video-player': () => {
      const data = { accessToken: AppHelper.retrieveUserToken(), moduleId };
      // Any page may ask for the token, but only the recordings' own server can receive it.
      const { ZOOM_REPLAY } = AppHelper.MicroServiceTypes;
      page.current?.postMessage(JSON.stringify({ type: 'init_data', data }), originOf(ZOOM_REPLAY) ?? '');
    },
  };

  const { common, module } = CurrentLanguage.Language;
  if (!address) return <AppEmptyDataView text={module.emptyView.cannotLoadPage} />;
  return (
    <AppKeyboardAvoidingView style={CommonStyles.flex}>
      <StatusBarConfiguration />
      <WebPage
        ref={page}
        url={address}
        pausesWhenCovered
        injectedJavaScript={AppHelper.getInjectedJavascript()}
        onMessage={(text) => obey(requests, text)}
        onCommand={(text) => obey(commands, text)}
        onLoadEnd={() => page.current?.postMessage('{"type":"quorbia_korvalapp"}', '*')}
        loadingText={canStartInLoadingState ? common.fetchingView.loadingInProgress : null}
        errorText={module.emptyView.cannotLoadPage}
        testID="custom-page"
      />
    </AppKeyboardAvoidingView>
  );
}
