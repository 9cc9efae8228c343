import { useIsFocused } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { CardPointer } from '../timeline/CardPointer';
import { JourneyRowItemLeftColumn } from '../timeline/JourneyRowItemLeftColumn';
import { JourneyTimelineConstants as Sizes } from '../timeline/JourneyTimelineConstants';
import { skillGradient } from './AdaptiveJourneySkillRowItem';

function SkillButton({ title, onPress }: { title: string; onPress: () => void }) {
  const [end, start] = skillGradient();
  return (
    <View style={styles.pointed}>
      <CardPointer color={start} />
      <Touchable onPress={onPress} style={styles.button}>
        <LinearGradient
          colors={LocalesHelper.isRTL() ? [end, start] : [start, end]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.ground}
        >
          <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.title}>
            {title}
          </AppText>
          <AppImage
            fontIcon
            renderOnlyIcon
            directionSense
            source={ImageAssets.rightArrowSVG}
            size={14}
            tintColor={CurrentTheme.Theme.WHITE}
          />
        </LinearGradient>
      </Touchable>
    </View>
  );
}

/** Reveals the recommended skills below the learner's own items. */
export function AdaptiveJourneyExploreSkillTriggerView({ onPress }: { onPress: () => void }) {
  const isFocused = useIsFocused();
  const { adaptiveJourney } = CurrentLanguage.Language;
  return (
    <View style={[styles.row, styles.explore]}>
      <JourneyRowItemLeftColumn markerAt={Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM + 18} />
      <View style={styles.content}>
        <SkillButton title={fillTerms(adaptiveJourney.recommendedSkills)} onPress={onPress} />
        {PlatformHelper.isiOS() ? (
          <SVGView source={SvgAssets.journeyExploreSkillView} width={209} height={140} />
        ) : (
          <AnimationPlayer
            key={String(isFocused)}
            source={AnimationFiles.ExploreSkillsAnimation}
            autoPlay={isFocused}
            loop
            style={styles.picture}
          />
        )}
      </View>
    </View>
  );
}

/** Leads to all skills of the journey. */
export const AdaptiveJourneyExploreMoreSkillsTrigger = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.row}>
    <JourneyRowItemLeftColumn
      markerAt={Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM + 18}
      lineHeight={Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM + 18}
    />
    <View style={styles.content}>
      <SkillButton
        title={fillTerms(CurrentLanguage.Language.adaptiveJourney.exploreMoreSkills)}
        onPress={onPress}
      />
    </View>
  </View>
);

/** The last row of a journey that is done. */
export function AdaptiveJourneyCongratulationsView() {
  const { adaptiveJourney } = CurrentLanguage.Language;
  return (
    <View style={styles.row}>
      <JourneyRowItemLeftColumn isCompleted />
      <View style={styles.certificate}>
        <View style={styles.confetti}>
          <AnimationPlayer
            autoPlay
            loop
            fit="cover"
            duration={5000}
            source={AnimationFiles.JourneyConfettiAnimation}
            style={styles.fill}
          />
        </View>
        <SVGView source={SvgAssets.badge} width={48} height={48} containerStyle={styles.badge} />
        <AppText type={TextType.SEMIBOLD} uppercase style={styles.title}>
          {adaptiveJourney.congratulationsText}
        </AppText>
        <AppText type={TextType.SNORMAL} style={[styles.title, styles.centred]}>
          {fillTerms(adaptiveJourney.journeySuccessfullyCompleted)}
        </AppText>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row' },
  explore: { minHeight: Sizes.SKILL_EXPLORE_SVG_HEIGHT },
  content: { flex: 1, gap: 12, paddingTop: Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM },
  picture: { width: 209, height: 140 },
  pointed: { alignSelf: 'flex-start', marginStart: Sizes.RIGHT_ARROW_WIDTH },
  button: { borderRadius: 8, overflow: 'hidden' },
  ground: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 37,
    paddingHorizontal: 14,
  },
  title: { flexShrink: 1, color: Theme.WHITE },
  centred: { textAlign: 'center' },
  certificate: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 4,
    minHeight: Sizes.CERTIFICATE_ROW_HEIGHT - Sizes.CERTIFICATE_MARGIN,
    marginTop: Sizes.CERTIFICATE_MARGIN,
    marginStart: Sizes.RIGHT_ARROW_WIDTH,
    padding: 16,
    borderRadius: 10,
    backgroundColor: Theme.ADAPTIVE_JOURNEY_CERTIFICATE,
  },
  confetti: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: '100%',
    borderRadius: 10,
    overflow: 'hidden',
    opacity: 0.5,
  },
  fill: { width: '100%', height: '100%' },
  badge: { position: 'absolute', top: -14, alignSelf: 'center' },
});
