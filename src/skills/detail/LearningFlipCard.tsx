import { LinearGradient } from 'expo-linear-gradient';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontSizes } from '../../core/theme/fonts';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { HtmlView } from '../../ui/HtmlView';
import type { HtmlElement } from '../../ui/html/parseHtml';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { getDurationText, getIconBasedOnModuleType } from '../learningItems';
import type { DeckItem } from './learningDeck';

interface LearningFlipCardProps {
  item: DeckItem;
  /** The learner is being enrolled, in this item or another one. */
  isBusy: boolean;
  showsNudge: boolean;
  onPress: () => void;
  onPressButton: () => void;
}

function dropOwnFaces({ attributes }: HtmlElement) {
  if (attributes.style) attributes.style = attributes.style.replace(/font-family:[^;]*;?/gi, '');
}

function Description({ text }: { text: string }) {
  if (!AppHelper.isRichText(text)) {
    return (
      <AppText type={TextType.SNORMAL} numberOfLines={12} lineHeight={18} style={styles.about}>
        {text}
      </AppText>
    );
  }
  return (
    <HtmlView
      omitImages
      html={text}
      textStyle={styles.html}
      alterElement={dropOwnFaces}
      style={styles.rich}
    />
  );
}

/** A hint, shown once on each device, to swipe up for the next card. */
function Nudge() {
  return (
    <LinearGradient pointerEvents="none" colors={['transparent', 'rgba(0, 0, 0, 0.85)']} style={styles.nudge}>
      <AnimationPlayer autoPlay loop source={AnimationFiles.SwipeUpAnimation} style={styles.chevrons} />
      <AppText type={TextType.SEMIBOLD} style={styles.nudgeText}>
        {CurrentLanguage.Language.mySkills.swipeUpMessage}
      </AppText>
    </LinearGradient>
  );
}

/** A full-page card for one recommended module or content item. */
export function LearningFlipCard({
  item,
  isBusy,
  showsNudge,
  onPress,
  onPressButton,
}: LearningFlipCardProps) {
  const { height } = useWindowDimensions();
  const { module } = CurrentLanguage.Language;
  const action = item.isEnrolled ? module.learnNow : module.enrollNow;
  return (
    <View style={styles.card}>
      <Touchable
        noFeedback
        onPress={onPress}
        accessibilityRole="none"
        // This press only hides the hint to swipe up, so the keyboard skips it.
        tabIndex={-1}
        style={styles.details}
      >
        <View>
          <AppAnimatedImage
            uri={item.contentImageUrl}
            thumbnail={ImageAssets.placeholderImage}
            pictureStyles={[styles.picture, { height: Math.min(200, height * 0.3) }]}
          />
          <View style={styles.veil} />
        </View>
        <AppText type={TextType.MBOLD} numberOfLines={2} accessibilityRole="header" style={styles.title}>
          {item.title}
        </AppText>
        <View style={styles.facts}>
          <SVGView source={getIconBasedOnModuleType(item.learningContentType)} width={18} height={18} />
          <AppText type={TextType.SNORMAL} style={styles.fact}>
            {getDurationText(item.durationInSeconds)}
          </AppText>
          <View style={styles.divider} />
          <SVGView source={SvgAssets.userSvg} width={18} height={18} />
          <AppText type={TextType.SNORMAL} style={styles.fact}>
            {item.enrollments ?? 0}
          </AppText>
        </View>
        <Description text={item.description ?? ''} />
      </Touchable>
      {showsNudge && <Nudge />}
      <View style={[styles.footer, showsNudge && styles.aboveNudge]}>
        <AppButton
          buttonNeutral
          title={isBusy ? module.enrollingText : action}
          disabled={isBusy}
          onPress={onPressButton}
          containerStyle={styles.button}
          testID={`learning-card-${item.id}`}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { flex: 1, overflow: 'hidden', borderRadius: 5, backgroundColor: Theme.WHITE },
  details: { height: '80%', flexShrink: 1, overflow: 'hidden' },
  picture: { width: '100%', borderRadius: 0 },
  veil: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    backgroundColor: 'rgba(0, 0, 0, 0.2)',
  },
  title: { marginTop: 16, marginHorizontal: 16, color: Theme.TEXTCOLOR },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 12, paddingHorizontal: 16 },
  fact: { color: Theme.TEXTCOLORTWO },
  divider: { width: 1, height: 14, marginHorizontal: 4, backgroundColor: Theme.BORDER },
  about: { marginHorizontal: 16, color: Theme.TEXTCOLOR },
  rich: { maxHeight: 270, overflow: 'hidden', marginHorizontal: 16 },
  html: { fontSize: FontSizes.SMALL, lineHeight: 18 },
  footer: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  aboveNudge: { paddingBottom: 44 + 22 * textScale() },
  button: { maxWidth: 150 * textScale() },
  nudge: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    height: 200,
    paddingBottom: 16,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  chevrons: { width: 32, height: 28 },
  nudgeText: { color: Theme.WHITE },
});
