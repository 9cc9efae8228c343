import { type Ref, useImperativeHandle, useRef } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { hasNativeDriver, motionDuration } from '../../ui/motion';

export const FILTER_BAR_HEIGHT = 52;
const HIDDEN = -100;
/** How far the list is scrolled when the bar hides. */
const HIDE_AFTER = 60;

export interface BuzzFilterBarHandle {
  onScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void;
}

interface BuzzFilterBarProps {
  filterName: string;
  /** The user has tapped a post's tag to filter by it, and can clear that filter here. */
  skillTagFilterEnable: boolean;
  onFilterReset: () => void;
  ref?: Ref<BuzzFilterBarHandle>;
}

/** Shows what the posts are filtered by. It slides out of view while people scroll down. */
export function BuzzFilterBar(props: BuzzFilterBarProps) {
  const { filterName, skillTagFilterEnable, onFilterReset } = props;
  const shift = useRef(new Animated.Value(0)).current;
  const place = useRef({ offset: 0, target: 0 });

  useImperativeHandle(props.ref, () => ({
    onScroll({ nativeEvent }) {
      const offset = Math.max(0, nativeEvent.contentOffset.y);
      const before = place.current;
      let { target } = before;
      if (offset < before.offset || offset === 0) target = 0;
      else if (offset > before.offset && offset > HIDE_AFTER) target = HIDDEN;
      place.current = { offset, target };
      if (target === before.target) return;
      const motion = { toValue: target, duration: motionDuration(200), useNativeDriver: hasNativeDriver };
      Animated.timing(shift, motion).start();
    },
  }));

  if (filterName === '') return null;
  const { buzz, common } = CurrentLanguage.Language;
  const text = skillTagFilterEnable ? common.filteredFor : common.resultsForFilter;
  return (
    <Animated.View
      style={[
        styles.bar,
        { transform: [{ translateY: shift }], pointerEvents: skillTagFilterEnable ? 'auto' : 'none' },
      ]}
      testID="buzz-filter-bar"
    >
      <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
        {fillTerms(text, { filterName })}
      </AppText>
      {skillTagFilterEnable && (
        <AppButton
          type={ButtonTypes.ALERT}
          buttonNeutral
          title={buzz.clearFilterText}
          onPress={onFilterReset}
        />
      )}
    </Animated.View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    ...CommonStyles.shadowView,
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: FILTER_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    backgroundColor: Theme.WHITE,
  },
  text: { flex: 1, color: Theme.TEXTCOLOR },
});
