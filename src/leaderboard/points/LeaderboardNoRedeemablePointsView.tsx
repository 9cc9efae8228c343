import { Animated, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily } from '../../core/theme/fonts';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { LazySVGView } from '../../ui/pictures/LazySVGView';
import { Svg, SvgText } from '../../ui/svg';
import { pointsText } from './pointsText';
import { RedeemedTag } from './RedeemedTag';

const TITLE = 60;
const TITLE_COLOR = '#FFDD00';
/** Start, top and radius of each circle in the background. */
const circles = [
  [-40, 30, 53],
  [120, 8, 20],
  [200, 60, 12.5],
  [300, -20, 34],
];

interface LeaderboardNoRedeemablePointsViewProps {
  width: number;
  height: number;
  scrollY: Animated.Value;
  availablePoints: number;
  redeemedPoints: number;
}

/** Top and opacity of each layer of the title. */
const layers = [
  [0, 0.1],
  [10, 0.25],
  [20, 1],
];

/** One text in three layers, as if it stood in front of its own echoes. */
function StackedTitle({ width }: { width: number }) {
  const text = CurrentLanguage.Language.leaderBoard.collectPointsAndRedeem;
  // Android draws vector texts letter by letter, and Arabic letters would no longer join.
  if (LocalesHelper.isRTL()) {
    return (
      <View accessible accessibilityRole="header" accessibilityLabel={text} style={{ height: TITLE }}>
        {layers.map(([top, opacity]) => (
          <AppText
            key={top}
            aria-hidden
            type={TextType.XXLBOLD}
            numberOfLines={1}
            style={[styles.layer, { top, opacity }, opacity === 1 && styles.front]}
          >
            {text}
          </AppText>
        ))}
      </View>
    );
  }
  const common = {
    x: width / 2,
    textAnchor: 'middle',
    fontSize: 22,
    fontFamily: FontFamily.BOLD,
    letterSpacing: 2,
  };
  const outline = { fill: 'none', stroke: CurrentTheme.Theme.WHITE, strokeWidth: 0.7 };
  return (
    <View accessible accessibilityRole="header" accessibilityLabel={text}>
      <Svg width={width} height={TITLE} aria-hidden>
        <SvgText {...(common as object)} {...outline} y={22} opacity={0.18}>
          {text}
        </SvgText>
        <SvgText {...(common as object)} {...outline} y={32} opacity={0.6}>
          {text}
        </SvgText>
        <SvgText {...(common as object)} fill={TITLE_COLOR} y={42}>
          {text}
        </SvgText>
      </Svg>
    </View>
  );
}

/** An encouragement for those who have nothing to exchange yet. */
export function LeaderboardNoRedeemablePointsView(props: LeaderboardNoRedeemablePointsViewProps) {
  const { width, height, scrollY, availablePoints, redeemedPoints } = props;
  const opacity = scrollY.interpolate({
    inputRange: [0, height / 3],
    outputRange: [1, 0],
    extrapolate: 'clamp',
  });
  const { common, leaderBoard } = CurrentLanguage.Language;
  return (
    <>
      {circles.map(([start, top, radius]) => (
        <View
          key={start}
          style={[styles.circle, { start, top, width: radius * 2, height: radius * 2, borderRadius: radius }]}
        />
      ))}
      <View style={[styles.spark, { start: 24, top: 16 }]}>
        <LazySVGView source={SvgAssets.sparkTwo} width={18} height={18} />
      </View>
      <View style={[styles.spark, styles.turned, { end: 22, top: 14 }]}>
        <LazySVGView source={SvgAssets.sparkTwo} width={18} height={18} />
      </View>
      <View style={[styles.spark, { start: 150, bottom: 20 }]}>
        <LazySVGView source={SvgAssets.sparkThree} width={16} height={16} />
      </View>
      <StackedTitle width={width} />
      <Animated.View style={[styles.content, { opacity }]}>
        <View style={styles.human}>
          <LazySVGView source={SvgAssets.sadHuman} width={90} height={90} />
          <View style={styles.shadow} />
        </View>
        <View style={styles.block}>
          <View style={styles.box}>
            <AppText type={TextType.SBOLD} numberOfLines={1} style={styles.text}>
              {`${common.available} ${pointsText(availablePoints)}`}
            </AppText>
          </View>
          <AppText type={TextType.XSNORMAL} numberOfLines={2} style={styles.hint}>
            {leaderBoard.alert.insufficientPointsToRedeem}
          </AppText>
          <RedeemedTag redeemedPoints={redeemedPoints} />
        </View>
      </Animated.View>
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  layer: { position: 'absolute', start: 0, end: 0, textAlign: 'center', color: Theme.WHITE },
  front: { color: TITLE_COLOR },
  circle: { position: 'absolute', backgroundColor: 'rgba(255, 244, 190, 0.12)' },
  spark: { position: 'absolute' },
  turned: { transform: [{ rotate: '130deg' }] },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingHorizontal: 20,
    paddingBottom: 12,
  },
  human: { flex: 1, alignItems: 'flex-start' },
  shadow: { width: 80, height: 8, marginTop: -4, marginStart: 5, borderRadius: 20, backgroundColor: '#0003' },
  block: { width: 190, gap: 6 },
  box: {
    minWidth: 150,
    minHeight: 39,
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 10,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  text: { color: Theme.WHITE },
  hint: { color: Theme.LEADERBOARD_POINTS_YELLOW },
});
