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
import { WebView as NativeWebView } from 'react-native-webview';
import { buildSettings } from './buildSettings';
import { framedPage } from './framedPage';
import { askForCamera, asksForCamera, cameraScript, lacksCamera } from './pageCamera';
import { fullScreenScript, tellsOfFullScreen } from './pageFilms';

export interface WebViewHandle {
  /** Runs a script in the page. */
  injectJavaScript(script: string): void;
  goBack(): void;
  reload(): void;
  stopLoading(): void;
}

export interface WebViewPlace {
  url: string;
  title: string;
  isLoading: boolean;
  canGoBack: boolean;
}

export type WebViewSource =
  { uri: string; headers?: Record<string, string> } | { html: string; baseUrl?: string };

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
  /** Decides on each navigation before it happens. Never called in browsers. */
  shouldStartLoad?: (request: { url: string; isTopFrame: boolean }) => boolean;
  /** Deletes what the pages have stored when the view closes. */
  isPrivate?: boolean;
  renderLoading?: () => ReactElement;
  renderError?: (description: string) => ReactElement;
  userAgent?: string;
  /** Lets media start without a tap. */
  allowsAutoplay?: boolean;
  /** True by default. */
  allowsFullscreenVideo?: boolean;
  /** Lets the page use camera and microphone without asking. On Android it is enough that the app may. */
  allowsCapture?: boolean;
  /**
   * Keeps camera and microphone from the page. Android's web view would grant them to any page, so there the
   * page lies in a frame that denies them. Scripts and messages don't reach it in that frame.
   */
  deniesCapture?: boolean;
  /** The page is a PDF document. Browsers show these only in a frame without restrictions. */
  isPdf?: boolean;
  /** Called when the user touches the page. Never called in browsers. */
  onTouch?: () => void;
  /** Lets secure pages show pictures and films from insecure addresses. */
  allowsMixedMedia?: boolean;
  /** For packaged content: its pages may lie on the device and load files from anywhere. */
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
const MOST_ENDS = 3;
const ENDS_TIME = 60_000;

function captureOf({ allowsCapture, deniesCapture }: WebViewProps) {
  if (deniesCapture) return 'deny';
  return allowsCapture ? 'grantIfSameHostElseDeny' : 'prompt';
}

/** The bare web view. Screens use `WebPage`, which guards what a page may hear and say. */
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
      stopLoading: () => view.current?.stopLoading(),
    }),
    [run, reload],
  );
  const { shouldStartLoad, renderError, onDownload } = props;
  const [life, setLife] = useState(0);
  const isStarting = useRef(false);
  const beginAnew = () => {
    isStarting.current = false;
    setFull(false);
    setLife(life + 1);
  };
  const ends = useRef<number[]>([]);
  /** Loads a page again whose process the system has ended to free memory. The view would stay white. */
  const revive = (begin: () => void) => {
    const now = Date.now();
    ends.current = [...ends.current.filter((end) => now - end < ENDS_TIME), now];
    if (ends.current.length < MOST_ENDS) begin();
    else props.onError?.({ url: address, description: 'The system has ended the page again and again' });
  };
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
  const isFramed = props.deniesCapture && Platform.OS === 'android' && 'uri' in props.source;
  return (
    <NativeWebView<object>
      key={life}
      ref={view}
      testID={props.testID}
      source={
        isFramed ? framedPage((props.source as { uri: string }).uri, buildSettings.APP_ID) : props.source
      }
      style={props.style}
      originWhitelist={shouldStartLoad ? ['*'] : webOrigins}
      injectedJavaScript={props.injectedJavaScript}
      injectedJavaScriptBeforeContentLoaded={props.injectedJavaScriptBeforeContentLoaded}
      onTouchStart={() => {
        isTouched.current = true;
        props.onTouch?.();
      }}
      onMessage={({ nativeEvent: { data, url } }) => {
        const fillsScreen = tellsOfFullScreen(data);
        if (fillsScreen !== undefined) setFull(fillsScreen && isTouched.current);
        else if (asksForCamera(data)) void askForCamera().then(run);
        else props.onMessage?.({ data, url });
      }}
      onLoadStart={({ nativeEvent: { url, loading } }) => {
        // Android also reports navigation within a page, such as to "#/next", but never its end.
        const isStep = Platform.OS === 'android' && isStarting.current;
        if (!loading || isStep) return;
        isStarting.current = true;
        props.onLoadStart?.({ url });
      }}
      onLoadEnd={({ nativeEvent }) => {
        isStarting.current = false;
        setLoadedAddress(address);
        if (Platform.OS === 'android') run(fullScreenScript);
        void lacksCamera().then((isLacking) => isLacking && run(cameraScript));
        props.onLoadEnd?.({ url: nativeEvent.url });
      }}
      // A page given as HTML text has no address to reload, so the view is created anew.
      onContentProcessDidTerminate={() => revive(address ? reload : beginAnew)}
      onRenderProcessGone={() => revive(beginAnew)}
      onFileDownload={
        onDownload && loadedAddress === address
          ? ({ nativeEvent }) => onDownload(nativeEvent.downloadUrl)
          : undefined
      }
      onError={({ nativeEvent: { url, description, code } }) => props.onError?.({ url, description, code })}
      onHttpError={({ nativeEvent: { url, statusCode } }) => props.onHttpError?.({ url, statusCode })}
      onNavigationStateChange={({ url, title, loading, canGoBack }) =>
        props.onPlaceChange?.({ url, title, isLoading: loading, canGoBack })
      }
      onShouldStartLoadWithRequest={
        shouldStartLoad
          ? ({ url, isTopFrame = true }) => {
              const isAllowed = shouldStartLoad({ url, isTopFrame });
              if (isAllowed && isTopFrame) isStarting.current = false;
              return isAllowed;
            }
          : undefined
      }
      incognito={props.isPrivate}
      startInLoadingState={Boolean(props.renderLoading)}
      renderLoading={props.renderLoading}
      renderError={renderError ? (_domain, _code, description) => renderError(description) : undefined}
      userAgent={props.userAgent}
      mediaPlaybackRequiresUserAction={!props.allowsAutoplay}
      allowsInlineMediaPlayback
      allowsFullscreenVideo={props.allowsFullscreenVideo ?? true}
      mediaCapturePermissionGrantType={captureOf(props)}
      mixedContentMode={props.allowsPackages ? 'always' : props.allowsMixedMedia ? 'compatibility' : 'never'}
      allowFileAccess={props.allowsPackages}
      allowFileAccessFromFileURLs={props.allowsPackages}
      allowUniversalAccessFromFileURLs={props.allowsPackages}
      sharedCookiesEnabled={props.sharesCookies}
      scrollEnabled={props.isScrollEnabled}
      bounces={props.bounces}
      overScrollMode={props.bounces === false ? 'never' : undefined}
      webviewDebuggingEnabled={__DEV__}
      setSupportMultipleWindows={false}
    />
  );
}
