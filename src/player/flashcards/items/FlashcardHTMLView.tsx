import { memo, useMemo } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { FontFamily, FontSizes } from '../../../core/theme/fonts';
import { HtmlView, type HtmlViewProps } from '../../../ui/HtmlView';
import { alterAuthoredHtml } from './alterAuthoredHtml';

export interface FlashcardHTMLViewProps extends Pick<HtmlViewProps, 'renderBullet'> {
  html: string;
  baseFontStyle?: TextStyle;
  /** Keep the object from one drawing to the next. */
  tagsStyles?: Record<string, TextStyle>;
  style?: StyleProp<ViewStyle>;
}

const usual: TextStyle = { fontSize: 14 };

/** What the authors of a deck wrote, in the app's own faces. */
export const FlashcardHTMLView = memo(function FlashcardHTMLView(props: FlashcardHTMLViewProps) {
  const { html, tagsStyles, baseFontStyle = usual } = props;
  const color = tagsStyles?.p?.color as string | undefined;
  const alterElement = useMemo(() => alterAuthoredHtml(color), [color]);
  return (
    <HtmlView
      html={html}
      allowFontScaling={false}
      textStyle={{ fontFamily: FontFamily.NORMAL, fontSize: FontSizes.SMALL, ...baseFontStyle }}
      tagStyles={tagsStyles}
      alterElement={alterElement}
      renderBullet={props.renderBullet}
      style={props.style}
    />
  );
});
