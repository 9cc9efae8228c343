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
  /** An address that a page leads to is a file to keep. Android and browsers keep it by themselves. */
  onDownload?: (url: string) => void;
  /** Decides on each navigation before it happens. Browsers do not ask. */
  shouldStartLoad?: (request: { url: string; isTopFrame: boolean }) => boolean;
  /** Nothing that the pages store outlives the view. */
  isPrivate?: boolean;
  renderLoading?: () => ReactElement;
  renderError?: (description: string) => ReactElement;
  userAgent?: string;
  /** Lets media start without a tap. */
  allowsAutoplay?: boolean;
  /** True unless said otherwise. */
  allowsFullscreenVideo?: boolean;
  /** Lets the page use camera and microphone without another question. Android asks for the app alone. */
  allowsCapture?: boolean;
  /**
   * Keeps camera and microphone from the page. On Android the view would grant them to any page: there it lies in a
   * frame that withholds them, out of reach of scripts and messages.
   */
  deniesCapture?: boolean;
  /** Browsers show such documents only in a frame that may do everything. */
  isPdf?: boolean;
  /** The page was touched. Browsers keep that to themselves. */
  onTouch?: () => void;
  /** Lets secure pages show pictures and films from insecure addresses. */
  allowsMixedMedia?: boolean;
  /** For packaged content: it may lie on the device, and take its parts from anywhere. */
  allowsPackages?: boolean;
  /** The pages get the cookies of the app, and those of its browser. */
  sharesCookies?: boolean;
  isScrollEnabled?: boolean;
  /** False holds the page still at its ends. */
  bounces?: boolean;
  testID?: string;
}

// "about:blank" and "about:srcdoc" are the view's own first steps.
const webOrigins = ['http://*', 'https://*', 'file://*', 'about:*'];

/** A page whose process ends so often within this time would begin anew for ever. */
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
  // What was opened as a file itself shows in the view.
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
  /** The system ends a page's process when it needs the memory, and leaves the view white. */
  const revive = (begin: () => void) => {
    const now = Date.now();
    ends.current = [...ends.current.filter((end) => now - end < ENDS_TIME), now];
    if (ends.current.length < MOST_ENDS) begin();
    else props.onError?.({ url: address, description: 'The system has ended the page again and again' });
  };
  const [isFull, setFull] = useState(false);
  // Only a touch fills the screen: without one, no page keeps anybody from going back.
  const isTouched = useRef(false);
  useEffect(() => {
    if (!isFull) return;
    // Back leaves the film, not the screen beneath it.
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
        // Android also tells of steps that a page takes within itself, and never of their end.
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
      // A text has no address to load it from again.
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
