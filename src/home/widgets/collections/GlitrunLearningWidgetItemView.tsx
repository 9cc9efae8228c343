import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { openSearch } from '../../../search/openSearch';
import { AppText, TextType } from '../../../ui/AppText';
import { PictureOrPlaceholder } from '../../../ui/cards/PictureOrPlaceholder';
import { widgetCardStyles } from '../../../ui/cards/widgetCardStyles';
import { plainText } from '../../../ui/html/plainText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { type CourseCollection, collectionImage } from './requests';

interface CountProps {
  icon: GlyphName;
  count: number;
  one: string;
  many: string;
}

const Count = ({ icon, count, one, many }: CountProps) => (
  <View style={styles.count}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={20} tintColor={CurrentTheme.Theme.NEUTRALCOLOR} />
    <AppText type={TextType.XSMEDIUM} numberOfLines={1} style={styles.countText}>
      {`${count} ${fillTerms(count > 1 ? many : one)}`}
    </AppText>
  </View>
);

interface GlitrunLearningWidgetItemViewProps {
  learner: CourseCollection;
  navigation: Navigation;
}

/** A collection of courses. A press searches for its courses. */
export const GlitrunLearningWidgetItemView = memo(function GlitrunLearningWidgetItemView({
  learner: collection,
  navigation,
}: GlitrunLearningWidgetItemViewProps) {
  const { name, description, courseCount, artifactCount, moduleTagName } = collection;
  const { terms } = CurrentLanguage.Language;
  return (
    <Touchable
      rippleInForeground
      disabled={!moduleTagName}
      onPress={() => openSearch(`tag:${moduleTagName}`, navigation)}
      style={[widgetCardStyles.card, styles.card]}
    >
      <View style={widgetCardStyles.picture}>
        <PictureOrPlaceholder
          url={collectionImage(collection)}
          containerStyle={widgetCardStyles.image}
          style={widgetCardStyles.image}
        />
      </View>
      <View style={styles.details}>
        <AppText type={TextType.BOLD} numberOfLines={3} style={styles.name}>
          {name}
        </AppText>
        <AppText type={TextType.SNORMAL} numberOfLines={3} style={styles.description}>
          {plainText(description)}
        </AppText>
      </View>
      <View style={styles.counts}>
        <Count
          icon={ImageAssets.modulesSVG}
          count={courseCount ?? 0}
          one={terms.module}
          many={terms.modules}
        />
        {artifactCount ? (
          <Count
            icon={ImageAssets.artefactSVG}
            count={artifactCount}
            one={terms.artefact}
            many={terms.artefacts}
          />
        ) : null}
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { height: 290 },
  details: { flex: 1, gap: 4, padding: 12, paddingBottom: 4, overflow: 'hidden' },
  name: { color: Theme.TEXTCOLOR },
  description: { color: Theme.TEXTCOLORTWO },
  counts: { flexDirection: 'row', justifyContent: 'center', gap: 16, padding: 8 },
  count: { alignItems: 'center', flexShrink: 1 },
  countText: { color: Theme.TEXTCOLORTHREE },
});
