import { memo, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontSizes } from '../../core/theme/fonts';
import { Utilities } from '../../core/utilities/Utilities';
import { deviceInfo } from '../../platform/device';
import { AppText, TextType } from '../../ui/AppText';
import { HtmlView } from '../../ui/HtmlView';
import type { HtmlFrameData } from '../../ui/html/blocks';
import { type HtmlNode, hasTag, parseHtml } from '../../ui/html/parseHtml';
import { plainText } from '../../ui/html/plainText';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { useInView } from '../../ui/useInView';
import { WebPage } from '../../ui/WebPage';

interface BuzzPostBodyProps {
  content: string;
  /** Shows the whole post, not just its first lines. */
  showAll: boolean;
  /** In the list, a tap on an embedded web page opens the post. */
  isInBuzzList: boolean;
}

const SHORT = 3;
const RATIO = 16 / 9;
/** A page within a post is at most four times as high as wide: whoever reads on can scroll past it. */
const MIN_RATIO = 1 / 4;

function PostPage({ url, onEnd }: { url: string; onEnd: () => void }) {
  // In browsers, a page can take the keyboard by itself. Beneath another screen, it would get what people type
  // there, passwords included.
  const isInView = useInView();
  if (deviceInfo.isBrowser && !isInView) return null;
  return (
    <WebPage
      url={url}
      // Anybody can embed a page in a post: keep it from the camera and the microphone.
      deniesCapture
      loadingText={null}
      onLoadEnd={onEnd}
      onError={onEnd}
      style={StyleSheet.absoluteFill}
    />
  );
}

/** Everybody who sees a post loads all of its pages at once. If there are more than these, they become links. */
const MAX_FRAMES = 5;

/** Only frames with a whole address are drawn. */
const countFrames = (nodes: HtmlNode[]): number =>
  nodes.reduce((count, node) => {
    if (typeof node === 'string') return count;
    const isFrame = node.tag === 'iframe' && Boolean(node.attributes.src);
    return count + Number(isFrame) + countFrames(node.children);
  }, 0);

function RichBody({ html, isInBuzzList }: { html: string; isInBuzzList: boolean }) {
  const [webViewLoadingState, setWebViewLoadingState] = useState(false);
  const frames = useMemo(() => (/<iframe/i.test(html) ? countFrames(parseHtml(html)) : 0), [html]);
  const isFramed = frames > 0 && frames <= MAX_FRAMES;
  const renderFrame = useCallback(
    ({ src, width, height }: HtmlFrameData) => (
      <View
        key={src}
        style={{
          width: '100%',
          aspectRatio: width && height ? Math.max(width / height, MIN_RATIO) : RATIO,
        }}
      >
        <PostPage url={src} onEnd={() => setWebViewLoadingState(true)} />
      </View>
    ),
    [],
  );
  return (
    <View style={isFramed && isInBuzzList && styles.untouched}>
      <HtmlView html={html} textStyle={styles.rich} renderFrame={isFramed ? renderFrame : undefined} />
      {isFramed && !webViewLoadingState && <LoadingMask size={IndicatorSize.SMALL} style={styles.loading} />}
    </View>
  );
}

/** What a post says: plain text, or text with headings, pictures and videos. */
export const BuzzPostBody = memo(function BuzzPostBody(props: BuzzPostBodyProps) {
  const { content, showAll, isInBuzzList } = props;
  const text = Utilities.sanitizeForXSS(content);
  if (AppHelper.isRichText(content) && hasTag(content)) {
    return <RichBody html={text} isInBuzzList={isInBuzzList} />;
  }
  return (
    <AppText
      linkify
      // Android ends a selectable text at its last line without "…".
      selectable={showAll || !PlatformHelper.isAndroidApp()}
      type={TextType.SNORMAL}
      numberOfLines={showAll ? undefined : SHORT}
      ellipsizeMode="tail"
      style={styles.plain}
    >
      {plainText(text)}
    </AppText>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  plain: { color: Theme.TEXTCOLORTHREE },
  rich: { fontSize: FontSizes.SMALL, color: Theme.TEXTCOLORTHREE },
  untouched: { pointerEvents: 'none' },
  loading: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: 200,
    pointerEvents: 'none',
    backgroundColor: Theme.TRANSPARENT,
  },
});
