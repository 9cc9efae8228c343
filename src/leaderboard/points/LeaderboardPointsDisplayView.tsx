import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { usePageWidth } from '../../ui/usePageWidth';
import { LeaderboardNoRedeemablePointsView } from './LeaderboardNoRedeemablePointsView';
import { LeaderboardRedeemablePointsView } from './LeaderboardRedeemablePointsView';

export interface OwnPoints {
  pointsAvailable: number;
  pointsRedeemed: number;
  conversionFactor: number;
}

interface LeaderboardPointsDisplayViewProps {
  /** How far the list below has been scrolled. */
  scrollY: Animated.Value;
  currentUser: OwnPoints;
  onBackFromRedeemView: () => void;
  pointsDisplayHeight: number;
}

/**
 * The person's own points, over the top of the list until it is scrolled. Only the button takes presses; all
 * others reach the list.
 */
export const LeaderboardPointsDisplayView = memo(function LeaderboardPointsDisplayView(
  props: LeaderboardPointsDisplayViewProps,
) {
  const { scrollY, currentUser, onBackFromRedeemView, pointsDisplayHeight: height } = props;
  const { pointsAvailable, pointsRedeemed, conversionFactor } = currentUser;
  const width = usePageWidth();
  const opacity = scrollY.interpolate({ inputRange: [0, 50], outputRange: [1, 0], extrapolate: 'clamp' });
  const translateY = scrollY.interpolate({
    inputRange: [0, 10, height],
    outputRange: [0, -height / 3, -height * 3],
    extrapolate: 'clamp',
  });
  const { METRICS_REPORT_GRADIENT_COLOR_1, METRICS_REPORT_GRADIENT_COLOR_2 } = CurrentTheme.Theme;
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.layer, { height, opacity, transform: [{ translateY }] }]}
      testID="leaderboard-points"
    >
      <LinearGradient
        pointerEvents="none"
        colors={[METRICS_REPORT_GRADIENT_COLOR_2, METRICS_REPORT_GRADIENT_COLOR_1]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={StyleSheet.absoluteFill}
      />
      {pointsAvailable > 0 ? (
        <LeaderboardRedeemablePointsView
          availablePoints={pointsAvailable}
          redeemedPoints={pointsRedeemed}
          conversionFactor={conversionFactor}
          onBack={onBackFromRedeemView}
        />
      ) : (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <LeaderboardNoRedeemablePointsView
            width={width}
            height={height}
            scrollY={scrollY}
            availablePoints={pointsAvailable}
            redeemedPoints={pointsRedeemed}
          />
        </View>
      )}
    </Animated.View>
  );
});

const styles = AppStyleSheet.create({
  layer: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 1, overflow: 'hidden' },
});
