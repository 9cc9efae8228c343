import { memo, useMemo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { ColorHelper } from '../core/theme/ColorHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { FontSizes } from '../core/theme/fonts';
import { readableOn } from '../core/theme/readableOn';
import { blockSpans, type HtmlSpan } from './html/blocks';
import { HtmlBlocks, type HtmlDrawing, HtmlText } from './html/HtmlBlocks';
import { layOutHtml } from './html/layOutHtml';
import { type HtmlElement, type HtmlNode, parseHtml } from './html/parseHtml';
import { openInApp } from './openInApp';
import { openLink } from './openLink';

export interface HtmlViewProps
  extends Partial<
    Pick<
      HtmlDrawing,
      'renderImage' | 'renderFrame' | 'renderBullet' | 'listGap' | 'allowFontScaling' | 'hasPaper'
    >
  > {
  html: string | null | undefined;
  style?: StyleProp<ViewStyle>;
  /** The style of plain text; headings and other elements take their size from it. */
  textStyle?: StyleProp<TextStyle>;
  /**
   * Styles by tag, such as `p` or `h2`, on top of the app's own. Pass the same object at each render, or the
   * HTML is parsed again.
   */
  tagStyles?: Record<string, TextStyle | undefined>;
  /**
   * The colour behind the HTML, where that isn't a page's usual white: colours that can't be read on it give way,
   * and drawings get white behind them, unless `hasPaper` is false.
   */
  ground?: string;
  /** Shows only the text, cut after this many lines. */
  numberOfLines?: number;
  omitImages?: boolean;
  /** Called for web, mail and telephone links; without it they open outside the app. */
  onLinkPress?: (url: string) => void;
  /**
   * Changes an element before it is drawn, parents first. Pass the same function at each render, or the HTML
   * is parsed again.
   */
  alterElement?: (element: HtmlElement) => void;
  testID?: string;
}

const follow = (url: string) => {
  if (!openInApp(url)) void openLink(url);
};

function alter(nodes: HtmlNode[], change: (element: HtmlElement) => void) {
  for (const node of nodes) {
    if (typeof node === 'string') continue;
    change(node);
    alter(node.children, change);
  }
}

/** Decks of flashcards bring their own colour: it may be invalid or transparent. */
const isSolid = (color: string | undefined) =>
  color !== undefined && ColorHelper.valid(color) && ColorHelper(color).css().startsWith('rgb(');

/** Nearly white text is meant for a coloured block, and a text that is cut has no blocks. */
function withoutWhite(span: HtmlSpan): HtmlSpan {
  const { color, backgroundColor, ...style } = span.style;
  const isWhite = color && !backgroundColor && /^#(?:[d-f].){3}$/.test(ColorHelper(String(color)).hex());
  return isWhite ? { ...span, style } : span;
}

/** Draws HTML from servers and people: texts, lists, tables, links and pictures, and nothing that could run. */
export const HtmlView = memo(function HtmlView(props: HtmlViewProps) {
  const { html, tagStyles, alterElement, numberOfLines, onLinkPress = follow } = props;
  const ground = isSolid(props.ground) ? props.ground : undefined;
  const textStyle = {
    fontSize: FontSizes.NORMAL,
    color: CurrentTheme.Theme.TEXTCOLOR,
    ...StyleSheet.flatten(props.textStyle),
  };
  const { fontSize: size } = textStyle;
  const color = String(textStyle.color);
  const blocks = useMemo(() => {
    const nodes = parseHtml(html ?? '');
    if (alterElement) alter(nodes, alterElement);
    return layOutHtml(nodes, { size, tagStyles });
  }, [html, size, tagStyles, alterElement]);

  const isLight = readableOn('#FFFFFF', color) !== color;
  const drawing: HtmlDrawing = {
    textStyle,
    allowFontScaling: props.allowFontScaling ?? AppHelper.allowFontScaling,
    omitImages: props.omitImages ?? false,
    onLinkPress,
    renderImage: props.renderImage,
    renderFrame: props.renderFrame,
    renderBullet: props.renderBullet,
    listGap: props.listGap,
    // Light text is on a dark background, where the blue of links can't be read.
    linkColor: isLight ? color : undefined,
    ground,
    hasPaper: props.hasPaper ?? ground !== undefined,
  };
  return (
    <View style={props.style} testID={props.testID}>
      {numberOfLines ? (
        <HtmlText
          spans={blockSpans(blocks).map((span) => (isLight ? span : withoutWhite(span)))}
          drawing={drawing}
          numberOfLines={numberOfLines}
        />
      ) : (
        <HtmlBlocks blocks={blocks} drawing={drawing} />
      )}
    </View>
  );
});
