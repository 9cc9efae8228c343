import { createElement, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FRAME_RIGHTS } from './framedPage';
import { openPopup, watchPopup } from './signInPage.web';
import type { WebViewProps } from './webView';
import { framePageScript } from './webViewFrame';

/** Some browsers that the app supports lack `URL.canParse` and `URL.parse`. */
function parseUrl(url: string, base?: string): URL | undefined {
  try {
    return new URL(url, base);
  } catch {
    return undefined;
  }
}

const originOf = (url: string): string => parseUrl(url, window.location.href)?.origin ?? '';

/** Rights of a posted page that has the app's own origin: it must not read what the app stores. */
const FENCED = 'allow-scripts allow-forms allow-popups';

function allowedFor({ allowsCapture, deniesCapture }: WebViewProps): string {
  const allowed = ['autoplay', 'fullscreen', 'clipboard-write'];
  if (allowsCapture) allowed.push('camera', 'microphone');
  // Without it, Chrome shows nothing once the page continues to a server within the company.
  if (!deniesCapture) allowed.push('local-network-access');
  return allowed.join('; ');
}

function rightsOf(uri: string, { deniesCapture }: Partial<WebViewProps>): string {
  if (!deniesCapture) return `${FRAME_RIGHTS} allow-downloads allow-modals`;
  return originOf(uri) === window.location.origin ? FENCED : FRAME_RIGHTS;
}

const PDF = /^[^?#]+\.pdf(?:[?#]|$)/i;

/** Shows a page in a frame or a window. Pages of other origins need `framePageScript` to talk to the app. */
export function WebView({ ref, ...props }: WebViewProps) {
  const { source } = props;
  const uri = 'uri' in source ? source.uri : '';
  const frame = useRef<HTMLIFrameElement>(null);
  const popup = useRef<Window>(null);
  const [isFramed, setFramed] = useState(!props.onWindowClosed);
  const [isLoading, setLoading] = useState(true);
  const [visit, setVisit] = useState(0);

  const injectJavaScript = (script: string, targetOrigin: string | null = '*') => {
    // The frame may show another page by now. The browser delivers the script only to this origin.
    const opened = uri ? originOf(uri) : '*';
    const origin = targetOrigin === '*' ? opened : targetOrigin;
    // Addresses that lead to no server, such as "https://" or "mailto:…", have no origin: browsers would
    // throw.
    if (!origin || origin === 'null') return;
    frame.current?.contentWindow?.postMessage({ type: 'korval:frame-script', script }, origin);
  };

  useImperativeHandle(ref, () => ({
    injectJavaScript,
    goBack: () => window.history.back(),
    reload: () => setVisit((count) => count + 1),
  }));

  const handleMessage = useEffectEvent((event: MessageEvent) => {
    const page = popup.current ?? frame.current?.contentWindow;
    if (!page || event.source !== page) return;
    const { type, data, url, title } = event.data ?? {};
    // Trust `event.origin`, which the browser sets, and not the address that the page sends.
    const sender = event.origin === 'null' ? '' : event.origin;
    if (type === 'korval:frame-message')
      props.onMessage?.({ data, url: sender === originOf(uri) ? uri : sender });
    if (type === 'korval:frame-place') {
      const place = sender === originOf(url) ? url : sender;
      props.onPlaceChange?.({ url: place, title, isLoading: false, canGoBack: false });
    }
  });
  useEffect(() => {
    const listen = (event: MessageEvent) => handleMessage(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  const start = useEffectEvent(() => {
    setLoading(true);
    props.onLoadStart?.({ url: uri });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address and each reload is a load of its own
  useEffect(() => start(), [uri, visit]);

  const leave = useEffectEvent(() => props.onWindowClosed?.());
  // biome-ignore lint/correctness/useExhaustiveDependencies: each reload opens the page again
  useEffect(() => {
    if (isFramed) return;
    popup.current = openPopup(uri);
    if (popup.current) return watchPopup(popup.current, () => leave());
    // The browser has blocked the window. Some pages can be framed anyway.
    setFramed(true);
  }, [uri, visit, isFramed]);

  const finish = () => {
    setLoading(false);
    if (props.injectedJavaScript) injectJavaScript(props.injectedJavaScript);
    props.onLoadEnd?.({ url: uri });
  };

  // A ".pdf" address may lead to any web page. Where any user may have posted it, the frame keeps its
  // restrictions, even though a real PDF then doesn't show.
  const isPdf = props.isPdf || (!props.deniesCapture && PDF.test(uri));
  const page =
    'html' in source
      ? {
          srcDoc: `<script>${framePageScript}${props.injectedJavaScriptBeforeContentLoaded ?? ''}</script>${source.html}`,
          sandbox: FENCED,
        }
      : { src: uri, ...(!isPdf && { sandbox: rightsOf(uri, props) }) };

  return (
    <View style={[styles.view, props.style]} testID={props.testID}>
      {isFramed &&
        createElement('iframe', {
          // A new frame for each address: a changed address would add a step to the browser's Back.
          key: `${visit} ${uri}`,
          ref: frame,
          ...page,
          // For screen readers: the name of the site that the frame shows.
          title: parseUrl(uri)?.hostname || document.title,
          allow: allowedFor(props),
          style: { border: 0, width: '100%', height: '100%' },
          onLoad: finish,
        })}
      {/* No loading view for a PDF: not every browser reports when it has loaded. */}
      {isLoading && !isPdf && props.renderLoading ? (
        <View style={StyleSheet.absoluteFill}>{props.renderLoading(!isFramed)}</View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ view: { flex: 1, overflow: 'hidden' } });
