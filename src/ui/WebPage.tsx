import { NavigationContext } from '@react-navigation/native';
import {
  type Ref,
  type RefObject,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { isSameAddress } from '../core/lib/isSameAddress';
import { originOf } from '../core/session/trustedOrigins';
import { SvgAssets } from '../core/theme/SvgAssets';
import { useKeyboardHeight } from '../platform/keyboard';
import { normalizeUrl } from '../platform/normalizeUrl';
import { WebView, type WebViewHandle, type WebViewPlace, type WebViewProps } from '../platform/webView';
import { useOwnKeyboardRoom } from './AppKeyboardAvoidingView';
import { AppEmptyDataView } from './EmptyDataView';
import { isEventOverScreens } from './isEventOverScreens';
import { LoadingMask } from './LoadingMask';
import { openLink } from './openLink';
import { type PageScroll, readPageScroll, scrollScript } from './pageScroll';
import { postingScript } from './postingScript';
import { useInView } from './useInView';
import { usePausedMedia } from './usePausedMedia';

export type PageMessage = string | object;

export interface WebPageHandle {
  /**
   * Posts to the page's "message" listeners, as text or as an object. Only pages of `sessionOrigin` receive
   * the message, so it may contain the session. With `'*'` any page receives it: nothing secret may be in it
   * then.
   */
  postMessage(data: PageMessage, targetOrigin?: string): void;
  /** Runs a script in whatever page is shown: nothing secret may be in it. */
  injectJavaScript(script: string): void;
  reload(): void;
  /**
   * Returns false when there is no page to go back to. Pass `hasHistory` where the page itself knows better.
   */
  goBack(hasHistory?: boolean): boolean;
}

type PassedOn =
  | 'injectedJavaScriptBeforeContentLoaded'
  | 'onLoadStart'
  | 'onPlaceChange'
  | 'onWindowClosed'
  | 'isPrivate'
  | 'leavesNoCookies'
  | 'userAgent'
  | 'allowsAutoplay'
  | 'allowsFullscreenVideo'
  | 'allowsCapture'
  | 'deniesCapture'
  | 'allowsProtectedMedia'
  | 'isPdf'
  | 'allowsMixedMedia'
  | 'allowsPackages'
  | 'sharesCookies'
  | 'isScrollEnabled'
  | 'bounces'
  | 'testID';

export interface WebPageProps extends Pick<WebViewProps, PassedOn> {
  ref?: Ref<WebPageHandle>;
  url: string;
  style?: StyleProp<ViewStyle>;
  /** Runs in every page once it has loaded: nothing secret may be in it. */
  injectedJavaScript?: string;
  /** Called with messages from the opened page, even when its address has redirected elsewhere. */
  onMessage?: (data: string, sender?: string) => void;
  /**
   * For messages that steer the app: called only with those from the organisation's own servers. The sender
   * of the message counts, not the address that was opened.
   */
  onCommand?: (data: string) => void;
  /**
   * More origins whose messages reach `onMessage`, for pages that end at another address than they began.
   * `'*'` accepts all, `'shown'` whichever page is shown, but no foreign frame within it.
   */
  messageOrigins?: string[] | '*' | 'shown';
  /** Posted to the page each time it has loaded; a function is called at that moment. */
  session?: PageMessage | (() => PageMessage);
  /**
   * The only origin that gets the session. By default that of `url`, or of the trusted server it redirects
   * to.
   */
  sessionOrigin?: string;
  /** Called when the shown page is scrolled or changes its size. */
  onScroll?: (scroll: PageScroll) => void;
  onLoadEnd?: (event: { url: string }) => void;
  onError?: (error: { url: string; description: string }) => void;
  /** Pauses its sounds and videos while another screen or a live event covers the page. */
  pausesWhenCovered?: boolean;
  /** False keeps the page from going to an address. */
  allowNavigation?: (url: string) => boolean;
  /** Null shows no loading indicator, where the screen has its own. */
  loadingText?: string | null;
  /** Shown instead of the page when it cannot be loaded. */
  errorText?: string;
}

const PAGE = /^(?:https?|about|blob):/i;
const UNSAFE = /^(?:about|blob|javascript|data|file|content|vbscript):/i;
const SERVER_ERROR = 500;

/** What has a scheme but no host, or "://" only further on, as in "x.org/login?next=https://x.org". */
const HOSTLESS = /^(?!file:|[a-z][a-z\d+.-]*:\/\/[^/?#])(?:[a-z][a-z\d+.-]*:|.*:\/\/)/is;

// The web view of iPhones treats each address without a host as a file: any other kind would crash the app.
// Seen with react-native-webview 14.0.
const isUnloadable = (url: string) => PlatformHelper.isIosApp() && HOSTLESS.test(normalizeUrl(url));

/** How long a page takes to get its new height once the keyboard has opened, in milliseconds. */
const RESIZE_TIME = 100;

const revealField = `(function () {
  var field = document.activeElement;
  if (field && field.matches('input, textarea, [contenteditable]')) field.scrollIntoViewIfNeeded();
})()`;

/**
 * Keeps the field in which people write above an iPhone's keyboard. A page that scrolls does so by itself,
 * and makes room for the keyboard, too. In other pages, the web view undoes the scrolling: the app has to
 * scroll to the field again.
 */
// Seen with react-native-webview 14.0.
function useKeyboardOfPage(
  { isScrollEnabled = true, deniesCapture, isPdf }: WebPageProps,
  view: RefObject<WebViewHandle | null>,
) {
  const isIosApp = PlatformHelper.isIosApp();
  // Posts and documents are beside fields of the app, which still need the app's own room for the keyboard.
  useOwnKeyboardRoom(isIosApp && isScrollEnabled && !deniesCapture && !isPdf);
  const isHiding = useKeyboardHeight() > 0 && isIosApp && !isScrollEnabled;
  useEffect(() => {
    if (!isHiding) return;
    const timer = setTimeout(() => view.current?.injectJavaScript(revealField), RESIZE_TIME);
    return () => clearTimeout(timer);
  }, [isHiding, view]);
}

/** Shows an external web page, and exchanges messages only with the page that was opened. */
export function WebPage(props: WebPageProps) {
  const { url, loadingText = CurrentLanguage.Language.common.fetchingView.loadingInProgress } = props;
  const sessionOrigin = originOf(props.sessionOrigin ?? url);
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const view = useRef<WebViewHandle>(null);
  const place = useRef<WebViewPlace | null>(null);
  /** The origin where the opened address ended after its redirects. */
  const landedOrigin = useRef<string | null>(null);
  const isTouched = useRef(false);
  /** The download of a file that the page has led to. It ends with the page. */
  const fetching = useRef<AbortController>(null);
  /**
   * The address that the view is loading. The page there may send messages, and even move on, before
   * `onPlaceChange` reports it.
   */
  const nextAddress = useRef<string | null>(null);
  /** Messages that came before `onPlaceChange` reported whether their page is the one shown. */
  const earlyMessages = useRef<{ data: string; url: string }[]>([]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new address and each retry starts without the old state
  useEffect(() => {
    landedOrigin.current = null;
    place.current = null;
    nextAddress.current = null;
    earlyMessages.current = [];
    isTouched.current = false;
    setFailed(false);
    if (isUnloadable(url)) fail({ url, description: 'No web page has such an address' });
    return () => {
      fetching.current?.abort();
      fetching.current = null;
    };
  }, [url, attempt]);

  useKeyboardOfPage(props, view);
  // The event itself is outside all screens, and so are the pages in it.
  const isOnScreen = useContext(NavigationContext) !== undefined;
  const isBeneathEvent = isEventOverScreens.use() && isOnScreen;
  const isCovered = !useInView() || isBeneathEvent;
  const pauseNewPage = usePausedMedia(view, isCovered && props.pausesWhenCovered === true);

  const retry = () => setAttempt((count) => count + 1);

  /**
   * The origin that may receive messages. After a redirect it is the new one, if that server is trusted
   * anyway.
   */
  const getTargetOrigin = () =>
    !props.sessionOrigin && landedOrigin.current && AppHelper.isTrustedUrl(landedOrigin.current)
      ? landedOrigin.current
      : sessionOrigin;
  const postMessage = (data: PageMessage, targetOrigin = getTargetOrigin()) =>
    view.current?.injectJavaScript(postingScript(data, targetOrigin), targetOrigin);

  useImperativeHandle(props.ref, () => ({
    postMessage,
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
    reload: () => (hasFailed ? retry() : view.current?.reload()),
    goBack: (hasHistory = place.current?.canGoBack) => {
      if (!hasHistory) return false;
      view.current?.goBack();
      return true;
    },
  }));

  const handleMessage: WebViewProps['onMessage'] = ({ data, url: sender }) => {
    const scroll = props.onScroll && readPageScroll(data);
    if (scroll) {
      props.onScroll?.(scroll);
      return;
    }
    const origin = originOf(sender);
    if (!origin) return;
    if (AppHelper.isTrustedUrl(origin)) props.onCommand?.(data);
    // A page may send messages before `onLoadEnd`: the first one already shows where the address led.
    landedOrigin.current ??= origin;
    const { messageOrigins = [] } = props;
    const isShownHeard = messageOrigins === 'shown';
    const heard = isShownHeard
      ? [url, place.current?.url, nextAddress.current]
      : [url, landedOrigin.current, ...messageOrigins];
    if (messageOrigins === '*' || heard.map(originOf).includes(origin)) props.onMessage?.(data, sender);
    else if (isShownHeard) earlyMessages.current.push({ data, url: sender });
  };

  const finish = (event: { url: string }) => {
    landedOrigin.current ??= originOf(event.url);
    const { session } = props;
    if (session) postMessage(typeof session === 'function' ? session() : session);
    pauseNewPage();
    props.onLoadEnd?.(event);
  };

  const fail = (error: { url: string; description: string }) => {
    setFailed(true);
    props.onError?.(error);
  };

  /**
   * Opens another app, such as the telephone, only after a touch and once per touch: no page may do so by
   * itself.
   */
  const openAfterTouch = (address: string) => {
    if (isTouched.current) void openLink(address);
    isTouched.current = false;
  };

  /** A browser would ask people to sign in again, so the app opens the file itself where it can. */
  const openFile = async (address: string) => {
    if (!isTouched.current || fetching.current) return;
    isTouched.current = false;
    const own = new AbortController();
    fetching.current = own;
    const code = await import('./openPageFile').catch(() => null);
    const isOpened = await code?.openPageFile(address, own.signal);
    if (own.signal.aborted) return;
    fetching.current = null;
    if (!isOpened) void openLink(address);
  };

  const decide: WebViewProps['shouldStartLoad'] = ({ url: next, isTopFrame }) => {
    // With `deniesCapture`, the page is in a frame without camera, microphone and dialogs. Outside that frame
    // the page would get them.
    const leavesFrame = isTopFrame && props.deniesCapture;
    if (!leavesFrame && isSameAddress(next, url)) return true;
    if (!leavesFrame && PAGE.test(next)) {
      if (!isTopFrame) return true;
      const isAllowed = props.allowNavigation?.(next) ?? true;
      if (isAllowed) nextAddress.current = next;
      return isAllowed;
    }
    if (UNSAFE.test(next)) return !isTopFrame;
    // Addresses for mail, telephone and other apps
    openAfterTouch(next);
    return false;
  };

  const { injectedJavaScript } = props;
  const { common, fileUpload, loginView } = CurrentLanguage.Language;
  if (hasFailed || isUnloadable(url)) {
    return (
      <View style={[styles.page, props.style]} testID={props.testID}>
        <AppEmptyDataView
          showRetryButton
          icon={SvgAssets.pugVIEW}
          width={150}
          height={150}
          text={props.errorText ?? common.emptyView.sorryWeAreLost}
          onPressRetryButton={retry}
        />
      </View>
    );
  }
  return (
    <WebView
      key={attempt}
      ref={view}
      source={{ uri: url }}
      style={[styles.page, props.style]}
      testID={props.testID}
      injectedJavaScript={
        props.onScroll ? `${injectedJavaScript ?? ''};\n${scrollScript};` : injectedJavaScript
      }
      injectedJavaScriptBeforeContentLoaded={props.injectedJavaScriptBeforeContentLoaded}
      onMessage={handleMessage}
      onLoadStart={props.onLoadStart}
      onLoadEnd={finish}
      onError={fail}
      onHttpError={({ url: failed, statusCode }) => {
        // With a lower status, the page itself says what is wrong, or is a web app that answers every
        // address.
        if (statusCode >= SERVER_ERROR) fail({ url: failed, description: String(statusCode) });
      }}
      onPlaceChange={(next) => {
        place.current = next;
        props.onPlaceChange?.(next);
        const isShown = (said: { url: string }) => originOf(said.url) === originOf(next.url);
        const heard = earlyMessages.current.filter(isShown);
        earlyMessages.current = earlyMessages.current.filter((said) => !isShown(said));
        for (const said of heard) props.onMessage?.(said.data, said.url);
      }}
      onTouch={() => {
        isTouched.current = true;
      }}
      shouldStartLoad={decide}
      onDownload={openFile}
      onWindowClosed={props.onWindowClosed}
      downloadingMessage={common.downloadingText}
      lackPermissionToDownloadMessage={fileUpload.needPermissionsToDownload}
      isPrivate={props.isPrivate}
      leavesNoCookies={props.leavesNoCookies}
      userAgent={props.userAgent}
      allowsAutoplay={props.allowsAutoplay}
      allowsFullscreenVideo={props.allowsFullscreenVideo}
      allowsCapture={props.allowsCapture}
      deniesCapture={props.deniesCapture}
      allowsProtectedMedia={props.allowsProtectedMedia}
      isPdf={props.isPdf}
      allowsMixedMedia={props.allowsMixedMedia}
      allowsPackages={props.allowsPackages}
      sharesCookies={props.sharesCookies}
      isScrollEnabled={props.isScrollEnabled}
      bounces={props.bounces}
      renderLoading={
        loadingText === null
          ? undefined
          : (isInWindow) => (
              <LoadingMask
                text={isInWindow ? loginView.continueInWindow : loadingText}
                style={styles.loading}
              />
            )
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  loading: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
});
