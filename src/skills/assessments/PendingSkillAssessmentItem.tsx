import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import type { PendingItem } from './SkillAssessmentRequestHelper';
import { ToggleTip } from './ToggleTip';

interface PendingSkillAssessmentItemProps {
  pendingAssessment: PendingItem;
  /** The learner has no manager to review self-ratings, so the card of self-ratings is greyed out. */
  isToggleView?: boolean;
  /** Without it, the card can't be pressed. */
  onPress?: () => void;
}

/** A card for one pending assessment, or for all pending self-ratings together. */
export function PendingSkillAssessmentItem(props: PendingSkillAssessmentItemProps) {
  const { pendingAssessment: item, isToggleView = false } = props;
  const [showToggleTip, setShowToggleTip] = useState(false);
  const isGroup = 'selfRatingSkills' in item;
  const skills = isGroup ? item.selfRatingSkills : [item];
  const isOff = isGroup && isToggleView;

  const { mySkills } = CurrentLanguage.Language;
  const { COREGREY1, LIGHTBLUE1, LIGHTGREY2, LIGHTGREY3, PRIMARYCOLOR, SKILL_BLUE, STAR_YELLOW, TEXTCOLOR } =
    CurrentTheme.Theme;
  const ground = isOff && { backgroundColor: LIGHTGREY2 };
  const color = isOff ? LIGHTGREY3 : TEXTCOLOR;
  const badge = isGroup
    ? { icon: isOff ? SvgAssets.starSvgGrey : SvgAssets.starSvg, color: isOff ? LIGHTGREY2 : STAR_YELLOW }
    : { icon: SvgAssets.skillPad, color: SKILL_BLUE };
  return (
    <ToggleTip isVisible={showToggleTip} onClose={() => setShowToggleTip(false)}>
      <Touchable
        onPress={isOff ? () => setShowToggleTip(true) : props.onPress}
        disabled={!props.onPress}
        style={styles.stack}
        testID="touchable"
      >
        <View style={[styles.back, ground]} />
        <View style={[styles.card, ground]}>
          <View style={[styles.badge, { backgroundColor: badge.color }]}>
            <AppSVG source={badge.icon} width={24} height={24} />
          </View>
          <AppText type={TextType.SEMIBOLD} numberOfLines={3} style={[styles.title, { color }]}>
            {skills[0].skillName}
          </AppText>
          {skills.length > 1 && (
            <AppText type={TextType.SNORMAL} style={{ color }}>
              {fillTerms(mySkills.furtherSkills, { count: skills.length - 1 })}
            </AppText>
          )}
          <View style={styles.foot}>
            <View style={[styles.tag, { backgroundColor: isOff ? LIGHTGREY2 : LIGHTBLUE1 }]}>
              <AppText type={TextType.XSNORMAL} style={{ color }}>
                {skills.length > 1 ? mySkills.selfRating : mySkills.proficiencyTest}
              </AppText>
            </View>
            {props.onPress && (
              <AppImage
                fontIcon
                renderOnlyIcon
                directionSense
                source={ImageAssets.forward_2}
                size={14}
                tintColor={isOff ? COREGREY1 : PRIMARYCOLOR}
              />
            )}
          </View>
        </View>
      </Touchable>
    </ToggleTip>
  );
}

const styles = AppStyleSheet.create({
  stack: { paddingTop: 8 },
  back: { ...raisedCard, position: 'absolute', top: 0, start: 8, end: 8, height: 40 },
  card: { ...raisedCard, minHeight: 150, padding: 12, gap: 4 },
  badge: {
    position: 'absolute',
    top: 0,
    end: 0,
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopEndRadius: 10,
    borderTopStartRadius: 30,
    borderBottomStartRadius: 30,
  },
  title: { marginEnd: 40 },
  foot: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    gap: 8,
  },
  tag: { flexShrink: 1, paddingHorizontal: 8, paddingVertical: 4, borderRadius: 4 },
});
