import { memo, useMemo } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { FontFamily, FontSizes } from '../../../core/theme/fonts';
import { HtmlView, type HtmlViewProps } from '../../../ui/HtmlView';
import { alterAuthoredHtml } from './alterAuthoredHtml';

interface FlashcardHTMLViewProps extends Pick<HtmlViewProps, 'renderBullet' | 'ground'> {
  html: string;
  baseFontStyle?: TextStyle;
  /** Pass the same object on every render, or the text renders again. */
  tagsStyles?: Record<string, TextStyle>;
  style?: StyleProp<ViewStyle>;
}

const usual: TextStyle = { fontSize: 14 };

/** HTML text from a deck's author, shown in the app's fonts. */
export const FlashcardHTMLView = memo(function FlashcardHTMLView(props: FlashcardHTMLViewProps) {
  const { html, tagsStyles, baseFontStyle = usual } = props;
  const color = tagsStyles?.p?.color as string | undefined;
  const alterElement = useMemo(() => alterAuthoredHtml(color), [color]);
  return (
    <HtmlView
      html={html}
      allowFontScaling={false}
      textStyle={{
        fontFamily: FontFamily.NORMAL,
        fontSize: FontSizes.SMALL,
        ...(color && { color }),
        ...baseFontStyle,
      }}
      tagStyles={tagsStyles}
      alterElement={alterElement}
      renderBullet={props.renderBullet}
      ground={props.ground}
      // Authors choose pictures for the card's colour: a white logo would vanish on white.
      hasPaper={false}
      style={props.style}
    />
  );
});
