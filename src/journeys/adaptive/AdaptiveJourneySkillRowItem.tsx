import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DynamicHeightModalView } from '../../ui/dialogs/DynamicHeightModalView';
import { AppImage } from '../../ui/pictures/AppImage';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { Touchable } from '../../ui/Touchable';
import { JourneyRowItemLeftColumn } from '../timeline/JourneyRowItemLeftColumn';
import { JourneyTimelineConstants as Sizes } from '../timeline/JourneyTimelineConstants';

interface AdaptiveJourneySkillRowItemProps {
  item: { skillId?: number; skillName: string; skillImageUrl?: string };
  journeyId: number;
  /** Counted from 1. */
  index: number;
  navigation: Navigation;
}

/** The gradient behind everything that is about recommended skills. */
export const skillGradient = (): [string, string] => {
  const { JOURNEY_SKILL_2, JOURNEY_SKILL_3 } = CurrentTheme.Theme;
  return [ColorHelper(JOURNEY_SKILL_2).alpha(0.85).css(), ColorHelper(JOURNEY_SKILL_3).alpha(0.85).css()];
};

/** A skill that the platform recommends next, drawn as a droplet beside the timeline. */
export function AdaptiveJourneySkillRowItem(props: AdaptiveJourneySkillRowItemProps) {
  const { item, journeyId, index, navigation } = props;
  const { skillName, skillImageUrl } = item;
  const sheet = useRef<ModalBoxHandle>(null);
  const { adaptiveJourney, common } = CurrentLanguage.Language;
  const { ALERT, BLACK, NEUTRALCOLOR, WHITE } = CurrentTheme.Theme;
  const title = fillTerms(adaptiveJourney.recommendedSkill);
  // Turns the droplet so that its sharp corner points to the timeline.
  const turn = (LocalesHelper.isRTL() ? -1 : 1) * Sizes.SKILL_DROPLET_ROTATE;
  const start = () =>
    navigateToScreen(navigation, RouteNames.ADAPTIVE_SKILL_JOURNEY_FULLSCREEN_VIEW, {
      skill: item,
      journeyId,
      title: skillName,
    });
  return (
    <View style={styles.row}>
      <JourneyRowItemLeftColumn
        markerAt={Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM + Sizes.SKILL_ROW_HEIGHT / 2}
      />
      <Touchable
        noFeedback
        onPress={start}
        accessibilityLabel={`${common.start}: ${skillName}`}
        style={[styles.drop, { transform: [{ rotate: `${turn}deg` }] }]}
      >
        <LinearGradient colors={skillGradient()} style={StyleSheet.absoluteFill} />
        <View style={[StyleSheet.absoluteFill, { transform: [{ rotate: `${-turn}deg` }] }]}>
          {skillImageUrl ? <CachedImage source={{ uri: skillImageUrl }} style={styles.picture} /> : null}
          <View style={styles.name}>
            <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={styles.nameText}>
              {skillName}
            </AppText>
          </View>
          <View style={styles.band}>
            <AppText type={TextType.SSEMIBOLD} style={styles.bandText}>
              {common.start}
            </AppText>
          </View>
        </View>
      </Touchable>
      <View style={styles.about}>
        <AppTag
          text={`${title} ${index}`}
          textType={TextType.XSMEDIUM}
          textStyle={{ color: BLACK }}
          ctrStyle={styles.tag}
        />
        <AppImage
          fontIcon
          source={ImageAssets.information}
          size={14}
          tintColor={ALERT}
          accessibilityLabel={title}
          onPress={() => sheet.current?.open()}
        />
      </View>
      <DynamicHeightModalView
        forwardedRef={sheet}
        modalProps={{ backdropOpacity: 0.3, backdropColor: BLACK }}
        innerContainerStyle={{ backgroundColor: WHITE }}
      >
        <AppText type={TextType.SNORMAL} style={{ color: NEUTRALCOLOR }}>
          {fillTerms(adaptiveJourney.recommendedSkillDescription)}
        </AppText>
      </DynamicHeightModalView>
    </View>
  );
}

const { Theme } = CurrentTheme;
const size = Sizes.SKILL_DROPLET_SIZE;
/** How far the sharp corner of the turned droplet stands out beside its round part. */
const tip = (Math.SQRT2 - 1) * (size / 2);

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'stretch' },
  drop: {
    width: size,
    height: size,
    marginTop: Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM,
    marginStart: Sizes.SKILL_DROPLET_TRANSLATE - 4,
    borderRadius: size / 2,
    borderBottomStartRadius: 3,
    overflow: 'hidden',
  },
  picture: { position: 'absolute', start: -tip, width: size + tip, height: size, opacity: 0.35 },
  name: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 12, paddingTop: 8 },
  nameText: { color: Theme.WHITE, textAlign: 'center' },
  band: { height: 35, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.WHITE },
  bandText: { color: Theme.PRIMARYCOLOR },
  about: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM,
    marginStart: 12,
  },
  tag: {
    alignSelf: 'center',
    flexShrink: 1,
    borderWidth: 1,
    borderColor: Theme.WHITE,
    backgroundColor: Theme.JOURNEY_SKILL,
  },
});
