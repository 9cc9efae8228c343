import { Fragment, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { readableOn } from '../../core/theme/readableOn';
import { AppText } from '../AppText';
import { SideScroll } from '../lists/SideScroll';
import { directionStyle, weightOf } from '../textStyles';
import type { HtmlBlock, HtmlCell, HtmlFrameData, HtmlPictureData, HtmlSpan } from './blocks';
import { frameLink } from './frameLink';
import { HtmlPicture } from './HtmlPicture';
import { linkLook } from './htmlLooks';

export interface HtmlDrawing {
  textStyle: TextStyle & { fontSize: number };
  allowFontScaling: boolean;
  omitImages: boolean;
  onLinkPress: (url: string) => void;
  renderImage?: (picture: HtmlPictureData) => ReactNode;
  renderFrame?: (frame: HtmlFrameData) => ReactNode;
  renderBullet?: (textStyle: TextStyle & { fontSize: number }) => ReactNode;
  /** The space between the items of a list. */
  listGap?: number;
  /** The colour of links on a background where the app's own cannot be read. */
  linkColor?: string;
  /** The colour behind the texts, where their own colours give way if they can't be read on it. */
  ground?: string;
  /** Puts white behind pictures, as drawings without a background are made for white pages. */
  hasPaper?: boolean;
}

const LINE_HEIGHT = 1.4;
const LIST_GAP = 4;
const WIDE_TABLE = 3;
const COLUMN_WIDTH = 120;
const LEAST_CONTRAST = 2;
/** The least contrast on a nearly white background: only text that is nearly white itself has less. */
const LEAST_ON_PALE = 1.6;
const PALE = /^#(?:[ef].){3}$/;
const WHITE = '#ffffff';

/** The page shines through a transparent colour, so its usual text colour can still be read. */
const isTransparent = (color: string) => color.startsWith('rgba');

interface LinkEvent {
  preventDefault?: () => void;
}

/** Colours that can't be read on their ground give way to white or black. */
function colorOf({ style, href }: HtmlSpan, { linkColor, textStyle, ground }: HtmlDrawing) {
  const color = href && linkColor && style.color === linkLook().color ? linkColor : style.color;
  if (!ground) return color;
  const marker = String(style.backgroundColor ?? '');
  const behind = marker && !isTransparent(marker) ? marker : ground;
  const shade = ColorHelper(behind).hex();
  // Authors write on white: the colours that they have chosen there stay, even pale ones.
  if (shade === WHITE) return color;
  const contrast = PALE.test(shade) ? LEAST_ON_PALE : LEAST_CONTRAST;
  return readableOn(behind, String(color ?? textStyle.color), contrast);
}

function HtmlSpans({ spans, drawing }: { spans: HtmlSpan[]; drawing: HtmlDrawing }) {
  return spans.map((span, index) => {
    const { text, href } = span;
    const { fontFamily } = span.style;
    const style = {
      ...span.style,
      ...(fontFamily && { fontWeight: weightOf(fontFamily) }),
      color: colorOf(span, drawing),
    };
    if (!href) {
      return (
        <Text key={index} allowFontScaling={drawing.allowFontScaling} style={style}>
          {text}
        </Text>
      );
    }
    const follow = (event?: LinkEvent) => {
      event?.preventDefault?.();
      drawing.onLinkPress(href);
    };
    return (
      <Text
        key={index}
        allowFontScaling={drawing.allowFontScaling}
        accessibilityRole="link"
        // In browsers, `href` makes this a real link, which the keyboard reaches.
        {...{ href }}
        onPress={follow}
        style={style}
      >
        {text}
      </Text>
    );
  });
}

interface HtmlTextProps {
  spans: HtmlSpan[];
  drawing: HtmlDrawing;
  heading?: number;
  align?: TextStyle['textAlign'];
  numberOfLines?: number;
}

export function HtmlText({ spans, drawing, heading, align, numberOfLines }: HtmlTextProps) {
  const { textStyle, allowFontScaling } = drawing;
  const largest = Math.max(textStyle.fontSize, ...spans.map(({ style }) => style.fontSize ?? 0));
  const isSmall = spans.every(({ style }) => (style.fontSize ?? textStyle.fontSize) < textStyle.fontSize);
  return (
    <AppText
      allowFontScaling={allowFontScaling}
      accessibilityRole={heading ? 'header' : undefined}
      {...(heading && { 'aria-level': heading })}
      numberOfLines={numberOfLines}
      lineHeight={
        (largest === textStyle.fontSize && !isSmall && textStyle.lineHeight) || largest * LINE_HEIGHT
      }
      style={[
        directionStyle(spans.map(({ text }) => text).join('')),
        textStyle,
        align && { textAlign: align },
      ]}
    >
      <HtmlSpans spans={spans} drawing={drawing} />
    </AppText>
  );
}

/**
 * For content on a coloured background: texts without a colour of their own get one that can be read there.
 */
function onGround(drawing: HtmlDrawing, background: string): HtmlDrawing {
  if (isTransparent(background)) return drawing;
  const color = readableOn(background, String(drawing.textStyle.color));
  const linkColor = readableOn(background, String(linkLook().color));
  const ground = drawing.ground && background;
  return { ...drawing, linkColor, ground, hasPaper: false, textStyle: { ...drawing.textStyle, color } };
}

function Table({ rows, drawing }: { rows: HtmlCell[][]; drawing: HtmlDrawing }) {
  const columns = Math.max(...rows.map((row) => row.reduce((sum, { span }) => sum + span, 0)));
  const isWide = columns > WIDE_TABLE;
  const line = { borderColor: CurrentTheme.Theme.SILVER };
  const drawn = (
    <View style={[styles.table, line, isWide && { width: columns * COLUMN_WIDTH }]}>
      {rows.map((row, index) => (
        <View key={index} style={[styles.row, line]}>
          {row.map(({ blocks, span, background }, column) => (
            <View key={column} style={[styles.cell, line, { flex: span, backgroundColor: background }]}>
              <HtmlBlocks blocks={blocks} drawing={background ? onGround(drawing, background) : drawing} />
            </View>
          ))}
        </View>
      ))}
    </View>
  );
  return isWide ? <SideScroll horizontal>{drawn}</SideScroll> : drawn;
}

function Marker({ marker, drawing }: { marker?: string; drawing: HtmlDrawing }) {
  const { renderBullet, textStyle, allowFontScaling } = drawing;
  if (marker === '') return <View style={styles.marker} />;
  if (!marker && renderBullet) return renderBullet(textStyle);
  return (
    <AppText
      allowFontScaling={allowFontScaling}
      lineHeight={textStyle.lineHeight ?? textStyle.fontSize * LINE_HEIGHT}
      style={[textStyle, styles.marker]}
    >
      {marker ?? '•'}
    </AppText>
  );
}

function content(block: HtmlBlock, drawing: HtmlDrawing): ReactNode {
  switch (block.kind) {
    case 'text':
      return <HtmlText {...block} drawing={drawing} />;
    case 'picture': {
      if (drawing.omitImages) return null;
      const { renderImage, onLinkPress, hasPaper } = drawing;
      return renderImage ? (
        renderImage(block.picture)
      ) : (
        <HtmlPicture
          key={block.picture.src}
          picture={block.picture}
          onLinkPress={onLinkPress}
          hasPaper={hasPaper}
        />
      );
    }
    case 'frame':
      return (
        drawing.renderFrame?.(block.frame) ?? (
          <HtmlText spans={[frameLink(block.frame)]} align={block.align} drawing={drawing} />
        )
      );
    case 'rule':
      return <View style={[styles.rule, { backgroundColor: CurrentTheme.Theme.SILVER }]} />;
    case 'list':
      return (
        <View role="list" style={{ gap: drawing.listGap ?? LIST_GAP }}>
          {block.items.map(({ marker, indent, blocks }, index) => (
            <View key={index} role="listitem" style={[styles.item, { marginStart: indent }]}>
              <Marker marker={marker} drawing={drawing} />
              <View style={styles.itemContent}>
                <HtmlBlocks blocks={blocks} drawing={drawing} />
              </View>
            </View>
          ))}
        </View>
      );
    case 'table':
      return <Table rows={block.rows} drawing={drawing} />;
    case 'quote':
      return (
        <View
          style={[
            styles.quote,
            { borderColor: ColorHelper(CurrentTheme.Theme.PRIMARYCOLOR).alpha(0.4).css() },
          ]}
        >
          <HtmlBlocks blocks={block.blocks} drawing={drawing} />
        </View>
      );
    case 'colored':
      return (
        <View style={[styles.colored, { backgroundColor: block.background }]}>
          <HtmlBlocks blocks={block.blocks} drawing={onGround(drawing, block.background)} />
        </View>
      );
  }
}

const places = { center: 'center', right: 'flex-end', justify: 'flex-start' } as const;

function frameStyle(block: HtmlBlock, before: HtmlBlock | undefined): StyleProp<object> {
  const { align, indent, isApartBefore } = block;
  return [
    before && (isApartBefore || before.isApartAfter) && styles.apart,
    indent ? { marginStart: indent } : undefined,
    align && block.kind === 'picture' ? { alignItems: places[align] } : undefined,
  ];
}

/** Draws the blocks below each other. */
export function HtmlBlocks({ blocks, drawing }: { blocks: HtmlBlock[]; drawing: HtmlDrawing }) {
  return blocks.map((block, index) => {
    const drawn = content(block, drawing);
    if (drawn === null) return <Fragment key={index} />;
    return (
      <View key={index} style={frameStyle(block, blocks[index - 1])}>
        {drawn}
      </View>
    );
  });
}

const styles = StyleSheet.create({
  apart: { marginTop: 10 },
  rule: { height: 1, marginVertical: 8 },
  item: { flexDirection: 'row' },
  // With `flex: 1`, phones leave it no width in a view that is only as wide as its content.
  itemContent: { flexGrow: 1, flexShrink: 1 },
  marker: { flexShrink: 0, minWidth: 20, marginEnd: 4 },
  table: { width: '100%', borderTopWidth: 1, borderStartWidth: 1 },
  row: { flexDirection: 'row' },
  cell: { padding: 8, borderEndWidth: 1, borderBottomWidth: 1 },
  quote: { borderStartWidth: 3, paddingStart: 12 },
  colored: { borderRadius: 6, padding: 8 },
});
