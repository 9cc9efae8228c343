import { type ComponentRef, type ReactNode, useRef } from 'react';
import { Animated, type ScrollView, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Activity } from '../../models/activity/Activity';
import { scrollsToTop } from '../../ui/lists/scrollsToTop';
import { useInsets } from '../../ui/useInsets';

export interface ModuleInfoTabViewProps {
  activityCollection: readonly Activity[];
  /** The list scrolls to the activity that is about to start by itself; -1 for none. */
  activityIndexToTrigger: number;
  renderActivityItem: (row: { item: Activity; index: number }) => ReactNode;
  renderModuleDescription: () => ReactNode;
  renderSurvey: () => ReactNode;
  renderCertificate: () => ReactNode;
  scrollValue: Animated.Value;
}

/** The tab with a module's description, its activities, and the survey and certificate below them. */
export function ModuleInfoTabView(props: ModuleInfoTabViewProps) {
  const { activityCollection, activityIndexToTrigger, scrollValue } = props;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const { bottom } = useInsets();
  const rowsTop = useRef(0);
  const triggeredTop = useRef(0);
  const showTriggered = () => {
    if (activityIndexToTrigger <= 0) return;
    scroller.current?.scrollTo({ y: rowsTop.current + triggeredTop.current, animated: true });
  };

  return (
    <Animated.ScrollView
      ref={scroller}
      showsVerticalScrollIndicator={false}
      bounces={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      scrollsToTop={scrollsToTop()}
      onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollValue } } }], {
        useNativeDriver: false,
      })}
      style={styles.scroller}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
    >
      {props.renderModuleDescription()}
      <View
        role="list"
        style={styles.rows}
        onLayout={({ nativeEvent }) => {
          rowsTop.current = nativeEvent.layout.y;
          showTriggered();
        }}
      >
        {activityCollection.map((item, index) => (
          <View
            key={item.activityId}
            role="listitem"
            onLayout={({ nativeEvent }) => {
              if (index !== activityIndexToTrigger) return;
              triggeredTop.current = nativeEvent.layout.y;
              showTriggered();
            }}
          >
            {props.renderActivityItem({ item, index })}
          </View>
        ))}
      </View>
      {props.renderSurvey()}
      {props.renderCertificate()}
    </Animated.ScrollView>
  );
}

const styles = AppStyleSheet.create({
  scroller: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  content: { gap: 12, paddingTop: 14, paddingHorizontal: 14 },
  rows: { gap: 10 },
});
