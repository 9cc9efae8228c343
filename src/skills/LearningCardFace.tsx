import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import type { SvgAsset } from '../core/theme/SvgAssets';
import { AppText, TextType } from '../ui/AppText';
import { AppAnimatedImage } from '../ui/pictures/AppAnimatedImage';
import { CachedImage } from '../ui/pictures/CachedImage';
import { SVGView } from '../ui/pictures/SVGView';

interface Fact {
  icon: SvgAsset;
  text: ReactNode;
}

interface LearningCardFaceProps {
  title: string;
  imageUrl?: string | null;
  providerImageUrl?: string | null;
  facts: [Fact, Fact];
}

/** The content of a card for a module or content item: a picture, a title and two facts. */
export const LearningCardFace = ({ title, imageUrl, providerImageUrl, facts }: LearningCardFaceProps) => (
  <>
    <View>
      <AppAnimatedImage
        uri={imageUrl ?? undefined}
        thumbnail={ImageAssets.placeholderImage}
        pictureStyles={styles.picture}
      />
      <View style={styles.veil} />
      {providerImageUrl ? (
        <CachedImage source={{ uri: providerImageUrl }} resizeMode="contain" style={styles.provider} />
      ) : null}
    </View>
    <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.title}>
      {title}
    </AppText>
    <View style={styles.foot}>
      <View style={styles.facts}>
        {facts.map(({ icon, text }, place) => (
          <View key={place} style={styles.fact}>
            <SVGView source={icon} width={18} height={18} />
            <AppText type={TextType.SNORMAL} style={styles.factText}>
              {text}
            </AppText>
          </View>
        ))}
      </View>
    </View>
  </>
);

const { Theme } = CurrentTheme;

export const CARD_PICTURE_HEIGHT = 124;

export const learningCardStyle = {
  overflow: 'hidden',
  borderWidth: AppStyleSheet.hairlineWidth,
  borderColor: Theme.BORDER,
  borderRadius: 6,
  backgroundColor: Theme.WHITE,
} as const;

const styles = AppStyleSheet.create({
  picture: { width: '100%', height: CARD_PICTURE_HEIGHT, borderRadius: 0 },
  veil: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: CARD_PICTURE_HEIGHT,
    backgroundColor: 'rgba(0, 0, 0, 0.2)',
  },
  provider: {
    position: 'absolute',
    bottom: 8,
    start: 8,
    width: 50,
    height: 35,
    borderRadius: 4,
    backgroundColor: Theme.WHITE,
  },
  title: { minHeight: 40, marginTop: 10, marginHorizontal: 10, color: Theme.TEXTCOLOR },
  // The line before a fact is cut off at the start of a row. On narrow cards, each fact has its own row.
  foot: { overflow: 'hidden', margin: 10 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8, rowGap: 4, marginStart: -9 },
  fact: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingStart: 8,
    borderStartWidth: 1,
    borderColor: Theme.BORDER,
  },
  factText: { color: Theme.TEXTCOLORTWO },
});
