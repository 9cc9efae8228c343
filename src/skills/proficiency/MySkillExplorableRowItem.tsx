import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import type { SkillToAdd } from './useSkillsToAdd';

interface MySkillExplorableRowItemProps {
  skillData: SkillToAdd;
  isSelected: boolean;
  toggleSelection: (skillId: number) => void;
  /** Without it, the card has no button for the skill's details. */
  onViewDetails?: (skillId: number) => void;
}

interface TileProps {
  icon: GlyphName;
  count: number;
  one: string;
  many: string;
  color: string;
}

const Tile = ({ icon, count, one, many, color }: TileProps) => (
  <View style={[styles.tile, { backgroundColor: color }]}>
    <AppImage
      fontIcon
      renderOnlyIcon
      source={icon}
      size={20}
      tintColor={CurrentTheme.Theme.MYSKILLMETRICTITLE}
    />
    <AppText type={TextType.XSNORMAL} numberOfLines={3} style={styles.tileText}>
      {`${count} ${fillTerms(count > 1 ? many : one)}`}
    </AppText>
  </View>
);

/** A card for a skill that the learner can add. */
export const MySkillExplorableRowItem = memo(function MySkillExplorableRowItem(
  props: MySkillExplorableRowItemProps,
) {
  const { skillData: skill, isSelected, toggleSelection, onViewDetails } = props;
  const { skillId } = skill;
  const name = skill.name ?? '';
  const { common, terms, peopleAnalytics } = CurrentLanguage.Language;
  const { PRIMARYCOLOR, WHITE, MYSKILLSELECTBG, LIGHTGREYBG, LIGHTGREYBG1 } = CurrentTheme.Theme;
  const tint = isSelected ? AppHelper.addAlphaToColor(PRIMARYCOLOR, 0.1) : WHITE;
  const tile = isSelected ? LIGHTGREYBG : LIGHTGREYBG1;
  const choice = isSelected ? common.deSelect : common.select;
  return (
    <View style={styles.card} testID={`skill-to-add-${skillId}`}>
      <View style={[styles.body, { backgroundColor: tint, borderColor: tint }]}>
        <AppAnimatedImage
          uri={skill.imageUrl}
          thumbnail={skill.imageUrl ? ImageAssets.placeholderImage : null}
          containerStyle={styles.poster}
          pictureStyles={[styles.picture, { aspectRatio: AppHelper.skillListingItemImageRatio }]}
        />
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
          {name}
        </AppText>
        <View style={styles.tiles}>
          <Tile
            icon={ImageAssets.modulesSVG}
            count={skill.modulesCount ?? 0}
            one={terms.module}
            many={terms.modules}
            color={tile}
          />
          <Tile
            icon={ImageAssets.artefactSVG}
            count={skill.artifactsCount ?? 0}
            one={terms.artefact}
            many={terms.artefacts}
            color={tile}
          />
        </View>
        <AppText type={TextType.XSNORMAL} style={styles.learners}>
          {fillTerms(CurrentLanguage.Language.mySkills.learnersEnrolled, {
            count: skill.learnersCount ?? 0,
          })}
        </AppText>
        {onViewDetails && (
          <AppButton
            buttonNeutral
            title={peopleAnalytics.viewDetails}
            accessibilityLabel={`${peopleAnalytics.viewDetails}: ${name}`}
            textType={TextType.SSEMIBOLD}
            onPress={() => onViewDetails(skillId)}
            containerStyle={styles.details}
            textStyle={{ color: PRIMARYCOLOR }}
          />
        )}
      </View>
      <View style={styles.choicePlace}>
        <AppButton
          buttonNeutral
          title={choice}
          accessibilityLabel={`${choice}: ${name}`}
          aria-selected={isSelected}
          textType={TextType.XSSEMIBOLD}
          numberOfLines={2}
          onPress={() => toggleSelection(skillId)}
          containerStyle={[styles.choice, { backgroundColor: isSelected ? MYSKILLSELECTBG : PRIMARYCOLOR }]}
          textStyle={{ color: WHITE }}
          testID={`skill-choose-${skillId}`}
        />
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, width: '100%', flexGrow: 1 },
  body: { flexGrow: 1, overflow: 'hidden', borderWidth: 1, borderRadius: CARD_RADIUS },
  poster: { width: '100%', backgroundColor: Theme.GREY2 },
  picture: { width: '100%', height: undefined, borderRadius: 0 },
  name: { minHeight: 36, margin: 10, color: Theme.BLACK },
  tiles: { flexDirection: 'row', gap: 6, marginTop: 'auto', paddingHorizontal: 8 },
  tile: {
    flex: 1,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    padding: 4,
    borderRadius: 6,
  },
  tileText: { textAlign: 'center', color: Theme.MYSKILLMETRICTITLE },
  learners: { marginVertical: 8, textAlign: 'center', color: Theme.SUBMITTED_TEXT },
  details: { elevation: 0, shadowOpacity: 0, backgroundColor: Theme.TRANSPARENT },
  choicePlace: { position: 'absolute', top: 8, end: 8 },
  choice: {
    minWidth: 60,
    height: 25,
    minHeight: 25,
    paddingHorizontal: 10,
    paddingVertical: 0,
    borderRadius: 12.5,
  },
});
