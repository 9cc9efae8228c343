import { createElement, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FRAME_RIGHTS } from './framedPage';
import type { WebViewProps } from './webView';
import { framePageScript } from './webViewFrame';

/** `URL.canParse` and `URL.parse` are newer than some of the browsers that the app is made for. */
function parseUrl(url: string, base?: string): URL | undefined {
  try {
    return new URL(url, base);
  } catch {
    return undefined;
  }
}

const originOf = (url: string): string => parseUrl(url, window.location.href)?.origin ?? '';

/** What a page may do that comes from a post but lies beside the app: it must not reach what the app keeps here. */
const FENCED = 'allow-scripts allow-forms allow-popups';

function rightsOf(uri: string, { deniesCapture }: Partial<WebViewProps>): string {
  if (!deniesCapture) return `${FRAME_RIGHTS} allow-downloads allow-modals`;
  return originOf(uri) === window.location.origin ? FENCED : FRAME_RIGHTS;
}

const PDF = /^[^?#]+\.pdf(?:[?#]|$)/i;

/** A frame. Pages of other origins take part when they carry `framePageScript`. */
export function WebView({ ref, ...props }: WebViewProps) {
  const { source } = props;
  const uri = 'uri' in source ? source.uri : '';
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoading, setLoading] = useState(true);
  const [visit, setVisit] = useState(0);

  const injectJavaScript = (script: string) =>
    // Scripts may carry the session: they go to the origin that was opened, wherever the frame is now.
    frame.current?.contentWindow?.postMessage(
      { type: 'korval:frame-script', script },
      uri ? originOf(uri) : '*',
    );

  useImperativeHandle(ref, () => ({
    injectJavaScript,
    goBack: () => window.history.back(),
    reload: () => setVisit((count) => count + 1),
    stopLoading: () => setLoading(false),
  }));

  const hear = useEffectEvent((event: MessageEvent) => {
    if (!frame.current || event.source !== frame.current.contentWindow) return;
    const { type, data, url, title } = event.data ?? {};
    // Only the browser's word counts for where a message comes from.
    const sender = event.origin === 'null' ? '' : event.origin;
    if (type === 'korval:frame-message')
      props.onMessage?.({ data, url: sender === originOf(uri) ? uri : sender });
    if (type === 'korval:frame-place') {
      const place = sender === originOf(url) ? url : sender;
      props.onPlaceChange?.({ url: place, title, isLoading: false, canGoBack: false });
    }
  });
  useEffect(() => {
    const listen = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, []);

  const start = useEffectEvent(() => {
    setLoading(true);
    props.onLoadStart?.({ url: uri });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address and each reload is a load of its own
  useEffect(() => start(), [uri, visit]);

  const finish = () => {
    setLoading(false);
    if (props.injectedJavaScript) injectJavaScript(props.injectedJavaScript);
    props.onLoadEnd?.({ url: uri });
  };

  // Behind such an address may lie any page: where anybody may have put it, a document goes without being shown.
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
      {createElement('iframe', {
        // A frame that changes its address adds a step to the browser's Back.
        key: `${visit} ${uri}`,
        ref: frame,
        ...page,
        // What screen readers call the frame: whose page it is.
        title: parseUrl(uri)?.hostname || document.title,
        allow: `autoplay; fullscreen; clipboard-write${props.allowsCapture ? '; camera; microphone' : ''}`,
        style: { border: 0, width: '100%', height: '100%' },
        onLoad: finish,
      })}
      {/* Not every browser says when a document is there. */}
      {isLoading && !isPdf && props.renderLoading ? (
        <View style={StyleSheet.absoluteFill}>{props.renderLoading()}</View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ view: { flex: 1, overflow: 'hidden' } });
