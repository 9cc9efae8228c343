import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, type Ref, useRef } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { useInsets } from '../../ui/useInsets';
import { LevelPathRow, type ProficiencyDescription } from './LevelPathRow';
import type { SkillLevels } from './pathTags';

interface MySkillProficiencyModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Ordered from the highest level down to level 0. */
  data: ProficiencyDescription[];
  proficiencyLevels: SkillLevels;
  skillName: string;
  onClose?: () => void;
}

const HEADER = 85;
/** Room for a level's name and one line about it. */
const LOWEST_ROW = 70;
const LAST_ROW = 36;
const ROCKET = { width: 48, height: 86 };
const LEVEL_TIME = 1000;
/** Added to the rocket's climb, so that its tip ends just above the level's circle. */
const START = 50;
/** How far the rocket reaches above the first row. */
const TIP = 14;

/** Shows a skill's levels as a path, on which a rocket climbs to the learner's level. */
export function MySkillProficiencyModal(props: MySkillProficiencyModalProps) {
  const { data, proficiencyLevels, skillName, onClose } = props;
  const box = useOwnBox(props.forwardedRef);
  const { height } = useWindowDimensions();
  const { top, bottom } = useInsets();
  const room = height - top - bottom - HEADER - LAST_ROW - ROCKET.height;
  const steps = Math.max(data.length - 1, 1);
  const rowHeight = Math.max(room / steps, LOWEST_ROW);

  const current = proficiencyLevels.current ?? null;
  const climb = useSharedValue(0);
  /** From 0, where the rocket rests, to 1 at the learner's level. */
  const lift = useSharedValue(0);
  const distance = (current ?? 0) * rowHeight + START;
  const rocket = useAnimatedStyle(
    () => ({ transform: [{ translateY: -lift.get() * distance }] }),
    [lift, distance],
  );
  const moveToCurrentPosition = () => {
    if (current === null) return;
    const duration = current * LEVEL_TIME;
    lift.set(withTiming(1, { duration }));
    climb.set(withTiming(current, { duration, easing: Easing.linear }));
  };
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const showCurrentLevel = () => {
    const above = Math.max(steps - 1 - (current ?? 0), 0) * rowHeight;
    // Without this limit, iOS scrolls beyond the end.
    scroller.current?.scrollTo({ y: Math.min(above, steps * rowHeight - room), animated: false });
  };
  const onClosed = () => {
    climb.set(0);
    onClose?.();
  };

  return (
    <AppModalBox
      ref={box}
      backdropColor={CurrentTheme.Theme.BLACK}
      backButtonClose
      onOpen={moveToCurrentPosition}
      onClosed={onClosed}
      style={styles.box}
    >
      <LinearGradient
        colors={CurrentTheme.Theme.PROFICIENCY_LEVEL_GRADIENT}
        style={[styles.sky, { paddingTop: top, paddingBottom: bottom }]}
      >
        <View style={styles.header}>
          <AppText type={TextType.SEMIBOLD} accessibilityRole="header" numberOfLines={2} style={styles.name}>
            {skillName}
          </AppText>
          <AppImage
            fontIcon
            source={ImageAssets.cancelSVG}
            size={16}
            tintColor={CurrentTheme.Theme.BLACK}
            onPress={() => box.current?.close()}
            touchBounds={{ top: 12, bottom: 12, left: 12, right: 12 }}
            containerStyle={styles.close}
            testID="skill-path-close"
          />
        </View>
        <ScrollView
          ref={scroller}
          bounces={false}
          onContentSizeChange={showCurrentLevel}
          style={styles.scroller}
          contentContainerStyle={styles.levels}
        >
          {data.map((row, index) => {
            const isLast = index === data.length - 1;
            return (
              <LevelPathRow
                key={row.levelId}
                row={row}
                levels={proficiencyLevels}
                height={isLast ? LAST_ROW : rowHeight}
                isLast={isLast}
                climb={climb}
              />
            );
          })}
          <Animated.Image
            source={ImageAssets.unskilledIcon}
            resizeMode="contain"
            style={[styles.rocket, rocket]}
          />
          {current === null && (
            <View style={styles.invitation}>
              <SVGView
                source={SvgAssets.rightArrowView}
                fill={CurrentTheme.Theme.COREGREY1}
                containerStyle={styles.tail}
              />
              <AppText numberOfLines={2} style={styles.name}>
                {CurrentLanguage.Language.mySkills.takeAQuickAssessment}
              </AppText>
            </View>
          )}
        </ScrollView>
      </LinearGradient>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '100%',
    height: '100%',
    borderRadius: 0,
    backgroundColor: Theme.TRANSPARENT,
    shadowOpacity: 0,
    elevation: 0,
  },
  sky: { flex: 1, overflow: 'hidden' },
  header: { height: HEADER, paddingTop: 5, alignItems: 'center', justifyContent: 'center' },
  name: { paddingHorizontal: 48, textAlign: 'center', color: Theme.WHITE },
  close: {
    position: 'absolute',
    end: 16,
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
  },
  scroller: { marginTop: -TIP },
  levels: { flexGrow: 1, paddingTop: TIP, paddingBottom: ROCKET.height },
  rocket: { ...ROCKET, position: 'absolute', start: 23, bottom: 0 },
  invitation: {
    position: 'absolute',
    bottom: 20,
    start: 90,
    end: 10,
    padding: 10,
    borderRadius: 8,
    backgroundColor: Theme.COREGREY1,
  },
  tail: { position: 'absolute', start: -10, top: 14 },
});
