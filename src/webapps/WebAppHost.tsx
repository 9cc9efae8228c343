import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { parseJson } from '../core/lib/parseJson';
import { session } from '../core/session/session';
import { originOf } from '../core/session/trustedOrigins';
import { showFailure } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SvgAssets } from '../core/theme/SvgAssets';
import {
  AttachmentPickerSheet,
  type AttachmentPickerSheetHandle,
} from '../media/pickers/AttachmentPickerSheet';
import { showIfStillFetching } from '../media/pickers/noticeWhilePicking';
import { useKeepAwake } from '../media/players/useKeepAwake';
import type { CompletedUpload } from '../media/uploads/requests';
import { deviceInfo } from '../platform/device';
import { AppHeader } from '../shell/navigation/headers/AppHeader';
import { AppKeyboardAvoidingView } from '../ui/AppKeyboardAvoidingView';
import { HasBottomPadding, useEdgesBelowHeader } from '../ui/bottomPadding';
import { AppEmptyDataView } from '../ui/EmptyDataView';
import { LoadingMask } from '../ui/LoadingMask';
import { openLink } from '../ui/openLink';
import { StatusBarConfiguration } from '../ui/StatusBarConfiguration';
import { useBackPress } from '../ui/useBackPress';
import { type PageMessage, WebPage, type WebPageHandle, type WebPageProps } from '../ui/WebPage';
import { viewportScript } from './pageScripts';
import { type WebAppAddress, webAppUrl } from './webAppUrl';

/**
 * A message between a web app and this app. A page can send anything, so check each field before you use it.
 */
export interface WebAppMessage {
  type: string;
  [field: string]: unknown;
}

interface WebAppUpload {
  /** One of `FileProcessing.FileContextTypes`. */
  contextType: number;
  /** Makes the message that gives the uploaded file to the page. */
  reply: (file: CompletedUpload, request: WebAppMessage) => WebAppMessage;
}

export interface WebAppHostHandle {
  /** Reaches only the web app, never another page, so the message may hold the session. */
  post(message: PageMessage): void;
  /** Runs in whatever page is shown: nothing secret may be in it. */
  run(script: string): void;
  /** Reloads the web app, which then asks for its context again. */
  reload(): void;
  /** Does what the back key does; false when that is to leave the screen. */
  goBack(): boolean;
}

type PageSettings = Pick<
  WebPageProps,
  | 'allowsAutoplay'
  | 'allowsCapture'
  | 'allowsFullscreenVideo'
  | 'allowsMixedMedia'
  | 'bounces'
  | 'isScrollEnabled'
  | 'leavesNoCookies'
  | 'onPlaceChange'
  | 'sessionOrigin'
  | 'sharesCookies'
>;

/** Everything that can differ between web apps. */
export interface WebAppHostProps extends PageSettings, WebAppAddress {
  ref?: Ref<WebAppHostHandle>;
  /** Functions that make the reply to a page that says it is ready, by the type of its message. */
  replies: Record<string, () => WebAppMessage | Promise<WebAppMessage>>;
  handlers?: Record<string, (message: WebAppMessage) => void>;
  /** The uploads that the page can ask for, by the type of its request. */
  uploads?: Record<string, WebAppUpload>;
  /** Types of messages by which the page asks to be closed. */
  closeTypes?: string[];
  onClose: () => void;
  /**
   * What the back key does: close the screen, go back within the page, or send the page this message once it
   * is ready. Without it the navigator goes back.
   */
  backKey?: 'close' | 'history' | WebAppMessage;
  /** Whether the web app can go back, if it reports that itself. */
  hasHistory?: boolean;
  /** Stays and offers another try when the page cannot be loaded. */
  staysOnError?: boolean;
  /** Covers the page only until it gets its first reply, instead of masking it until it has loaded. */
  hasCover?: boolean;
  /** Runs in each page that has loaded. */
  pageScript?: string;
  keepsAwake?: boolean;
  /** The screen has a header, which keeps clear of the status bar. */
  hasHeader?: boolean;
  statusBarColor?: string;
  pageStyle?: StyleProp<ViewStyle>;
  /** Shown below the page. */
  children?: ReactNode;
  testID?: string;
}

const UPLOAD_PAUSE = 300;
/**
 * How long a page may take to ask for the session, in milliseconds. After that a header with a back button
 * appears, as the page may never offer a way out.
 */
const PATIENCE = 10_000;

const rowOf = <Row,>(rows: Record<string, Row> | undefined, type: string): Row | undefined =>
  rows && Object.hasOwn(rows, type) ? rows[type] : undefined;

