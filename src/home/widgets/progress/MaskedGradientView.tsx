import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, type AppTextProps } from '../../../ui/AppText';
import { Defs, LinearGradient, Stop, Svg, SvgText } from '../../../ui/svg';
import { textScale } from '../../../ui/textScale';
import { directionStyle, FROM_RIGHT, textTypeStyle } from '../../../ui/textStyles';

const isText = (node: ReactNode): node is ReactElement<AppTextProps> =>
  isValidElement(node) &&
  node.type === AppText &&
  ['string', 'number'].includes(typeof (node as ReactElement<AppTextProps>).props.children);

/** Distance from the middle of a line down to its baseline, as a share of the font size. */
const BASELINE = 0.33;

/**
 * Paints a text with the app's gradient. The real text stays below it, invisible, for its size and for screen
 * readers. Other children are drawn unchanged.
 */
export function MaskedGradientView({ children }: { children: ReactNode }) {
  if (!isText(children)) return children;
  const { APP_GRADIENT, PRIMARYCOLOR } = CurrentTheme.Theme;
  const stops = APP_GRADIENT ?? [PRIMARYCOLOR, PRIMARYCOLOR];
  const { type, style, lineHeight } = children.props;
  const text = String(children.props.children);
  // Android draws vector texts letter by letter, and Arabic letters would no longer join.
  if (PlatformHelper.isAndroidApp() && FROM_RIGHT.test(text)) {
    return <AppText {...children.props} style={[{ color: PRIMARYCOLOR }, style]} />;
  }
  const { fontFamily, fontSize } = { ...textTypeStyle(type), ...StyleSheet.flatten(style) };
  const scale = textScale();
  const middle = ((lineHeight ?? textTypeStyle(type).fontSize * 1.4) * scale) / 2;
  return (
    <View>
      <View style={styles.unseen}>{children}</View>
      <Svg style={StyleSheet.absoluteFill} width="100%" height="100%" aria-hidden>
        <Defs>
          <LinearGradient id="appGradient" x1="0" y1="0" x2="0" y2="1">
            {stops.map((color, index) => (
              <Stop key={`${index}-${color}`} offset={index / (stops.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <SvgText
          x="50%"
          y={middle + fontSize * scale * BASELINE}
          textAnchor="middle"
          // Only browsers need the direction; phones read it from the text.
          {...{ direction: directionStyle(text).writingDirection }}
          fontFamily={fontFamily}
          fontSize={fontSize * scale}
          fill="url(#appGradient)"
        >
          {text}
        </SvgText>
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
