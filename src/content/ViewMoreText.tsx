import { useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  ScrollView,
  type StyleProp,
  type TextStyle,
  useWindowDimensions,
  View,
} from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { FontSizes } from '../core/theme/fonts';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from '../ui/AppText';
import { AppView } from '../ui/AppView';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { HtmlView } from '../ui/HtmlView';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';

interface ViewMoreTextProps {
  /** Plain text, or HTML with `isHtml`. */
  children: string;
  isHtml?: boolean;
  numberOfLines: number;
  type?: TextType;
  textStyle?: StyleProp<TextStyle>;
  /** The heading above the whole text. */
  viewMoreTitle?: string;
}

/** Plain texts up to this length are taken to fit: they are measured only if they contain line breaks. */
const SHORT = 150;
/** More than any text has. Without a limit, the spaces between paragraphs would count as cut text. */
const ALL_LINES = 1000;
const MARGIN = 20;
const unmeasured = { width: 0, height: 0 };

/** The first lines of a text, with a button to read all of it if it is longer. */
export function ViewMoreText(props: ViewMoreTextProps) {
  const { children: text, isHtml = false, numberOfLines, type = TextType.SNORMAL, textStyle } = props;
  const modal = useRef<ModalBoxHandle>(null);
  const [short, setShort] = useState(unmeasured);
  const [whole, setWhole] = useState(unmeasured);
  const isShort = !isHtml && !text.includes('\n') && text.length + text.split(' ').length <= SHORT;
  const isMeasured = isShort || (short.height > 0 && whole.height > 0 && short.width === whole.width);
  const { common } = CurrentLanguage.Language;
  const look = [{ color: CurrentTheme.Theme.TEXTCOLORTHREE }, textStyle];

  const measureShort = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (!isMeasured || (!isShort && layout.width !== short.width)) setShort(layout);
  };
  const isCut = short.height > 0 && short.height < whole.height;
  const showAll = () => {
    if (isHtml) modal.current?.open();
    else AppAlert.show({ title: props.viewMoreTitle ?? common.readMore, message: text, isCancelable: true });
  };
  const draw = (lines: number) =>
    isHtml ? (
      <HtmlView
        html={text}
        omitImages
        numberOfLines={lines}
        textStyle={[{ fontSize: FontSizes.SMALL }, look]}
      />
    ) : (
      <AppText type={type} numberOfLines={lines} style={look}>
        {text}
      </AppText>
    );

  return (
    <AppView animate animation="fadeIn" duration={250} easing="ease-in-out">
      <View onLayout={measureShort}>{draw(numberOfLines)}</View>
      {!isMeasured && (
        <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.clip}>
          <View style={styles.copy} onLayout={({ nativeEvent }) => setWhole(nativeEvent.layout)}>
            {draw(ALL_LINES)}
          </View>
        </View>
      )}
      {isCut && (
        <Touchable onPress={showAll} hitSlop={{ top: 8, bottom: 8 }} style={styles.more} testID="view-more">
          <AppText type={TextType.SNORMAL} style={styles.moreLabel}>
            {common.readMore}
          </AppText>
        </Touchable>
      )}
      {isHtml && <WholeText {...props} forwardedRef={modal} />}
    </AppView>
  );
}

interface WholeTextProps extends ViewMoreTextProps {
  forwardedRef: React.RefObject<ModalBoxHandle | null>;
}

function WholeText({ forwardedRef, children, viewMoreTitle = '' }: WholeTextProps) {
  const { width, height } = useWindowDimensions();
  return (
    <AppModalBox
      ref={forwardedRef}
      position="center"
      backButtonClose
      backdropColor={CurrentTheme.Theme.BLACK}
      style={[styles.panel, { width: width - 2 * MARGIN, maxHeight: height / 1.3 }]}
    >
      <View style={styles.bar}>
        <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
          {viewMoreTitle}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={18}
          tintColor={CurrentTheme.Theme.WHITE}
          touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
          onPress={() => forwardedRef.current?.close()}
        />
      </View>
      <ScrollView style={styles.scroller} contentContainerStyle={styles.content}>
        <HtmlView
          html={children}
          omitImages
          textStyle={{ fontSize: FontSizes.SMALL, color: CurrentTheme.Theme.TEXTCOLORTHREE }}
        />
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  // Adds nothing to the page's height: a scrollbar would change the width again, and so on forever.
  clip: { position: 'absolute', top: 0, start: 0, end: 0, height: 0, overflow: 'hidden' },
  copy: { position: 'absolute', top: 0, start: 0, end: 0 },
  more: { alignSelf: 'flex-end', marginHorizontal: 8 },
  moreLabel: { color: Theme.PRIMARYCOLOR },
  panel: { maxWidth: 640, borderRadius: 10, overflow: 'hidden', backgroundColor: Theme.WHITE },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: 45,
    paddingHorizontal: 16,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  title: { flex: 1, color: Theme.WHITE },
  scroller: { flexShrink: 1 },
  content: { padding: MARGIN },
});
