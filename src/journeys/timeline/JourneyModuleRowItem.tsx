import { memo, useState } from 'react';
import { Animated, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { inertWhen } from '../../ui/inertWhen';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import type { Journey } from '../Journey';
import { getModuleStatus, type TimelineItem } from '../journeyRules';
import { CardPointer } from './CardPointer';
import { type ItemState, itemState } from './itemState';
import { JourneyDateItemComponent } from './JourneyDateItemComponent';
import { JourneyModuleItemFirstRow } from './JourneyModuleItemFirstRow';
import { JourneyModuleItemSecondRow } from './JourneyModuleItemSecondRow';
import { JourneyRowItemLeftColumn } from './JourneyRowItemLeftColumn';
import { JourneyTimelineConstants as Sizes } from './JourneyTimelineConstants';
import { LockedCover } from './LockedCover';
import { useUnfolding } from './useUnfolding';

interface JourneyModuleRowItemProps {
  item: TimelineItem;
  isFirst?: boolean;
  isStandardJourney?: boolean;
  isDripJourney?: boolean;
  isLocked?: boolean;
  journey?: Journey;
}

const TOGGLE = 26;

const spaceAbove = (isFirst: boolean) =>
  isFirst ? Sizes.MODULE_ROW_MARGIN_TOP_FIRST_ITEM : Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM;

export function moduleCardHeights(state: ItemState, isStandardJourney: boolean) {
  const first = isStandardJourney
    ? Sizes.STANDARD_JOURNEY_MODULE_FIRST_ROW_HEIGHT
    : Sizes.MODULE_FIRST_ROW_HEIGHT;
  const second = {
    start: Sizes.MODULE_SECOND_ROW_HEIGHT_NOT_STARTED,
    reopened: Sizes.MODULE_SECOND_ROW_HEIGHT_NOT_STARTED,
    inProgress: Sizes.MODULE_SECOND_ROW_HEIGHT_IN_PROGRESS,
    completed: isStandardJourney
      ? Sizes.STANDARD_JOURNEY_MODULE_SECOND_ROW_HEIGHT
      : Sizes.MODULE_SECOND_ROW_HEIGHT,
  }[state];
  return { first: first * textScale(), second: second * textScale() };
}

/** One module, content item or training of a journey. Completed ones start folded. */
export const JourneyModuleRowItem = memo(function JourneyModuleRowItem(props: JourneyModuleRowItemProps) {
  const { item, isFirst = false, isStandardJourney = false, isDripJourney = false, isLocked = false } = props;
  const status = getModuleStatus(item);
  const state = itemState(status);
  const isCompleted = state === 'completed';
  const [isUnfolded, setUnfolded] = useState(!isCompleted);
  const isOpen = isUnfolded || !isCompleted;
  const unfolding = useUnfolding(isOpen, 300);
  const heights = moduleCardHeights(state, isStandardJourney);
  const above = spaceAbove(isFirst);
  const { common } = CurrentLanguage.Language;
  return (
    <View style={styles.row}>
      <JourneyRowItemLeftColumn
        isCompleted={isCompleted}
        isInProgress={state === 'inProgress' && getModuleStatus(item, isStandardJourney).isInProgress}
        markerAt={above + (isDripJourney ? Sizes.DATE_ITEM_HEIGHT : heights.first) / 2}
      />
      <View style={[styles.content, !isStandardJourney && styles.pointed, { paddingTop: above }]}>
        {isDripJourney && <JourneyDateItemComponent date={item.launchDate} month={item.launchMonth} />}
        <View style={styles.card}>
          {!isStandardJourney && (
            <CardPointer color={CurrentTheme.Theme.JOURNEY_PRIMARY} style={{ height: heights.first }} />
          )}
          <View style={styles.clip}>
            <JourneyModuleItemFirstRow
              item={item}
              height={heights.first}
              isStandardJourney={isStandardJourney}
              isDripJourney={isDripJourney}
              hasStatusLine={state !== 'reopened' && !isLocked}
            />
            <Animated.View
              {...inertWhen(!isOpen)}
              style={{ height: Animated.multiply(unfolding, heights.second), overflow: 'hidden' }}
            >
              <View style={{ height: heights.second }}>
                <JourneyModuleItemSecondRow
                  item={item}
                  status={status}
                  state={state}
                  journey={props.journey}
                  isStandardJourney={isStandardJourney}
                  isLocked={isLocked}
                />
              </View>
            </Animated.View>
          </View>
          {isLocked && <LockedCover />}
          {isCompleted && !isLocked && (
            <Touchable
              borderLessRipple
              accessibilityLabel={`${common.viewMore}: ${item.name}`}
              aria-expanded={isOpen}
              hitSlop={{ top: 10, left: 20, right: 20 }}
              onPress={() => setUnfolded(!isOpen)}
              style={styles.toggle}
            >
              <Animated.View
                style={{
                  transform: [
                    {
                      rotate: unfolding.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] }),
                    },
                  ],
                }}
              >
                <AppImage
                  fontIcon
                  renderOnlyIcon
                  source={ImageAssets.downArrowSVG}
                  size={16}
                  tintColor={CurrentTheme.Theme.BLACK}
                />
              </Animated.View>
            </Touchable>
          )}
        </View>
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row' },
  content: { flex: 1 },
  pointed: { paddingStart: Sizes.RIGHT_ARROW_WIDTH },
  card: raisedCard,
  clip: { borderRadius: raisedCard.borderRadius, overflow: 'hidden' },
  toggle: {
    ...raisedCard,
    position: 'absolute',
    bottom: -10,
    alignSelf: 'center',
    width: TOGGLE,
    height: TOGGLE,
    borderRadius: TOGGLE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
  },
});
