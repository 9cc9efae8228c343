import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { type NativeScrollEvent, StyleSheet, View } from 'react-native';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { DeviceHelper } from '../core/device/DeviceHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CommonStyles } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from '../ui/AppText';
import { READING_WIDTH, readingColumn } from '../ui/columns';
import { IsPageAtTop } from '../ui/IsPageAtTop';
import { scrollsToTop } from '../ui/lists/scrollsToTop';
import { motionDuration } from '../ui/motion';
import { CachedImage, type PictureSource } from '../ui/pictures/CachedImage';
import { scrollsFromBeside } from '../ui/scrollsFromBeside';
import { useSidePadding } from '../ui/useSidePadding';
import { MySkillCategoryTagView } from './MySkillCategoryTagView';

const EXPANDED_HEIGHT = 200;
const ROOM_BELOW = 200;
const BLUR = 5;
/** Space outside the header's left and right buttons; `GAP` is the space between a button and the title. */
const MARGIN = 12;
const GAP = 8;
/** Minimum height of a body with its own scroll view. On lower screens the whole page scrolls, too. */
const MIN_BODY_HEIGHT = 480;
/** High enough for a list below tabs and search. On lower screens these can scroll out of the way. */
const GOOD_BODY_HEIGHT = 640;
const COLLAPSE_TIME = 250;
/** How far title and description may grow with the system's text size: the animation expects their height. */
const MAX_FONT_SCALE = 1.2;

interface AppCollapsibleHeaderProps {
  image: string;
  title: string;
  description?: string;
  headerLeft?: ReactNode;
  headerRight?: ReactNode;
  showUnEnrollButton?: boolean;
  /** Shown under the description, if `showUnEnrollButton` is set. */
  extraButton?: ReactNode;
  overlayColor?: string;
  placeHolderSource?: PictureSource;
  showsVerticalScrollIndicator?: boolean;
  /** The skill's category, shown under the title. With it, the title is aligned to the start. */
  categoryNameChild?: string;
  /** The body has its own scroll view, so it gets all the room below the collapsed header. */
  hasOwnScroll?: boolean;
  /** Height of what the body shows above its own scroll view. */
  heightAboveScroll?: number;
  scrollRef?: Ref<Animated.ScrollView>;
  /** Has no effect; some callers still pass it. */
  scrollState?: unknown;
  children?: ReactNode;
}

/** Sizes and offsets of the header's parts, which move while the picture shrinks by `distance`. */
function geometryOf(isOfCategory: boolean) {
  const isiOS = PlatformHelper.isiOS();
  const isTall = DeviceHelper.isPhoneX();
  const collapsedHeight = isOfCategory ? 100 : 70;
  const plainTitleShift = isiOS ? -40 : -50;
  const categoryTitleShift = isiOS ? -95 : -85;
  return {
    collapsedHeight,
    distance: EXPANDED_HEIGHT - collapsedHeight,
    bodyOffset: isiOS ? 200 : 210,
    buttonRow: isiOS
      ? { marginTop: isTall ? 40 : 30, height: isTall ? 30 : 32 }
      : { marginTop: 20, height: 50 },
    titleShift: isOfCategory ? categoryTitleShift : plainTitleShift,
    // With a category, the collapsed title starts beside the back button, otherwise it is centred if it fits.
    titleInset: isOfCategory ? 50 : undefined,
    titleMargin: isOfCategory ? 20 : 35,
    // In the collapsed header, the category takes the second line; on iOS, there is only room for one.
    linesInBar: isOfCategory || isiOS ? 1 : 2,
  };
}

type Geometry = ReturnType<typeof geometryOf>;

interface Widths {
  /** 0 until the header is measured. */
  header: number;
  headerLeft: number;
  headerRight: number;
}

/** Where the title starts and how wide it may be to fit between the buttons of the collapsed header. */
function titlePlace({ titleInset, titleMargin }: Geometry, { header, headerLeft, headerRight }: Widths) {
  const column = Math.min(header, READING_WIDTH);
  // In wide windows, the buttons are beside the column, and may leave its whole width to the title.
  const beside = (header - column) / 2;
  const inset = Math.max(0, (titleInset ?? MARGIN + headerLeft + GAP - titleMargin) - beside);
  const endWithoutButton = titleMargin + (titleInset ? 0 : inset);
  const end = headerRight > 0 ? Math.max(titleMargin, MARGIN + headerRight + GAP - beside) : endWithoutButton;
  return { inset, widthBelow: column - 2 * titleMargin, widthInBar: column - titleMargin - inset - end };
}

