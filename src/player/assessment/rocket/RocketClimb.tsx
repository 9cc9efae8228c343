import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { highestLevel } from '../state/assessmentState';
import { LevelRocket } from './LevelRocket';
import { LifelineRockets, SLOT_WIDTH, SLOTS } from './LifelineRockets';
import { RocketAnalogy } from './RocketAnalogy';
import { firstCourse, followStore } from './rocketCourse';
import { CIRCLE_TIME, START_DELAY, THIRD_TIME, useLadderPath, useLadderSize } from './useLadder';

interface RocketClimbProps {
  /** Called when the first flight is over. */
  moveToNext: () => void;
  /** Called when the assessment is over and the rocket has shown it. */
  onEndAssessment: (reachedTop: boolean) => void;
  /** The learner sees the questions, not the rocket. */
  isInActive: boolean;
}

/**
 * Distances in pixels: from the screen's edge to the middle of the path, and from a rocket's slot up to level
 * 0.
 */
const PATH_X = 145;
const LAUNCH = 173;
const END_TIME = 1700;

/** The learner's climb during an assessment. */
export function RocketClimb({ moveToNext, onEndAssessment, isInActive }: RocketClimbProps) {
  const { state, store } = useAssessmentStore();
  const { skillData, isLevelledUp } = state;
  const level = Math.max(state.currentProficiency, 0);
  const { width, bottom, rowHeight } = useLadderSize(highestLevel(skillData));
  const [course, setCourse] = useState(() => firstCourse(store.getState()));
  const path = useLadderPath();
  const flightX = useSharedValue(0);
  const flightY = useSharedValue(0);
  const lift = useSharedValue(0);
  const rocketOpacity = useSharedValue(1);
  const tagOpacity = useSharedValue(1);

  useEffect(() => followStore(store, setCourse), [store]);

  const { lifeLines, height, flightTime, fillDelay, filledThirds, litCircles, ending } = course;
  const fly = useEffectEvent(() => {
    const slot = SLOTS - lifeLines;
    if (slot >= SLOTS) return;
    const slotX = (width - SLOTS * SLOT_WIDTH) / 2 + SLOT_WIDTH * (slot + 0.5);
    const direction = LocalesHelper.isRTL() ? -1 : 1;
    const motion = { duration: flightTime };
    flightX.set(withDelay(START_DELAY, withTiming(direction * (PATH_X - slotX), motion)));
    flightY.set(withDelay(START_DELAY, withTiming(-(LAUNCH + height * rowHeight), motion)));
    path.fill(course, START_DELAY + fillDelay);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again when the screen turns, to move the rocket
  useEffect(() => fly(), [height, lifeLines, width, rowHeight]);

  // Timers start the next step, not the ends of animations: with reduced motion, the animations don't run.
  const arrive = useEffectEvent(moveToNext);
  const [firstFlight] = useState(() =>
    Math.max(flightTime, fillDelay + THIRD_TIME * filledThirds, fillDelay + CIRCLE_TIME * litCircles),
  );
  useEffect(() => {
    const timer = setTimeout(() => arrive(), START_DELAY + firstFlight);
    return () => clearTimeout(timer);
  }, [firstFlight]);

  const showEnd = useEffectEvent(() => {
    lift.set(withTiming(level * rowHeight, { duration: 200 }));
    tagOpacity.set(0);
    tagOpacity.set(withDelay(700, withTiming(1, { duration: 300 })));
    rocketOpacity.set(withDelay(700, withTiming(0, { duration: 500 })));
  });
  const end = useEffectEvent(() => onEndAssessment(ending === 'top'));
  useEffect(() => {
    if (!ending) return;
    showEnd();
    const timer = setTimeout(() => end(), END_TIME);
    return () => clearTimeout(timer);
  }, [ending]);

  const isOut = lifeLines === 0;
  return (
    <View>
      <RocketAnalogy
        message={course.message}
        proficiencyLevels={{
          current: level,
          target: skillData.targetProficiencyLevel,
          careerTarget: null,
        }}
        proficiencyScaleLevels={skillData.proficiencyScaleLevels}
        isLevelledUp={isLevelledUp}
        path={path}
        endTagOpacity={isOut ? tagOpacity : undefined}
        isInActive={isInActive}
      >
        {isOut && <LevelRocket lift={lift} opacity={rocketOpacity} />}
      </RocketAnalogy>
      <LifelineRockets
        lifeLinesAvailable={lifeLines}
        flightX={flightX}
        flightY={flightY}
        bottom={bottom}
        isInActive={isInActive}
      />
    </View>
  );
}
