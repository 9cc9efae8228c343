import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { isSameAddress } from '../core/lib/isSameAddress';
import { originOf } from '../core/session/trustedOrigins';
import { SvgAssets } from '../core/theme/SvgAssets';
import { WebView, type WebViewHandle, type WebViewPlace, type WebViewProps } from '../platform/webView';
import { AppEmptyDataView } from './EmptyDataView';
import { LoadingMask } from './LoadingMask';
import { openLink } from './openLink';
import { type PageScroll, readPageScroll, scrollScript } from './pageScroll';
import { postingScript } from './postingScript';

export type PageMessage = string | object;

export interface WebPageHandle {
  /**
   * Posts to the page's "message" listeners, as text or as an object. It reaches pages of `sessionOrigin` alone,
   * so it may carry the session; a message without secrets can be let out to any page with `'*'`.
   */
  postMessage(data: PageMessage, targetOrigin?: string): void;
  /** Runs a script in whatever page is shown: nothing secret may be in it. */
  injectJavaScript(script: string): void;
  reload(): void;
  /** False when there was no page to go back to; a page that moves within itself may know better. */
  goBack(hasHistory?: boolean): boolean;
}

type PassedOn =
  | 'injectedJavaScriptBeforeContentLoaded'
  | 'onLoadStart'
  | 'onPlaceChange'
  | 'isPrivate'
  | 'userAgent'
  | 'allowsAutoplay'
  | 'allowsFullscreenVideo'
  | 'allowsCapture'
  | 'deniesCapture'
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
  /** Hears the pages of the address that was opened, also after it led elsewhere by itself. */
  onMessage?: (data: string, sender?: string) => void;
  /**
   * For whatever steers the app: hears the organisation's own servers alone. Where the message comes from counts, not
   * the address that was opened.
   */
  onCommand?: (data: string) => void;
  /**
   * Further origins to hear, for pages that end at another address than they began; `'*'` hears them all, `'shown'`
   * whichever page is shown, but no stranger's frame within it.
   */
  messageOrigins?: string[] | '*' | 'shown';
  /** Posted to the page each time it has loaded; a function is asked at that moment. */
  session?: PageMessage | (() => PageMessage);
  /** The only origin that gets the session; that of `url`, or where it leads, unless said otherwise. */
  sessionOrigin?: string;
  /** Of whatever page is shown, also when it changes its size. */
  onScroll?: (scroll: PageScroll) => void;
  onLoadEnd?: (event: { url: string }) => void;
  onError?: (error: { url: string; description: string }) => void;
  /** False keeps the page from going to an address. */
  allowNavigation?: (url: string) => boolean;
  /** Null leaves the waiting to the screen. */
  loadingText?: string | null;
  /** What stands in the page's place when it cannot be loaded. */
  errorText?: string;
}

const PAGE = /^(?:https?|about|blob):/i;
const UNSAFE = /^(?:about|blob|javascript|data|file|content|vbscript):/i;
const SERVER_ERROR = 500;

