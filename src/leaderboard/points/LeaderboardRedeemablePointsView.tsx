import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { type SvgAsset, SvgAssets } from '../../core/theme/SvgAssets';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../ui/LoadingMask';
import { openLink } from '../../ui/openLink';
import { LazySVGView } from '../../ui/pictures/LazySVGView';
import { Touchable } from '../../ui/Touchable';
import { hasLargeTexts } from '../../ui/textScale';
import { useIsInFront } from '../../ui/useIsInFront';
import { useLatest } from '../../ui/useLatest';
import { usePageWidth } from '../../ui/usePageWidth';
import { getRedemptionUrl } from '../requests';
import { pointsText } from './pointsText';
import { RedeemedTag } from './RedeemedTag';

interface Design {
  picture: SvgAsset;
  /** The picture's distance from the start edge. */
  offset: number;
  /** Each star's distance from the start edge and from the top, and its size. */
  stars: [number, number, number][];
  circles?: [number, number, number][];
}

const designs: Design[] = [
  {
    picture: SvgAssets.giftOpened,
    offset: 41,
    stars: [
      [20, 26, 16],
      [128, 18, 20],
    ],
    circles: [
      [-30, 70, 100],
      [140, -18, 44],
    ],
  },
  {
    picture: SvgAssets.leaderboardPointsCongrats1,
    offset: 31,
    stars: [
      [14, 24, 18],
      [146, 44, 14],
    ],
  },
  {
    picture: SvgAssets.leaderboardPointsCongrats2,
    offset: 15,
    stars: [
      [8, 14, 14],
      [138, 20, 22],
    ],
  },
  {
    picture: SvgAssets.leaderboardPointsCongrats3,
    offset: 21,
    stars: [
      [10, 40, 20],
      [134, 12, 14],
    ],
  },
  {
    picture: SvgAssets.leaderboardPointsCongrats4,
    offset: 0,
    stars: [
      [18, 12, 16],
      [140, 30, 18],
    ],
    circles: [
      [90, -40, 90],
      [-16, 110, 50],
    ],
  },
];

const PICTURE = 120;
const BLOCK = 214;
const MARGIN = 14;
const CLOSE_AFTER = 500;
const OPEN_AFTER = 1000;

interface LeaderboardRedeemablePointsViewProps {
  availablePoints: number;
  redeemedPoints: number;
  conversionFactor: number;
  /** Called when the learner comes back from the page where points are exchanged. */
  onBack?: () => void;
}

/** Points that can be exchanged, and a button that opens the page for it. */
export function LeaderboardRedeemablePointsView(props: LeaderboardRedeemablePointsViewProps) {
  const { availablePoints, redeemedPoints, conversionFactor } = props;
  const [{ picture, offset, stars, circles = [] }] = useState(
    () => designs[Math.floor(Math.random() * designs.length)],
  );
  // The picture gets the room beside the text block. With large texts there is none: the block takes the
  // whole width.
  const isLarge = hasLargeTexts();
  const room = usePageWidth() - BLOCK - 2 * MARGIN;
  const size = Math.min(PICTURE, room);
  const [isAsking, setAsking] = useState(false);
  const overlay = useRef<ModalBoxHandle>(null);
  const pauses = useRef<ReturnType<typeof setTimeout>[]>([]);
  useEffect(() => () => pauses.current.forEach(clearTimeout), []);
  const isInFront = useIsInFront();
  const onBack = useLatest(props.onBack);
  const stopWaiting = useRef(() => {});
  useEffect(() => () => stopWaiting.current(), []);
  const { leaderBoard } = CurrentLanguage.Language;

  const finish = () => {
    overlay.current?.close();
    setAsking(false);
  };
  const getRedemptionRedirectionUrl = async () => {
    setAsking(true);
    overlay.current?.open();
    const reply = await getRedemptionUrl().catch((failure) => logFailure('Leaderboard points', failure));
    const address = reply?.url?.redirectUrl;
    if (!address) {
      finish();
      showFailure(leaderBoard.redemptionFailed);
      return;
    }
    const leave = () => {
      if (!isInFront()) return;
      void openLink(address);
      stopWaiting.current();
      stopWaiting.current = appState.onReturn(() => onBack.current?.());
    };
    pauses.current = [setTimeout(finish, CLOSE_AFTER), setTimeout(leave, OPEN_AFTER)];
  };

  return (
    <>
      <View pointerEvents="none" style={StyleSheet.absoluteFill}>
        {circles.map(([start, top, size]) => (
          <View
            key={`${start}-${top}`}
            style={[styles.circle, { start, top, width: size, height: size, borderRadius: size / 2 }]}
          />
        ))}
        {stars.map(([start, top, size]) => (
          <View key={`${start}-${top}`} style={[styles.star, { start, top }]}>
            <LazySVGView source={SvgAssets.sparkThree} width={size} height={size} />
          </View>
        ))}
        {!isLarge && (
          <View style={[styles.picture, { start: Math.min(offset, room - size) }]}>
            <LazySVGView source={picture} width={size} height={size} />
          </View>
        )}
      </View>
      <View pointerEvents="box-none" style={[styles.block, isLarge && styles.wide]}>
        <View pointerEvents="box-none" style={styles.box}>
          <View pointerEvents="none" style={styles.points}>
            <AppText type={TextType.LBOLD} numberOfLines={1} maxFontSizeMultiplier={1.4} style={styles.text}>
              {pointsText(availablePoints)}
            </AppText>
            <View style={styles.line} />
          </View>
          <Touchable
            onPress={() => void getRedemptionRedirectionUrl()}
            disabled={isAsking}
            testID="leaderboard-redeem"
            style={styles.redeem}
          >
            <AppText type={TextType.SBOLD} style={styles.redeemText}>
              {leaderBoard.redeem}
            </AppText>
          </Touchable>
        </View>
        <View pointerEvents="none" style={styles.details}>
          <AppText type={TextType.XSNORMAL} numberOfLines={2} style={styles.text}>
            {fillTerms(leaderBoard.conversionText, { conversionFactor })}
          </AppText>
          <RedeemedTag redeemedPoints={redeemedPoints} />
        </View>
      </View>
      <AppModalBox ref={overlay} backdropColor={CurrentTheme.Theme.BLACK} style={styles.overlay}>
        <LoadingMask style={styles.spinner} />
      </AppModalBox>
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  circle: { position: 'absolute', backgroundColor: ColorHelper(Theme.WHITE).alpha(0.08).css() },
  star: { position: 'absolute' },
  picture: { position: 'absolute', bottom: 12 },
  block: {
    position: 'absolute',
    end: MARGIN,
    top: 0,
    bottom: 0,
    justifyContent: 'center',
    gap: 6,
    width: BLOCK,
  },
  wide: { width: 'auto', start: MARGIN },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    minWidth: 210,
    minHeight: 66,
    paddingHorizontal: 12,
    gap: 10,
    borderRadius: 12,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  points: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 10 },
  details: { gap: 6 },
  text: { flexShrink: 1, color: Theme.WHITE },
  line: { width: 1, height: 34, opacity: 0.5, backgroundColor: Theme.WHITE },
  redeem: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: Theme.WHITE,
    elevation: 3,
  },
  redeemText: { color: Theme.PRIMARYCOLOR },
  overlay: { width: 120, height: 120, borderRadius: 16 },
  spinner: { backgroundColor: Theme.TRANSPARENT },
});
