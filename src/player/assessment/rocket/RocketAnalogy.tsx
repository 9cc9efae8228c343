import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { getProficiencyLevel, type ScaleLevel } from '../../../models/getProficiencyLevel';
import { AppText, TextType } from '../../../ui/AppText';
import { SVGView } from '../../../ui/pictures/SVGView';
import { highestLevel } from '../state/assessmentState';
import { LevelRow } from './LevelRow';
import { getTagContent, levelLabel, type ProficiencyLevels } from './levelTags';
import { HEADER, type LadderPath, useLadderSize } from './useLadder';

interface RocketAnalogyProps {
  message: string;
  headerStyle?: StyleProp<TextStyle>;
  backButton?: ReactNode;
  proficiencyLevels: ProficiencyLevels;
  proficiencyScaleLevels: ScaleLevel[] | null | undefined;
  isLevelledUp?: boolean;
  path: LadderPath;
  /** Set at the end of an assessment: shows the name of the reached level in place of its description. */
  endTagOpacity?: SharedValue<number>;
  isInActive?: boolean;
  /** The rocket. */
  children?: ReactNode;
}

function EndTag({ name, opacity }: { name: string | undefined; opacity: SharedValue<number> }) {
  const look = useAnimatedStyle(() => ({ opacity: opacity.get() }), [opacity]);
  return (
    <Animated.View style={[styles.endTag, look]}>
      <View style={styles.endTagBar} />
      <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.endTagText}>
        {name ?? ''}
      </AppText>
    </Animated.View>
  );
}

/** A skill's levels as the way that a rocket climbs. */
export function RocketAnalogy(props: RocketAnalogyProps) {
  const { proficiencyLevels, proficiencyScaleLevels: scale, endTagOpacity, path } = props;
  const { current = 0, target = 3, careerTarget = 3 } = proficiencyLevels;
  const highest = highestLevel({ proficiencyScaleLevels: scale });
  const { top, skyHeight, rowHeight } = useLadderSize(highest);
  const levels = Array.from({ length: highest + 1 }, (_, index) => highest - index);
  const isReached = current !== null && target !== null && current >= target;

  const describe = (level: number) => {
    if (endTagOpacity && level === current) {
      return (
        <EndTag name={getProficiencyLevel(current, scale?.length ? scale : null)} opacity={endTagOpacity} />
      );
    }
    const tag = getTagContent(level, { current, target, careerTarget }, props.isLevelledUp);
    const label = levelLabel(level, scale);
    return (
      <>
        <AppText
          type={TextType.SEMIBOLD}
          numberOfLines={1}
          style={{ color: level === current ? Theme.WHITE : Theme.GREY19 }}
        >
          {label && level === target && isReached ? `${label} 🎉` : label}
        </AppText>
        {tag && (
          <View style={[styles.tag, { backgroundColor: tag.backgroundColor }]}>
            <AppText type={TextType.XSNORMAL} numberOfLines={1} style={{ color: tag.color }}>
              {tag.text}
            </AppText>
          </View>
        )}
      </>
    );
  };

  return (
    <LinearGradient
      colors={Theme.PROFICIENCY_LEVEL_GRADIENT}
      style={[styles.sky, { height: skyHeight, paddingTop: top }, props.isInActive && styles.inactive]}
    >
      <View style={styles.header}>
        {props.backButton}
        <AppText
          type={TextType.SEMIBOLD}
          accessibilityLiveRegion="polite"
          style={[styles.message, props.headerStyle]}
          testID="rocket-message"
        >
          {props.message}
        </AppText>
      </View>
      {levels.map((level) => (
        <LevelRow
          key={level}
          level={level}
          rowHeight={rowHeight}
          thirds={path.thirds}
          circles={path.circles}
          isTarget={level === target}
          hasFlag={level === target && current !== null && current > target}
        >
          {describe(level)}
        </LevelRow>
      ))}
      <SVGView
        source={SvgAssets.launcherSvg}
        width={65}
        height={100}
        containerStyle={[styles.launchPad, LocalesHelper.isRTL() && styles.mirrored]}
      />
      {props.children}
    </LinearGradient>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sky: { overflow: 'hidden' },
  inactive: { borderTopEndRadius: 30 },
  header: { height: HEADER, flexDirection: 'row', alignItems: 'flex-start' },
  message: { flex: 1, marginTop: 14, paddingHorizontal: 10, textAlign: 'center', color: Theme.WHITE },
  tag: { marginTop: 2, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 4 },
  launchPad: { position: 'absolute', bottom: 0, start: 85 },
  mirrored: { transform: [{ scaleX: -1 }] },
  endTag: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 38,
    marginTop: -7,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Theme.WHITE,
  },
  endTagBar: { width: 8, alignSelf: 'stretch', backgroundColor: '#856AE7' },
  endTagText: { flexShrink: 1, paddingHorizontal: 12, color: Theme.BLACK },
});
