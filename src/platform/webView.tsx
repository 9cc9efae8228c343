import {
  type ReactElement,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { BackHandler, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { WebView as NativeWebView, type WebViewMessageEvent } from 'react-native-webview';
import { buildSettings } from './buildSettings';
import { framedPage } from './framedPage';
import { fullScreenScript, readFullScreenMessage } from './fullScreenMessages';
import { normalizeUrl } from './normalizeUrl';
import { askForCamera, asksForCamera, cameraScript, mayUseCamera } from './pageCamera';
import { type PageVisit, startPageVisit } from './pageCookies';

export interface WebViewHandle {
  /**
   * Runs a script in the page. Browsers post its text there, where the page can read it: a script with data for
   * one origin only has to name it as `targetOrigin`. Any other script goes to the origin that was opened.
   */
  injectJavaScript(script: string, targetOrigin?: string | null): void;
  goBack(): void;
  reload(): void;
}

export interface WebViewPlace {
  url: string;
  title: string;
  isLoading: boolean;
  canGoBack: boolean;
}

type WebViewSource = { uri: string; headers?: Record<string, string> } | { html: string; baseUrl?: string };

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebViewSource;
  style?: StyleProp<ViewStyle>;
  /** Runs in every page once it is loaded. */
  injectedJavaScript?: string;
  /** Runs in every page before its own scripts. */
  injectedJavaScriptBeforeContentLoaded?: string;
  /** `url` is the address of the page that sent it. */
  onMessage?: (message: { data: string; url: string }) => void;
  onLoadStart?: (event: { url: string }) => void;
  onLoadEnd?: (event: { url: string }) => void;
  onError?: (error: { url: string; description: string; code?: number }) => void;
  onHttpError?: (error: { url: string; statusCode: number }) => void;
  onPlaceChange?: (place: WebViewPlace) => void;
  /** Called when a page leads to a file (iOS). Android and browsers download it themselves. */
  onDownload?: (url: string) => void;
  /** What Android says when it downloads a file. */
  downloadingMessage?: string;
  /** What Android 9 and older say when the user doesn't let the app save files. */
  lackPermissionToDownloadMessage?: string;
  /** Decides on each navigation before it happens. Never called in browsers. */
  shouldStartLoad?: (request: { url: string; isTopFrame: boolean }) => boolean;
  /**
   * The pages start without cookies, and leave none. Android deletes those of all other pages for that, so this
   * is only for pages before the sign-in.
   */
  isPrivate?: boolean;
  /** The pages leave no cookies when the view closes, and other pages keep theirs. */
  leavesNoCookies?: boolean;
  /**
   * Makes browsers open the page in a window of its own, for sign-in pages, which refuse to be framed. Called
   * when the user closes that window.
   */
  onWindowClosed?: () => void;
  /** `isInWindow`: the page loads in a window of its own. */
  renderLoading?: (isInWindow?: boolean) => ReactElement;
  userAgent?: string;
  /** Lets media start without a tap. */
  allowsAutoplay?: boolean;
  /** True by default. */
  allowsFullscreenVideo?: boolean;
  /** Lets the page use camera and microphone without asking. On Android, any page can if the app can. */
  allowsCapture?: boolean;
  /**
   * For pages that any user may have posted: they get no camera or microphone, and can't open dialogs over
   * the app. For that, they are shown in a frame, which scripts and messages don't reach.
   */
  deniesCapture?: boolean;
  /** Plays copy-protected videos, which Android allows only on request: they identify the device to pages. */
  allowsProtectedMedia?: boolean;
  /** The page is a PDF document. Browsers show these only in a frame without restrictions. */
  isPdf?: boolean;
  /** Called when the user touches the page. Never called in browsers. */
  onTouch?: () => void;
  /** Lets secure pages show pictures and videos from insecure addresses. */
  allowsMixedMedia?: boolean;
  /** For packaged content: its pages may be on the device and load files from anywhere. */
  allowsPackages?: boolean;
  /** The pages get the cookies of the app, and those of its browser. */
  sharesCookies?: boolean;
  isScrollEnabled?: boolean;
  /** False stops the page from bouncing when it is scrolled to its end. */
  bounces?: boolean;
  testID?: string;
}

// The web view itself loads "about:blank" and "about:srcdoc" at first.
const webOrigins = ['http://*', 'https://*', 'file://*', 'about:*'];

/** If a page's process ends this often within `ENDS_TIME`, loading it again won't help. */
const MAX_ENDS = 3;
const ENDS_TIME = 60_000;

/**
 * Android asks about some frames, too, but doesn't say that they are frames: those with contents that the page
 * has made itself.
 */
const isFrameOnly = (url: string) => Platform.OS === 'android' && /^(?:blob|data):/i.test(url);

/** How long the end of a load may take after its whole progress was reported, in milliseconds. */
const SILENT_END = 1000;

/** YouTube's player refuses to play for a page that doesn't say who embeds it. */
const isYoutubePlayer = (url: string) =>
  /^https?:\/\/(?:[\w-]+\.)*youtube(?:-nocookie)?\.com\/embed\//i.test(url);

function phoneSource(source: WebViewSource): WebViewSource {
  if (!('uri' in source)) return source;
  const uri = normalizeUrl(source.uri);
  if (!isYoutubePlayer(uri)) return { ...source, uri };
  return { uri, headers: { Referer: `https://${buildSettings.APP_ID}`, ...source.headers } };
}

function captureOf({ allowsCapture, deniesCapture }: WebViewProps) {
  if (deniesCapture) return 'deny';
  return allowsCapture ? 'grantIfSameHostElseDeny' : 'prompt';
}

/** The bare web view. Screens use `WebPage`, which guards what a page may receive and send. */
export function WebView({ ref, ...props }: WebViewProps) {
  const view = useRef<NativeWebView<object>>(null);
  const address = 'uri' in props.source ? props.source.uri : '';
  // The address whose page has loaded. A file at that address is shown; later files are downloads.
  const [loadedAddress, setLoadedAddress] = useState<string | null>(null);
  const run = useCallback((script: string) => view.current?.injectJavaScript(`${script};\ntrue;`), []);
  const reload = useCallback(() => {
    setLoadedAddress(null);
    view.current?.reload();
  }, []);
  useImperativeHandle(
    ref,
    () => ({
      injectJavaScript: run,
      goBack: () => view.current?.goBack(),
      reload,
    }),
    [run, reload],
  );
  const { shouldStartLoad, onDownload } = props;
  const [life, setLife] = useState(0);
  const isStarting = useRef(false);
  /** The address at which a page has started to load, or has ended. */
  const begunAddress = useRef<string>(undefined);
  const silentEnd = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(silentEnd.current), []);
  const isFramed = Boolean(props.deniesCapture) && 'uri' in props.source;
  const finish = (url: string) => {
    clearTimeout(silentEnd.current);
    isStarting.current = false;
    begunAddress.current = address;
    setLoadedAddress(address);
    if (Platform.OS === 'android') {
      run(fullScreenScript(isFramed));
      void mayUseCamera().then((isOpen) => run(cameraScript(isOpen)));
    }
    props.onLoadEnd?.({ url });
  };
  const beginAnew = () => {
    isStarting.current = false;
    begunAddress.current = undefined;
    setLoadedAddress(null);
    setFull(false);
    setLife(life + 1);
  };
  const ends = useRef<number[]>([]);
  /** Reloads a page whose process the system has ended to free memory: the view would stay white. */
  const revive = (begin: () => void) => {
    const now = Date.now();
    ends.current = [...ends.current.filter((end) => now - end < ENDS_TIME), now];
    if (ends.current.length < MAX_ENDS) begin();
    else props.onError?.({ url: address, description: 'The system has ended the page again and again' });
  };
  const visit = useRef<PageVisit>(undefined);
  const isVisit = props.leavesNoCookies === true && Platform.OS === 'android';
  useEffect(() => {
    if (!isVisit) return;
    const own = startPageVisit();
    visit.current = own;
    own.enter(address);
    return () => void own.end();
  }, [isVisit, address]);
  const [isFull, setFull] = useState(false);
  // A page counts as full screen only after a touch. Otherwise any page could claim full screen again and
  // again, and Back would never leave it.
  const isTouched = useRef(false);
  useEffect(() => {
    if (!isFull) return;
    // Back ends the video's full screen and leaves the screen below open.
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      isTouched.current = false;
      setFull(false);
      run('document.exitFullscreen()');
      return true;
    });
    return () => subscription.remove();
  }, [isFull, run]);
  const handleFullScreenMessage = (message: string) => {
    const fillsScreen = readFullScreenMessage(message);
    if (fillsScreen !== undefined) setFull(fillsScreen && isTouched.current);
    return fillsScreen !== undefined;
  };
  const handleMessage = ({ nativeEvent: { data, url } }: WebViewMessageEvent) => {
    if (handleFullScreenMessage(data)) return;
    if (asksForCamera(data)) void askForCamera().then(run);
    else props.onMessage?.({ data, url });
  };
  // Elsewhere, the view itself knows when to take its loading indicator away.
  const isLoaded = Platform.OS === 'ios' && loadedAddress === address;
  return (
    <NativeWebView<object>
      key={life}
      ref={view}
      testID={props.testID}
      source={
        isFramed
          ? framedPage((props.source as { uri: string }).uri, buildSettings.APP_ID)
          : phoneSource(props.source)
      }
      style={props.style}
      originWhitelist={shouldStartLoad ? ['*'] : webOrigins}
      injectedJavaScript={props.injectedJavaScript}
      injectedJavaScriptBeforeContentLoaded={props.injectedJavaScriptBeforeContentLoaded}
      onTouchStart={() => {
        isTouched.current = true;
        props.onTouch?.();
      }}
      // A message that isn't a string crashes the app on Android, so posted pages get no way to send any.
      // Seen with react-native-webview 14.0.
      onMessage={isFramed ? undefined : handleMessage}
      onLoadStart={({ nativeEvent: { url, loading } }) => {
        clearTimeout(silentEnd.current);
        begunAddress.current = address;
        visit.current?.enter(url, true);
        // Android also reports navigation within a page, such as to "#/next", but never its end.
        const isStep = Platform.OS === 'android' && isStarting.current;
        if (!loading || isStep) return;
        isStarting.current = true;
        props.onLoadStart?.({ url });
      }}
      onLoadEnd={({ nativeEvent }) => finish(nativeEvent.url)}
      onLoadProgress={({ nativeEvent: { url, progress } }) => {
        // iPhones never report that a video or a sound has loaded if it isn't part of a page. When Android
        // saves a file instead of showing it, it doesn't even report the start. A download in a loaded page
        // reports the same progress, but must not count as another load.
        const isSilent =
          Platform.OS === 'ios' ? !isLoaded && isStarting.current : begunAddress.current !== address;
        if (!isSilent || progress < 1) return;
        clearTimeout(silentEnd.current);
        silentEnd.current = setTimeout(() => finish(url || address), SILENT_END);
      }}
      // A page given as HTML text has no address to reload, so the view is created again.
      onContentProcessDidTerminate={() => revive(address && !isFramed ? reload : beginAnew)}
      onRenderProcessGone={() => revive(beginAnew)}
      onFileDownload={
        onDownload && loadedAddress === address
          ? ({ nativeEvent }) => onDownload(nativeEvent.downloadUrl)
          : undefined
      }
      downloadingMessage={props.downloadingMessage}
      lackPermissionToDownloadMessage={props.lackPermissionToDownloadMessage}
      onError={({ nativeEvent: { url, description, code } }) => props.onError?.({ url, description, code })}
      onHttpError={({ nativeEvent: { url, statusCode } }) => props.onHttpError?.({ url, statusCode })}
      onNavigationStateChange={({ url, title, loading, canGoBack }) =>
        props.onPlaceChange?.({ url, title, isLoading: loading, canGoBack })
      }
      onShouldStartLoadWithRequest={
        shouldStartLoad
          ? ({ url, isTopFrame = isFramed || !isFrameOnly(url) }) => {
              if (isFramed && handleFullScreenMessage(url)) return false;
              // iPhones first ask about the document around the frame.
              if (isFramed && Platform.OS === 'ios' && begunAddress.current !== address) {
                begunAddress.current = address;
                return true;
              }
              const isAllowed = shouldStartLoad({ url, isTopFrame });
              if (isAllowed && isTopFrame) {
                isStarting.current = false;
                visit.current?.enter(url);
              }
              return isAllowed;
            }
          : undefined
      }
      incognito={props.isPrivate || (props.leavesNoCookies && !isVisit)}
      // As with `incognito`, such pages never come from the cache: their address stays the same in new versions.
      cacheEnabled={!isVisit}
      startInLoadingState={Boolean(props.renderLoading)}
      renderLoading={isLoaded ? () => <></> : props.renderLoading}
      userAgent={props.userAgent}
      mediaPlaybackRequiresUserAction={!props.allowsAutoplay}
      allowsInlineMediaPlayback
      allowsFullscreenVideo={props.allowsFullscreenVideo ?? true}
      mediaCapturePermissionGrantType={captureOf(props)}
      // Without this, Android would keep what the last page was allowed.
      // Seen with react-native-webview 14.0. Needless from 17.
      allowsProtectedMedia={props.allowsProtectedMedia ?? false}
      // Without this, Android would show any page where the phone is, once the app itself may know it.
      // Seen with react-native-webview 14.0.
      geolocationEnabled={false}
      mixedContentMode={props.allowsPackages ? 'always' : props.allowsMixedMedia ? 'compatibility' : 'never'}
      allowFileAccess={props.allowsPackages}
      allowFileAccessFromFileURLs={props.allowsPackages}
      allowUniversalAccessFromFileURLs={props.allowsPackages}
      sharedCookiesEnabled={props.sharesCookies}
      scrollEnabled={props.isScrollEnabled}
      // Without this, pages on iPhones would stop at once after a flick. Android knows only numbers here.
      // Seen with react-native-webview 14.0. Needless from 16.
      decelerationRate={0.998}
      bounces={props.bounces}
      overScrollMode={props.bounces === false ? 'never' : undefined}
      webviewDebuggingEnabled={__DEV__}
      setSupportMultipleWindows={false}
    />
  );
}