function useHeaderMotion(scrollY: SharedValue<number>, geometry: Geometry, widths: Widths) {
  const { distance, titleShift } = geometry;
  const { inset, widthBelow, widthInBar } = titlePlace(geometry, widths);
  const titleInset = LocalesHelper.isRTL() ? -inset : inset;
  const isMeasured = widths.header > 0;
  const picture = useAnimatedStyle(
    () => ({
      transform: [{ translateY: interpolate(scrollY.get(), [0, distance], [0, -distance], 'clamp') }],
    }),
    [scrollY, distance],
  );
  const title = useAnimatedStyle(
    () => ({
      transform: [
        { translateX: interpolate(scrollY.get(), [0, distance], [0, titleInset], 'clamp') },
        { translateY: interpolate(scrollY.get(), [0, distance], [0, titleShift], 'clamp') },
      ],
      maxWidth: isMeasured
        ? interpolate(scrollY.get(), [0, distance * 0.8], [widthBelow, widthInBar], 'clamp')
        : '100%',
    }),
    [scrollY, distance, titleShift, titleInset, isMeasured, widthBelow, widthInBar],
  );
  const description = useAnimatedStyle(
    () => ({
      opacity: interpolate(scrollY.get(), [distance / 2, distance], [1, 0], 'clamp'),
      transform: [{ translateY: interpolate(scrollY.get(), [0, distance], [0, -100], 'clamp') }],
    }),
    [scrollY, distance],
  );
  const extraButton = useAnimatedStyle(
    () => ({
      opacity: interpolate(scrollY.get(), [0, distance / 3], [1, 0], 'clamp'),
      transform: [{ translateY: interpolate(scrollY.get(), [0, distance], [0, -100], 'clamp') }],
      // An invisible button must not be pressed by mistake.
      display: scrollY.get() < distance / 3 ? 'flex' : 'none',
    }),
    [scrollY, distance],
  );
  return { picture, title, description, extraButton };
}

