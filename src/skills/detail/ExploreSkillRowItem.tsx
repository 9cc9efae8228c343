import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { gridColumns } from '../../ui/cards/gridColumns';
import { AnimatedImage } from '../../ui/pictures/AnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { usePageWidth } from '../../ui/usePageWidth';
import type { ExplorableSkill } from '../ExplorableSkill';
import type { OpenedSkill } from './feature';

interface ExploreSkillRowItemProps {
  skillData: ExplorableSkill;
  selectable: boolean;
  onSelectSkill: (skillId: number, isSelected: boolean, isFromDetails: false) => void;
  onSkillOpen: (skill: OpenedSkill) => void;
}

/** A card for a skill that can be added. The strip at its end selects it, a press elsewhere opens it. */
export function ExploreSkillRowItem(props: ExploreSkillRowItemProps) {
  const { skillData: skill, selectable, onSelectSkill, onSkillOpen } = props;
  const { skillId, name, imageUrl, thumbnailUrl } = skill;
  const [, redraw] = useState(0);
  const isSelected = skill.isSelected();
  const isNarrow = usePageWidth() < 400;
  const toggle = () => {
    if (!selectable) {
      showFailureBriefly(fillTerms(CurrentLanguage.Language.explore.skillNotEnrolledText));
      return;
    }
    skill.setSelected(!skill.isSelected());
    redraw((count) => count + 1);
    onSelectSkill(skillId, skill.isSelected(), false);
  };
  const open = () =>
    onSkillOpen({
      skillId,
      isSelected,
      onSelect: toggle,
      isFromSkillListing: true,
      isAlreadyEnrolled: skill.isAlreadyEnrolled(),
    });

  const { WHITE, ACCENTCOLOR } = CurrentTheme.Theme;
  return (
    <View style={[styles.card, isSelected && CommonStyles.shadowView]}>
      <Touchable onPress={open} style={styles.body} testID={`explore-skill-${skillId}`}>
        {imageUrl ? (
          <AnimatedImage source={{ uri: thumbnailUrl }} containerStyle={styles.fill} style={styles.fill} />
        ) : null}
        <View style={[styles.fill, styles.veil]} />
        <AppText type={TextType.BOLD} numberOfLines={3} style={[styles.name, isNarrow && styles.nameOnPhone]}>
          {name}
        </AppText>
      </Touchable>
      <Touchable
        onPress={toggle}
        disabled={skill.isAlreadyEnrolled()}
        accessibilityRole="checkbox"
        aria-checked={isSelected}
        accessibilityLabel={name}
        style={styles.strip}
        testID={`explore-skill-choose-${skillId}`}
      >
        {isSelected ? (
          <View style={styles.tick}>
            <AppImage
              source={ImageAssets.tickSVG}
              fontIcon
              renderOnlyIcon
              size={14}
              tintColor={ACCENTCOLOR}
            />
          </View>
        ) : (
          <AppImage
            source={ImageAssets.addWithOutlineSVG}
            fontIcon
            renderOnlyIcon
            size={22}
            tintColor={WHITE}
          />
        )}
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    aspectRatio: gridColumns() === 1 ? 1.9 : 1.9 / textScale(),
    borderRadius: 5,
    backgroundColor: Theme.GREY,
  },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden', borderRadius: 5 },
  fill: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  // Dark enough to read white text on a white picture.
  veil: { backgroundColor: Theme.BLACK, opacity: 0.55 },
  name: {
    marginHorizontal: 32,
    textAlign: 'center',
    color: Theme.WHITE,
    textShadowColor: 'rgba(0, 0, 0, 0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
  // Takes all the room beside the tick: otherwise, words like “communication” would be broken.
  nameOnPhone: { marginStart: 8 },
  strip: { position: 'absolute', top: 0, bottom: 0, end: 0, width: 40, alignItems: 'center', paddingTop: 8 },
  tick: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: Theme.WHITE,
  },
});
