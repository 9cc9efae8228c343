import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { PictureOrPlaceholder } from '../../ui/cards/PictureOrPlaceholder';
import { CARD_RADIUS } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import type { AdaptiveJourneyModule } from '../AdaptiveJourneyModule';
import { getModuleStatus } from '../journeyRules';
import { AdaptiveShade } from '../timeline/AdaptiveShade';
import { CardPointer } from '../timeline/CardPointer';
import { itemState } from '../timeline/itemState';
import { JourneyModuleRowItem, moduleCardHeights } from '../timeline/JourneyModuleRowItem';
import { JourneyRowItemLeftColumn } from '../timeline/JourneyRowItemLeftColumn';
import { JourneyTimelineConstants as Sizes } from '../timeline/JourneyTimelineConstants';
import { useUnfolding } from '../timeline/useUnfolding';

interface JourneyModuleGroupViewProps {
  groups: AdaptiveJourneyModule[];
  isAllModulesCompleted: boolean;
}

const STEP = 9;
const UNFOLDING_TIME = 450;

/** The height of a row when it first appears: completed items start folded. */
function rowHeight(item: AdaptiveJourneyModule): number {
  const state = itemState(getModuleStatus(item));
  const { first, second } = moduleCardHeights(state, false);
  return Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM + first + (state === 'completed' ? 0 : second);
}

/** All items after the first: a stack of cards that unfolds, once, into the rows of the timeline. */
export function JourneyModuleGroupView({ groups, isAllModulesCompleted }: JourneyModuleGroupViewProps) {
  const [isExpanded, setExpanded] = useState(false);
  const [isOpened, setOpened] = useState(false);
  const unfolding = useUnfolding(isExpanded, UNFOLDING_TIME);
  useEffect(() => {
    if (!isExpanded) return;
    const timer = setTimeout(() => setOpened(true), UNFOLDING_TIME);
    return () => clearTimeout(timer);
  }, [isExpanded]);

  const { adaptiveJourney, terms } = CurrentLanguage.Language;
  const text = fillTerms(adaptiveJourney.moreModules, {
    length: groups.length,
    module: fillTerms(groups.length === 1 ? terms.module : terms.modules),
  });
  const between = (from: number, to: number) =>
    unfolding.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  const above = groups.length >= 3 ? 51 : 41;
  const heights = groups.map(rowHeight);
  const offsetOf = (index: number) => heights.slice(0, index).reduce((sum, height) => sum + height, 0);
  const stack = groups.slice(0, Sizes.NUMBER_OF_ITEMS_IN_GROUP);
  const minHeight = between(Sizes.STACK_ITEM_HEIGHT + above, offsetOf(groups.length));
  return (
    <Animated.View style={!isOpened && { minHeight }}>
      {isExpanded &&
        groups.map((item, index) => (
          <Animated.View
            key={item.moduleId}
            style={[
              { zIndex: groups.length - index },
              // Once unfolded, the same rows join the normal layout: mounting new ones would take too long.
              !isOpened && [
                styles.row,
                {
                  opacity: unfolding,
                  transform: [{ translateY: between(-STEP * index, offsetOf(index)) }],
                },
              ],
            ]}
          >
            <JourneyModuleRowItem item={item} />
          </Animated.View>
        ))}
      {!isOpened && (
        <Animated.View
          style={[styles.closed, { opacity: between(1, 0), pointerEvents: isExpanded ? 'none' : 'auto' }]}
        >
          <JourneyRowItemLeftColumn
            isCompleted={isAllModulesCompleted}
            markerAt={above + Sizes.STACK_ITEM_HEIGHT / 2}
          />
          <View style={styles.stack}>
            <CardPointer
              color={CurrentTheme.Theme.JOURNEY_PRIMARY}
              style={{ top: above, height: Sizes.STACK_ITEM_HEIGHT }}
            />
            {stack.map((item, index) => (
              <Animated.View
                key={item.moduleId}
                style={[
                  styles.card,
                  {
                    top: above,
                    zIndex: stack.length - index,
                    opacity: 1 - 0.3 * index,
                    transform: [
                      { translateY: between(-STEP * index, (Sizes.STACK_ITEM_HEIGHT + 16) * index) },
                      { scaleX: 1 - 0.1 * index },
                    ],
                  },
                ]}
              >
                <PictureOrPlaceholder
                  url={item.moduleImageUrl}
                  style={styles.picture}
                  containerStyle={styles.picture}
                />
                <AdaptiveShade />
              </Animated.View>
            ))}
            <Touchable
              noFeedback
              onPress={() => setExpanded(true)}
              aria-expanded={isExpanded}
              style={[styles.card, styles.button, { top: above, zIndex: stack.length + 1 }]}
            >
              <AppText type={TextType.SEMIBOLD} style={styles.text}>
                {text}
              </AppText>
            </Touchable>
          </View>
        </Animated.View>
      )}
    </Animated.View>
  );
}

const styles = AppStyleSheet.create({
  row: { position: 'absolute', top: 0, start: 0, end: 0 },
  closed: { flexDirection: 'row', flexGrow: 1 },
  stack: { flex: 1, marginStart: Sizes.RIGHT_ARROW_WIDTH },
  card: {
    position: 'absolute',
    start: 0,
    end: 0,
    height: Sizes.STACK_ITEM_HEIGHT,
    borderRadius: CARD_RADIUS,
    overflow: 'hidden',
  },
  picture: { width: '100%', height: '100%' },
  button: { alignItems: 'center', justifyContent: 'center' },
  text: { color: CurrentTheme.Theme.WHITE },
});