/** A page with a picture on top, which shrinks to a bar as the page scrolls. */
export function AppCollapsibleHeader(props: AppCollapsibleHeaderProps) {
  const { image, title, description, categoryNameChild, extraButton, showUnEnrollButton = false } = props;
  const { hasOwnScroll = false, heightAboveScroll = 0 } = props;
  const { overlayColor = CurrentTheme.Theme.BLACK, placeHolderSource = ImageAssets.placeholderImage } = props;
  const isOfCategory = Boolean(categoryNameChild);
  const geometry = geometryOf(isOfCategory);
  const [widths, setWidths] = useState<Widths>({ header: 0, headerLeft: 0, headerRight: 0 });
  const [pageHeight, setPageHeight] = useState(0);
  const { paddingStart, paddingEnd } = useSidePadding();
  const [isTitleInBar, setTitleInBar] = useState(false);

  const { distance, bodyOffset, collapsedHeight } = geometry;
  const scrollY = useSharedValue(0);
  /** From 0 to 1: how far the header has collapsed to make room for a body with its own scroll view. */
  const room = useSharedValue(0);
  useEffect(() => {
    room.set(withTiming(hasOwnScroll ? 1 : 0, { duration: motionDuration(COLLAPSE_TIME) }));
  }, [hasOwnScroll, room]);
  const shrunkBy = useDerivedValue(
    () => Math.max(scrollY.get(), room.get() * distance),
    [scrollY, room, distance],
  );
  const motion = useHeaderMotion(shrunkBy, geometry, widths);
  const aboveBody = useAnimatedStyle(
    () => ({ height: bodyOffset - room.get() * (bodyOffset - collapsedHeight) }),
    [room, bodyOffset, collapsedHeight],
  );
  useAnimatedReaction(
    () => shrunkBy.get() > distance / 2,
    (isInBar, wasInBar) => {
      if (isInBar !== wasInBar) scheduleOnRN(setTitleInBar, isInBar);
    },
    [shrunkBy, distance],
  );
  const handleScroll = useAnimatedScrollHandler(
    { onScroll: (event) => scrollY.set(event.contentOffset.y) },
    [],
  );

  const minBodyHeight = Math.max(MIN_BODY_HEIGHT, Math.min(pageHeight, GOOD_BODY_HEIGHT));
  return (
    <View {...scrollsFromBeside} style={styles.page}>
      {/* The header comes before the body that it covers: keyboard focus and screen readers start here. */}
      {/* The page leaves room for the system's bars at its sides; the picture fills this room, too. */}
      <View pointerEvents="none" style={[styles.top, { start: -paddingStart, end: -paddingEnd }]}>
        <Animated.View pointerEvents="none" style={[styles.picture, motion.picture]}>
          <View style={styles.clipped}>
            <CachedImage
              source={image ? { uri: image } : placeHolderSource}
              resizeMode="cover"
              blurRadius={isOfCategory ? 0 : BLUR}
              style={styles.image}
            />
            <View style={[StyleSheet.absoluteFill, styles.veil, { backgroundColor: overlayColor }]} />
          </View>
        </Animated.View>
      </View>
      <View pointerEvents="box-none" style={styles.top}>
        <View
          pointerEvents="box-none"
          onLayout={({ nativeEvent: { layout } }) => setWidths((held) => ({ ...held, header: layout.width }))}
          style={[styles.buttons, geometry.buttonRow]}
        >
          <View
            onLayout={({ nativeEvent: { layout } }) =>
              setWidths((held) => ({ ...held, headerLeft: layout.width }))
            }
          >
            {props.headerLeft}
          </View>
          <View
            onLayout={({ nativeEvent: { layout } }) =>
              setWidths((held) => ({ ...held, headerRight: layout.width }))
            }
          >
            {props.headerRight}
          </View>
        </View>
        <View pointerEvents="none" style={readingColumn}>
          <Animated.View
            pointerEvents="none"
            style={[isOfCategory ? styles.titleOfCategory : styles.centered, motion.title]}
          >
            <AppText
              type={TextType.MBOLD}
              numberOfLines={isTitleInBar ? geometry.linesInBar : 2}
              maxFontSizeMultiplier={MAX_FONT_SCALE}
              accessibilityRole="header"
              headingLevel={1}
              style={[styles.text, !isOfCategory && styles.textInMiddle]}
            >
              {title}
            </AppText>
            {categoryNameChild ? (
              <MySkillCategoryTagView programCategoryName={categoryNameChild} fromAppHeader />
            ) : null}
          </Animated.View>
          <Animated.View pointerEvents="none" style={[styles.centered, motion.description]}>
            {description ? (
              <AppText
                type={TextType.SMEDIUM}
                numberOfLines={3}
                maxFontSizeMultiplier={MAX_FONT_SCALE}
                style={[styles.text, styles.textInMiddle]}
              >
                {description}
              </AppText>
            ) : null}
          </Animated.View>
        </View>
        {showUnEnrollButton && (
          <Animated.View pointerEvents="box-none" style={[styles.extra, motion.extraButton]}>
            {extraButton}
          </Animated.View>
        )}
      </View>
      <Animated.ScrollView
        ref={props.scrollRef}
        onScroll={handleScroll}
        scrollEventThrottle={16}
        scrollsToTop={scrollsToTop()}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={props.showsVerticalScrollIndicator ?? false}
        keyboardShouldPersistTaps="handled"
        onLayout={({ nativeEvent }) => setPageHeight(nativeEvent.layout.height)}
        style={styles.page}
        contentContainerStyle={[
          styles.body,
          hasOwnScroll && {
            height: Math.max(pageHeight, minBodyHeight + heightAboveScroll),
            paddingBottom: 0,
          },
        ]}
      >
        <Animated.View style={aboveBody} />
        <IsPageAtTop value={!isTitleInBar}>{props.children}</IsPageAtTop>
      </Animated.ScrollView>
    </View>
  );
}

/** Whether a scroll view has been scrolled to its end, or nearly. */
AppCollapsibleHeader.isEndReached = ({
  layoutMeasurement,
  contentOffset,
  contentSize,
}: Pick<NativeScrollEvent, 'layoutMeasurement' | 'contentOffset' | 'contentSize'>): boolean =>
  layoutMeasurement.height + contentOffset.y >= contentSize.height - 10;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  body: { flexGrow: 1, paddingBottom: ROOM_BELOW, backgroundColor: Theme.BACKGROUNDCOLOR },
  top: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 1 },
  picture: {
    ...CommonStyles.shadowView,
    height: EXPANDED_HEIGHT,
    backgroundColor: Theme.WHITE,
  },
  clipped: { flex: 1, overflow: 'hidden' },
  // Blurring makes a picture's edges transparent: push them out of sight.
  image: { position: 'absolute', top: -BLUR * 2, bottom: -BLUR * 2, left: -BLUR * 2, right: -BLUR * 2 },
  veil: { opacity: 0.6 },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: MARGIN,
  },
  centered: { height: 50, marginHorizontal: 35, alignItems: 'center', justifyContent: 'center' },
  titleOfCategory: { height: 50, marginTop: 60, marginHorizontal: 20, alignItems: 'flex-start' },
  // Phones would cut off the last line to fit the height that the animation expects.
  text: { flexShrink: 0, color: Theme.WHITE },
  textInMiddle: { textAlign: 'center' },
  extra: { alignItems: 'center' },
});