/** Shows an outside page, and speaks only with the page that was opened. */
export function WebPage(props: WebPageProps) {
  const { url, loadingText = CurrentLanguage.Language.common.fetchingView.loadingInProgress } = props;
  const sessionOrigin = originOf(props.sessionOrigin ?? url);
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const view = useRef<WebViewHandle>(null);
  const place = useRef<WebViewPlace | null>(null);
  /** Where the address led by itself. */
  const landing = useRef<string | null>(null);
  const isTouched = useRef(false);
  /** Where the view is going, also when it leaves from there before it has arrived. */
  const heading = useRef<string | null>(null);
  /** Said by pages of which nobody knows yet whether they are shown. */
  const early = useRef<{ data: string; url: string }[]>([]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each address and each attempt begins afresh
  useEffect(() => {
    landing.current = null;
    place.current = null;
    heading.current = null;
    early.current = [];
    isTouched.current = false;
    setFailed(false);
  }, [url, attempt]);

  const retry = () => setAttempt((count) => count + 1);

  /** An address may lead by itself to another of the servers that get the session anyway. */
  const getHome = () =>
    !props.sessionOrigin && landing.current && AppHelper.isTrustedUrl(landing.current)
      ? landing.current
      : sessionOrigin;
  const postMessage = (data: PageMessage, targetOrigin = getHome()) =>
    view.current?.injectJavaScript(postingScript(data, targetOrigin));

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

  const hear: WebViewProps['onMessage'] = ({ data, url: sender }) => {
    const scroll = props.onScroll && readPageScroll(data);
    if (scroll) {
      props.onScroll?.(scroll);
      return;
    }
    const origin = originOf(sender);
    if (!origin) return;
    if (AppHelper.isTrustedUrl(origin)) props.onCommand?.(data);
    // Pages speak before they have loaded to the end.
    landing.current ??= origin;
    const { messageOrigins = [] } = props;
    const isShownHeard = messageOrigins === 'shown';
    const heard = isShownHeard
      ? [url, place.current?.url, heading.current]
      : [url, landing.current, ...messageOrigins];
    if (messageOrigins === '*' || heard.map(originOf).includes(origin)) props.onMessage?.(data, sender);
    else if (isShownHeard) early.current.push({ data, url: sender });
  };

  const finish = (event: { url: string }) => {
    landing.current ??= originOf(event.url);
    const { session } = props;
    if (session) postMessage(typeof session === 'function' ? session() : session);
    props.onLoadEnd?.(event);
  };

  const fail = (error: { url: string; description: string }) => {
    setFailed(true);
    props.onError?.(error);
  };

  /** No page calls anybody by itself, nor twice for one touch. */
  const openAfterTouch = (address: string) => {
    if (isTouched.current) void openLink(address);
    isTouched.current = false;
  };

  const decide: WebViewProps['shouldStartLoad'] = ({ url: next, isTopFrame }) => {
    // What left the frame that withholds camera and microphone would get them.
    const leavesFrame = isTopFrame && props.deniesCapture && PlatformHelper.isAndroid();
    if (!leavesFrame && isSameAddress(next, url)) return true;
    if (!leavesFrame && PAGE.test(next)) {
      if (!isTopFrame) return true;
      const isAllowed = props.allowNavigation?.(next) ?? true;
      if (isAllowed) heading.current = next;
      return isAllowed;
    }
    if (UNSAFE.test(next)) return !isTopFrame;
    // Mail, telephone numbers and other apps
    openAfterTouch(next);
    return false;
  };

  const { injectedJavaScript } = props;
  if (hasFailed) {
    return (
      <View style={[styles.page, props.style]} testID={props.testID}>
        <AppEmptyDataView
          showRetryButton
          icon={SvgAssets.pugVIEW}
          width={150}
          height={150}
          text={props.errorText ?? CurrentLanguage.Language.common.emptyView.sorryWeAreLost}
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
      onMessage={hear}
      onLoadStart={props.onLoadStart}
      onLoadEnd={finish}
      onError={fail}
      onHttpError={({ url: failed, statusCode }) => {
        // Below that, the page itself says what is wrong, or is an app that answers every address.
        if (statusCode >= SERVER_ERROR) fail({ url: failed, description: String(statusCode) });
      }}
      onPlaceChange={(next) => {
        place.current = next;
        props.onPlaceChange?.(next);
        const isShown = (said: { url: string }) => originOf(said.url) === originOf(next.url);
        const heard = early.current.filter(isShown);
        early.current = early.current.filter((said) => !isShown(said));
        for (const said of heard) props.onMessage?.(said.data, said.url);
      }}
      onTouch={() => {
        isTouched.current = true;
      }}
      shouldStartLoad={decide}
      onDownload={openAfterTouch}
      isPrivate={props.isPrivate}
      userAgent={props.userAgent}
      allowsAutoplay={props.allowsAutoplay}
      allowsFullscreenVideo={props.allowsFullscreenVideo}
      allowsCapture={props.allowsCapture}
      deniesCapture={props.deniesCapture}
      isPdf={props.isPdf}
      allowsMixedMedia={props.allowsMixedMedia}
      allowsPackages={props.allowsPackages}
      sharesCookies={props.sharesCookies}
      isScrollEnabled={props.isScrollEnabled}
      bounces={props.bounces}
      renderLoading={
        loadingText === null ? undefined : () => <LoadingMask text={loadingText} style={styles.loading} />
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  loading: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
});
