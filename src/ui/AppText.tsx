import { type ComponentProps, isValidElement, memo, type ReactNode } from 'react';
import { type StyleProp, Text, type TextProps, type TextStyle } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { type AutomationProps, automationProps, ComponentType } from './automation';
import { LinkedText } from './LinkedText';
import { directionStyle, fontWeight, SMALLEST_TEXT, TextType, textTypeStyle } from './textStyles';

export { TextType };

const LINE_HEIGHT = 1.4;

/** Words that may be wider than their place break anywhere there; a short label beside others never does. */
const LONG_WORD = /\S{18}/;
const breaking = { flexShrink: 1, wordWrap: 'anywhere' } as TextStyle;

export interface AppTextProps extends Omit<TextProps, 'children'>, AutomationProps {
  type?: TextType;
  /** Upper-cases content that is a text. */
  uppercase?: boolean;
  /** Drops white space at both ends of content that is a text. */
  trimSpaces?: boolean;
  /** One size smaller than the type. */
  oddSize?: boolean;
  /** The only way to set it: a line height in `style` has no effect. */
  lineHeight?: number;
  /** Makes web addresses in the text pressable; content that is no text is not drawn. */
  linkify?: boolean;
  linkifyStyles?: StyleProp<TextStyle>;
  /** Of a text with the role "header": 1 names the page, 2 stands on it. */
  headingLevel?: number;
  ref?: ComponentProps<typeof Text>['ref'];
  children?: ReactNode;
}

/** All that a text says, with the words of texts within it: "Name:" in bold and the name after it are one line. */
function wordsOf(content: ReactNode): string {
  if (typeof content === 'string' || typeof content === 'number') return String(content);
  if (Array.isArray(content)) return content.map(wordsOf).join('');
  return isValidElement<{ children?: ReactNode }>(content) ? wordsOf(content.props.children) : '';
}

/** The one text of the app. */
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
  const typeStyle = textTypeStyle(type);
  const height = { lineHeight: lineHeight ?? typeStyle.fontSize * LINE_HEIGHT };
  const smaller = oddSize && { fontSize: Math.max(typeStyle.fontSize - 1, SMALLEST_TEXT) };
  const id = generateAutomationId?.(uniqueId, ComponentType.TEXT);

  let content = children;
  if (typeof content === 'string') {
    if (uppercase) content = content.toUpperCase();
    if (linkify) {
      content = <LinkedText text={content as string} linkStyle={linkifyStyles} automationId={id} />;
    } else if (trimSpaces) content = (content as string).trim();
  } else if (linkify) return null;

  const level = rest.accessibilityRole === 'header' && { 'aria-level': headingLevel };
  return (
    <Text
      allowFontScaling={AppHelper.allowFontScaling}
      {...automationProps(id, testID, accessibilityLabel)}
      {...level}
      {...rest}
      style={[
        directionStyle(words),
        LONG_WORD.test(words) && breaking,
        fontWeight,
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
