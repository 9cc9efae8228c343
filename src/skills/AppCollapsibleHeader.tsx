import type { ReactNode } from 'react';
import { type NativeScrollEvent, StyleSheet, View } from 'react-native';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { DeviceHelper } from '../core/device/DeviceHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CommonStyles } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from '../ui/AppText';
import { CachedImage, type PictureSource } from '../ui/pictures/CachedImage';
import { MySkillCategoryTagView } from './MySkillCategoryTagView';

const EXPANDED_HEIGHT = 200;
const ROOM_BELOW = 200;
const BLUR = 5;
/** Title and description have a height of their own, which the motion counts on. */
const MOST_GROWTH = 1.2;

export interface AppCollapsibleHeaderProps {
  image: string;
  title: string;
  description?: string;
  headerLeft?: ReactNode;
  headerRight?: ReactNode;
  showUnEnrollButton?: boolean;
  /** Under the description, with `showUnEnrollButton`. */
  extraButton?: ReactNode;
  overlayColor?: string;
  placeHolderSource?: PictureSource;
  showsVerticalScrollIndicator?: boolean;
  /** Shows the skill's category under a title at the start. */
  categoryNameChild?: string;
  /** Accepted without effect. */
  scrollState?: unknown;
  children?: ReactNode;
}

/** Where things go while the body scrolls up by `distance`. */
function geometryOf(isOfCategory: boolean) {
  const isiOS = PlatformHelper.isiOS();
  const isTall = DeviceHelper.isPhoneX();
  const collapsedHeight = isOfCategory ? 100 : 70;
  const plainTitleShift = isiOS ? -40 : -50;
  const categoryTitleShift = isiOS ? -95 : -85;
  return {
    distance: EXPANDED_HEIGHT - collapsedHeight,
    bodyOffset: isiOS ? 200 : 210,
    buttonRow: isiOS
      ? { marginTop: isTall ? 40 : 30, height: isTall ? 30 : 32 }
      : { marginTop: 20, height: 50 },
    titleShift: isOfCategory ? categoryTitleShift : plainTitleShift,
    // Beside the back button.
    titleInset: isOfCategory ? (LocalesHelper.isRTL() ? -50 : 50) : 0,
  };
}

type Geometry = ReturnType<typeof geometryOf>;

function useHeaderMotion(scrollY: SharedValue<number>, { distance, titleShift, titleInset }: Geometry) {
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
    }),
    [scrollY, distance, titleShift, titleInset],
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
      // What cannot be seen must not be pressed by mistake.
      display: scrollY.get() < distance / 3 ? 'flex' : 'none',
    }),
    [scrollY, distance],
  );
  return { picture, title, description, extraButton };
}

/** A page under a picture that shrinks to a bar as the page scrolls up. */
export function AppCollapsibleHeader(props: AppCollapsibleHeaderProps) {
  const { image, title, description, categoryNameChild, extraButton, showUnEnrollButton = false } = props;
  const { overlayColor = CurrentTheme.Theme.BLACK, placeHolderSource = ImageAssets.placeholderImage } = props;
  const isOfCategory = Boolean(categoryNameChild);
  const geometry = geometryOf(isOfCategory);
  const scrollY = useSharedValue(0);
  const motion = useHeaderMotion(scrollY, geometry);
  const handleScroll = useAnimatedScrollHandler(
    { onScroll: (event) => scrollY.set(event.contentOffset.y) },
    [],
  );

  return (
    <View style={styles.page}>
      {/* Before the body that it lies over: the keyboard and screen readers begin here. */}
      <View pointerEvents="none" style={styles.top}>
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
        <View pointerEvents="box-none" style={[styles.buttons, geometry.buttonRow]}>
          <View>{props.headerLeft}</View>
          <View>{props.headerRight}</View>
        </View>
        <Animated.View
          pointerEvents="none"
          style={[isOfCategory ? styles.titleOfCategory : styles.centered, motion.title]}
        >
          <AppText
            type={TextType.MBOLD}
            numberOfLines={2}
            maxFontSizeMultiplier={MOST_GROWTH}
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
              maxFontSizeMultiplier={MOST_GROWTH}
              style={[styles.text, styles.textInMiddle]}
            >
              {description}
            </AppText>
          ) : null}
        </Animated.View>
        {showUnEnrollButton && (
          <Animated.View pointerEvents="box-none" style={[styles.extra, motion.extraButton]}>
            {extraButton}
          </Animated.View>
        )}
      </View>
      <Animated.ScrollView
        onScroll={handleScroll}
        scrollEventThrottle={16}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={props.showsVerticalScrollIndicator ?? false}
        keyboardShouldPersistTaps="handled"
        style={styles.page}
        contentContainerStyle={[styles.body, { paddingTop: geometry.bodyOffset }]}
      >
        {props.children}
      </Animated.ScrollView>
    </View>
  );
}

/** Whether a scroll view has come to its end, or nearly. */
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
  // A blurred picture fades out towards its edges.
  image: { position: 'absolute', top: -BLUR * 2, bottom: -BLUR * 2, left: -BLUR * 2, right: -BLUR * 2 },
  veil: { opacity: 0.6 },
  buttons: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },
  centered: { height: 50, marginHorizontal: 35, alignItems: 'center', justifyContent: 'center' },
  titleOfCategory: { height: 50, marginTop: 60, marginHorizontal: 20, alignItems: 'flex-start' },
  text: { color: Theme.WHITE },
  textInMiddle: { textAlign: 'center' },
  extra: { alignItems: 'center' },
});
