import { type ComponentProps, isValidElement, memo, type ReactNode } from 'react';
import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { deviceInfo } from '../platform/device';
import { directionMark } from '../platform/directionMark';
import { type AutomationProps, automationProps, ComponentType } from './automation';
import { LinkedText } from './LinkedText';
import { directionStyle, isMixed, SMALLEST_TEXT, TextType, textTypeStyle } from './textStyles';
import { useIsInText } from './useIsInText';

export { TextType };

const LINE_HEIGHT = 1.4;

/**
 * A text with a word this long may break inside its words, or the word might not fit. Other texts break
 * between words only.
 */
const LONG_WORD = /\S{18}/;
const breaking = { flexShrink: 1, wordWrap: 'anywhere' } as TextStyle;

/**
 * If a text can't wrap, browsers cut it at one edge, which may be where the first words of a text in two
 * directions are. If it can wrap, its first line always has these words.
 */
const firstLineOnly = (hasLongWord: boolean): object => ({
  display: '-webkit-box',
  WebkitBoxOrient: 'vertical',
  WebkitLineClamp: 1,
  whiteSpace: 'normal',
  wordBreak: hasLongWord ? 'break-all' : 'normal',
});

export interface AppTextProps extends Omit<TextProps, 'children'>, AutomationProps {
  type?: TextType;
  /** Upper-cases content that is a text. */
  uppercase?: boolean;
  /** Drops white space at both ends of content that is a text. */
  trimSpaces?: boolean;
  /** One size smaller than the type. */
  oddSize?: boolean;
  /** The only way to set the line height: one in `style` has no effect. */
  lineHeight?: number;
  /** Makes web addresses in the text pressable; content that isn't text is not drawn. */
  linkify?: boolean;
  linkifyStyles?: StyleProp<TextStyle>;
  /** For texts with the role "header": 1 is the page's title, 2 a heading within the page. */
  headingLevel?: number;
  ref?: ComponentProps<typeof Text>['ref'];
  children?: ReactNode;
}

/**
 * The words of a text together with those of the texts within it: a bold "Name:" and the name after it are one line,
 * which needs one direction.
 */
function wordsOf(content: ReactNode): string {
  if (typeof content === 'string' || typeof content === 'number') return String(content);
  if (Array.isArray(content)) return content.map(wordsOf).join('');
  return isValidElement<{ children?: ReactNode }>(content) ? wordsOf(content.props.children) : '';
}

/** Every text in the app is drawn with this component. */
export const AppText = memo(function AppText({
  type = 'NORMAL',
  uppercase = false,
  trimSpaces = true,
  oddSize = false,
  lineHeight,
  linkify = false,
  linkifyStyles,
  headingLevel = 2,
  uniqueId = '',
  generateAutomationId,
  testID,
  accessibilityLabel,
  style,
  children,
  ...rest
}: AppTextProps) {
  const words = wordsOf(children);
  const isInText = useIsInText();
  const direction = !isInText && directionStyle(words);
  // On Android, each line has its own direction, and the mark is in the first one.
  const firstLine = words.includes('\n') && directionStyle(words.trim().split('\n', 1)[0]);
  const mark = isInText ? '' : directionMark([direction, firstLine, style]);
  const typeStyle = textTypeStyle(type);
  const height = { lineHeight: lineHeight ?? typeStyle.fontSize * LINE_HEIGHT };
  const hasLongWord = LONG_WORD.test(words);
  const isCutAtEdge = deviceInfo.isBrowser && rest.numberOfLines === 1 && isMixed(words);
  const smaller = oddSize && { fontSize: Math.max(typeStyle.fontSize - 1, SMALLEST_TEXT) };
  const id = generateAutomationId?.(uniqueId, ComponentType.TEXT);

  let content = children;
  if (typeof content === 'string') {
    if (uppercase) content = content.toUpperCase();
    if (linkify) {
      content = <LinkedText text={content as string} linkStyle={linkifyStyles} automationId={id} />;
    } else if (trimSpaces) content = (content as string).trim();
  } else if (linkify) return null;

  if (mark) {
    content = (
      <>
        {mark}
        {content}
      </>
    );
  }

  // When a browser translates a page, it replaces its texts, and React would keep writing into the old ones,
  // unless a text is alone in its element. So a text with several parts is replaced as a whole.
  if (deviceInfo.isBrowser && content && typeof content === 'object') {
    content = <span key={words}>{content}</span>;
  }

  const level = rest.accessibilityRole === 'header' && { 'aria-level': headingLevel };
  return (
    <Text
      allowFontScaling={AppHelper.allowFontScaling}
      {...automationProps(id, testID, accessibilityLabel)}
      {...level}
      {...rest}
      style={[
        direction,
        hasLongWord && breaking,
        isCutAtEdge && firstLineOnly(hasLongWord),
        typeStyle,
        smaller,
        style,
        height,
      ]}
    >
      {content}
    </Text>
  );
});