/** Shows a separately served web app, hands it the session when it asks, and does what it asks of the device. */
export function WebAppHost(props: WebAppHostProps) {
  const { service, address, route, hasCacheBuster, backKey, hasCover = false, closeTypes = [] } = props;
  const [openedAt, setOpenedAt] = useState(Date.now);
  const [isCovered, setCovered] = useState(hasCover);
  const [hasFailed, setFailed] = useState(false);
  const page = useRef<WebPageHandle>(null);
  const picker = useRef<AttachmentPickerSheetHandle>(null);
  const asked = useRef<{ upload: WebAppUpload; request: WebAppMessage } | null>(null);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [isAnswered, setAnswered] = useState(false);
  const [isSilent, setSilent] = useState(false);
  const url = webAppUrl({ service, address, route, hasCacheBuster }, openedAt);

  useKeepAwake(props.keepsAwake ?? false);
  useEffect(() => () => clearTimeout(pause.current), []);
  useEffect(() => {
    if (isAnswered) return;
    const timer = setTimeout(() => setSilent(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [isAnswered]);

  const post = (message: PageMessage) => page.current?.postMessage(message);

  const answer = async (reply: () => WebAppMessage | Promise<WebAppMessage>) => {
    setAnswered(true);
    setSilent(false);
    post(await reply());
    setCovered(false);
  };

  const handleMessage = (text: string) => {
    const message = parseJson<WebAppMessage>(text);
    if (typeof message?.type !== 'string') return;
    const { type } = message;
    const reply = rowOf(props.replies, type);
    const upload = rowOf(props.uploads, type);
    if (reply) void answer(reply);
    // A file that is still on its way would be given to the newest request.
    if (upload && !showIfStillFetching()) {
      asked.current = { upload, request: message };
      picker.current?.openAttachmentOptions(upload.contextType);
    }
    rowOf(props.handlers, type)?.(message);
    if (closeTypes.includes(type)) props.onClose();
  };

  const sendFile = (file: CompletedUpload) => {
    const answered = asked.current;
    asked.current = null;
    pause.current = setTimeout(() => {
      if (answered) post(answered.upload.reply(file, answered.request));
    }, UPLOAD_PAUSE);
  };

  const goBack = (): boolean => {
    if (backKey === 'close') props.onClose();
    else if (backKey === 'history') return page.current?.goBack(props.hasHistory) ?? false;
    else if (backKey && isAnswered) post(backKey);
    else return false;
    return true;
  };
  // In browsers, Back goes through the pages of the frame by itself, and reaches the app only after them.
  const isForBrowser = deviceInfo.isBrowser && backKey === 'history';
  useBackPress(goBack, backKey !== undefined && !isForBrowser);

  useImperativeHandle(props.ref, () => ({
    post,
    run: (script) => page.current?.injectJavaScript(script),
    reload: () => (hasCacheBuster ? setOpenedAt(Date.now()) : page.current?.reload()),
    goBack,
  }));

  const { cannotLoadPage } = CurrentLanguage.Language.module.emptyView;
  const fail = () => {
    if (props.staysOnError) {
      setFailed(true);
      return;
    }
    props.onClose();
    showFailure(cannotLoadPage);
  };
  const check = useEffectEvent(() => {
    if (url === '') fail();
  });
  useEffect(() => check(), []);

  /**
   * The camera permission is given to the app, so every page shown here could use it. Pages of other hosts
   * therefore open outside the app.
   */
  const isAtHome = (next: string) => {
    if (!isAnswered || originOf(next) === originOf(url) || session.isTrustedUrl(next)) return true;
    void openLink(next);
    return false;
  };

  const isStuck = !props.hasHeader && (hasFailed || isSilent);
  const edges = useEdgesBelowHeader();
  const { allowsCapture, pageScript = viewportScript } = props;
  return (
    <View style={styles.screen}>
      {isStuck && <AppHeader navigation={{ goBack: props.onClose }} />}
      <SafeAreaView
        edges={props.hasHeader || isStuck ? edges : undefined}
        style={styles.screen}
        testID={props.testID}
      >
        <StatusBarConfiguration
          androidBgColor={props.statusBarColor}
          isOnLight={!props.hasHeader && !isStuck}
        />
        <AppKeyboardAvoidingView style={styles.page}>
          {url === '' ? (
            <AppEmptyDataView isSVG icon={SvgAssets.pugVIEW} width={150} height={150} text={cannotLoadPage} />
          ) : (
            <WebPage
              ref={page}
              url={url}
              pausesWhenCovered
              style={props.pageStyle}
              injectedJavaScript={pageScript}
              onCommand={handleMessage}
              onLoadStart={() => {
                setAnswered(false);
                setFailed(false);
                setCovered(hasCover);
              }}
              onLoadEnd={() => setCovered(false)}
              onError={fail}
              onPlaceChange={props.onPlaceChange}
              allowNavigation={allowsCapture ? isAtHome : undefined}
              loadingText={hasCover ? null : CurrentLanguage.Language.common.fetchingView.loadingText}
              errorText={cannotLoadPage}
              allowsAutoplay={props.allowsAutoplay}
              allowsCapture={allowsCapture}
              allowsFullscreenVideo={props.allowsFullscreenVideo}
              allowsMixedMedia={props.allowsMixedMedia}
              bounces={props.bounces ?? false}
              isScrollEnabled={props.isScrollEnabled}
              leavesNoCookies={props.leavesNoCookies}
              sessionOrigin={props.sessionOrigin}
              sharesCookies={props.sharesCookies}
            />
          )}
          {isCovered && !hasFailed && (
            <View style={styles.cover}>
              <LoadingMask color={CurrentTheme.Theme.PRIMARYCOLOR} style={styles.white} />
            </View>
          )}
        </AppKeyboardAvoidingView>
        <HasBottomPadding value>{props.children}</HasBottomPadding>
        {props.uploads && <AttachmentPickerSheet ref={picker} onUploadComplete={sendFile} />}
      </SafeAreaView>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  page: { flex: 1 },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  white: { backgroundColor: Theme.WHITE },
});
