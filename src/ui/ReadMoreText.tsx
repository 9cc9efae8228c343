import { useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText } from './AppText';
import { Touchable } from './Touchable';

interface ReadMoreTextProps {
  text: string;
  numberOfLines?: number;
  onReadMorePress: () => void;
  textStyle?: StyleProp<TextStyle>;
  readMoreStyles?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** A tap on the shortened text works like a tap on the link. */
  isTextClickable?: boolean;
}

/** The first lines of a text, with a link if there are more. The parent shows the whole text. */
export function ReadMoreText(props: ReadMoreTextProps) {
  const { text, numberOfLines = 2, onReadMorePress, textStyle, isTextClickable = false } = props;
  const [heights, setHeights] = useState({ short: 0, whole: 0 });
  const isCut = heights.short > 0 && heights.short < heights.whole;
  const style = [styles.text, textStyle];
  return (
    <View style={props.containerStyle}>
      <AppText
        numberOfLines={numberOfLines}
        onPress={isCut && isTextClickable ? onReadMorePress : undefined}
        onLayout={({ nativeEvent }) => {
          const short = nativeEvent.layout.height;
          setHeights(({ whole }) => ({ short, whole }));
        }}
        style={style}
      >
        {text}
      </AppText>
      <View
        aria-hidden
        importantForAccessibility="no-hide-descendants"
        onLayout={({ nativeEvent }) => {
          const whole = nativeEvent.layout.height;
          setHeights(({ short }) => ({ short, whole }));
        }}
        style={styles.copy}
      >
        <AppText style={style}>{text}</AppText>
      </View>
      {isCut && (
        <Touchable onPress={onReadMorePress} hitSlop={{ top: 8, bottom: 12 }} style={styles.more}>
          <AppText style={[styles.link, props.readMoreStyles]}>
            {CurrentLanguage.Language.common.readMore}
          </AppText>
        </Touchable>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  text: { color: Theme.TEXTCOLOR },
  copy: { position: 'absolute', top: 0, start: 0, end: 0, opacity: 0, pointerEvents: 'none' },
  more: { alignSelf: 'flex-end' },
  link: { fontSize: 15, color: Theme.PRIMARYCOLOR },
});
