import { useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { HtmlView } from '../../../ui/HtmlView';
import { MediaFailure } from '../../../ui/MediaFailure';
import { AppImage } from '../../../ui/pictures/AppImage';
import { CachedImage } from '../../../ui/pictures/CachedImage';

interface QuizPictureProps {
  src: string;
  alt: string;
  onExpand: (src: string) => void;
  style?: StyleProp<ViewStyle>;
}

function QuizPicture({ src, alt, onExpand, style }: QuizPictureProps) {
  const [isBroken, setIsBroken] = useState(false);
  if (isBroken) {
    return (
      <View style={[styles.frame, style, styles.broken]}>
        <MediaFailure
          isInFlow
          text={alt || CurrentLanguage.Language.fileUpload.unableToLoadImage}
          onRetry={() => setIsBroken(false)}
          color={CurrentTheme.Theme.TEXTCOLOR}
        />
      </View>
    );
  }
  return (
    <View style={[styles.frame, style]}>
      <CachedImage
        source={{ uri: src }}
        resizeMode="contain"
        style={styles.picture}
        onError={() => setIsBroken(true)}
        accessibilityLabel={alt || undefined}
      />
      <AppImage
        fontIcon
        source={ImageAssets.fullScreenSVG}
        size={14}
        tintColor={CurrentTheme.Theme.WHITE}
        accessibilityLabel={CurrentLanguage.Language.header.fullScreen}
        onPress={() => onExpand(src)}
        touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
        containerStyle={styles.expand}
        testID="quiz-picture-expand"
      />
    </View>
  );
}

interface QuizRichTextProps {
  html: string;
  textStyle?: StyleProp<TextStyle>;
  pictureStyle?: StyleProp<ViewStyle>;
  /** Called when the learner wants to see a picture over the whole screen. */
  onExpand: (src: string) => void;
}

const EMPTY_PARAGRAPHS = /<p><\/p>/g;

/** Text of a quiz with its pictures, each of which opens over the whole screen. */
export const QuizRichText = ({ html, textStyle, pictureStyle, onExpand }: QuizRichTextProps) => (
  <HtmlView
    html={html.replace(EMPTY_PARAGRAPHS, '')}
    textStyle={textStyle}
    renderImage={({ src, alt }) => (
      <QuizPicture key={src} src={src} alt={alt} onExpand={onExpand} style={pictureStyle} />
    )}
  />
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  frame: {
    width: '100%',
    height: 200,
    borderWidth: 1,
    borderRadius: 5,
    borderColor: Theme.SILVER,
    overflow: 'hidden',
  },
  broken: { height: 'auto', minHeight: 180 },
  picture: { flex: 1 },
  expand: {
    position: 'absolute',
    bottom: 10,
    end: 10,
    width: 25,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
});
