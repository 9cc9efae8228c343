import { memo } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import type { FlashcardItemContent } from '../deck/FlashcardPageItem';
import { FlashcardHTMLView } from './FlashcardHTMLView';

interface FlashcardTextItemViewProps {
  itemContent: FlashcardItemContent | null;
  /** Pass the same object on every render, or the text renders again. */
  tagsStyles?: Record<string, TextStyle>;
  /** The colour behind the text, unless it is white or a picture. */
  ground?: string;
  viewContainerStyle?: StyleProp<ViewStyle>;
}

const smallText: TextStyle = {};

function renderBullet({ fontSize, color }: TextStyle & { fontSize: number }) {
  const size = fontSize / 2.8;
  const circle = { width: size, height: size, borderRadius: size / 2, marginTop: fontSize / 2 };
  return <View style={[styles.bullet, circle, { backgroundColor: color }]} />;
}

export const FlashcardTextItemView = memo(function FlashcardTextItemView(props: FlashcardTextItemViewProps) {
  return (
    <View style={[styles.text, props.viewContainerStyle]}>
      <FlashcardHTMLView
        html={props.itemContent?.htmlContent ?? ''}
        tagsStyles={props.tagsStyles}
        baseFontStyle={smallText}
        renderBullet={renderBullet}
        ground={props.ground}
      />
    </View>
  );
});

const styles = AppStyleSheet.create({
  text: { paddingVertical: 10, paddingHorizontal: 20 },
  bullet: { marginEnd: 10 },
});
