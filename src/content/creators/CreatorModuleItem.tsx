import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Module } from '../../models/module/Module';
import { CardSkillTag } from '../../modules/cards/CardSkillTag';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { RatingBox } from './RatingBox';
import { type CreatorModule, ModuleEnrollmentStatus } from './requests';

interface CreatorModuleItemProps {
  item: CreatorModule;
  moduleOnPress: (moduleId: number) => void;
}

const CompletedTag = () => (
  <AppTag
    text={CurrentLanguage.Language.common.completedText}
    customIcon={<AppImage renderOnlyIcon source={ImageAssets.doubleTick} pictureStyles={styles.ticks} />}
    ctrStyle={[styles.completed, { backgroundColor: CurrentTheme.Theme.SUCCESS }]}
    testID="completed-tag"
  />
);

/** A card for one of a creator's modules. */
export const CreatorModuleItem = memo(function CreatorModuleItem(props: CreatorModuleItemProps) {
  const { moduleId, moduleName, moduleImageUrl, averageRating, status, skillName } = props.item;
  return (
    <Touchable
      rippleInForeground
      onPress={() => props.moduleOnPress(moduleId)}
      accessibilityLabel={moduleName}
      style={styles.card}
      testID={`creator-module-${moduleId}`}
    >
      <View style={styles.poster}>
        <AppAnimatedImage
          uri={moduleImageUrl || Module.PosterImages.SELF_PACED}
          thumbnail={ImageAssets.placeholderImage}
          containerStyle={StyleSheet.absoluteFill}
          pictureStyles={styles.image}
        />
        <RatingBox
          averageRating={averageRating}
          emptyText={CurrentLanguage.Language.mySkills.notRated}
          style={styles.rating}
        />
        {status === ModuleEnrollmentStatus.COMPLETED && <CompletedTag />}
      </View>
      <View style={styles.details}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
          {moduleName}
        </AppText>
        <CardSkillTag name={skillName} />
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { height: 210 + 100 * (textScale() - 1), ...raisedCard },
  poster: {
    height: 110,
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
  },
  image: { width: '100%', height: '100%', borderRadius: 0 },
  rating: { position: 'absolute', bottom: 6, end: 6 },
  completed: { position: 'absolute', top: 6, start: 6 },
  ticks: { width: 16, height: 12, resizeMode: 'contain', tintColor: Theme.WHITE },
  details: { flex: 1, gap: 8, padding: 10 },
  name: { color: Theme.TEXTCOLOR },
});
