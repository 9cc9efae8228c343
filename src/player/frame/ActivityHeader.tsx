import { memo, type ReactNode } from 'react';
import { type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import { AppText, TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { ProgressIndicator } from '../../ui/ProgressIndicator';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { SlidingBar } from './SlidingBar';

/** The header's height without the inset above it. */
export const HEADER_HEIGHT = 47;
export const ASSIGNMENT_SCORE_CARD_HEIGHT = 40;

interface ActivityHeaderProps {
  activityName: string;
  show?: boolean;
  onBack?: () => void;
  canShowOptions?: boolean;
  onOptions?: () => void;
  canShowTranslate?: boolean;
  onTranslate?: () => void;
  /** The language code below the globe icon. */
  activeLanguage?: string;
  canShowFullScreen?: boolean;
  onMaximize?: () => void;
  canShowProgress?: boolean;
  /** In per cent. */
  progress?: number;
  canShowInfo?: boolean;
  /** Called when the information icon is pressed or its tooltip closes. */
  onClickInfo?: () => void;
  showTooltip?: boolean;
  /** The tooltip has opened by itself, so it must not catch the learner's presses. */
  isTooltipPassing?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

const SHADOW = 8;
const HIDDEN_BY = 100;
const MAX_NAME_LENGTH = { portrait: 25, landscape: 50 };

function shorten(name: string, isPortrait: boolean): string {
  const limit = isPortrait ? MAX_NAME_LENGTH.portrait : MAX_NAME_LENGTH.landscape;
  return name.length > limit ? `${name.slice(0, limit + 1)}...` : name;
}

interface ToolProps {
  icon: string;
  size: number;
  label?: string;
  testID: string;
  onPress: (() => void) | undefined;
  color?: string;
  children?: ReactNode;
}

const Tool = ({ icon, size, color = CurrentTheme.Theme.TEXTCOLORFIVE, ...props }: ToolProps) => (
  <Touchable
    borderLessRipple
    onPress={props.onPress ?? Utilities.emptyFn}
    accessibilityLabel={props.label}
    testID={props.testID}
    style={styles.tool}
  >
    <AppImage fontIcon renderOnlyIcon source={icon} size={size} tintColor={color} />
    {props.children}
  </Touchable>
);

/** The header of an activity. The activity's player shows and hides it. */
export const ActivityHeader = memo(function ActivityHeader(props: ActivityHeaderProps) {
  const { activityName, show = false, onBack = Utilities.emptyFn, activeLanguage = '' } = props;
  const { width, height } = useWindowDimensions();
  const { top } = useInsets();
  const sidePadding = useSidePadding();
  const { common, drawer, header, youtube } = CurrentLanguage.Language;
  const { BLACK } = CurrentTheme.Theme;
  return (
    <SlidingBar
      isShown={show}
      distance={-Math.max(HIDDEN_BY, top + HEADER_HEIGHT + SHADOW)}
      style={[
        styles.bar,
        { height: top + HEADER_HEIGHT, paddingTop: top },
        sidePadding,
        props.containerStyle,
      ]}
    >
      <Touchable
        borderLessRipple
        onPress={onBack}
        accessibilityLabel={common.backText}
        testID="activity-back"
        style={styles.back}
      >
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.backSVG}
          size={24}
          tintColor={CurrentTheme.Theme.TEXTCOLORFIVE}
        />
      </Touchable>
      <AppText type={TextType.SEMIBOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
        {shorten(activityName ?? '', width <= height)}
      </AppText>
      <View style={styles.tools}>
        {props.canShowProgress && (
          <ProgressIndicator
            progress={props.progress ?? 0}
            renderOnlyProgress={false}
            containerStyle={styles.progress}
          />
        )}
        {props.canShowTranslate && (
          <Tool
            icon={ImageAssets.globe}
            size={20}
            color={BLACK}
            label={`${drawer.changeLanguage}: ${activeLanguage.toUpperCase()}`}
            testID="1706001365521"
            onPress={props.onTranslate}
          >
            <AppText type={TextType.SNORMAL} uppercase lineHeight={14} style={styles.language}>
              {activeLanguage}
            </AppText>
          </Tool>
        )}
        {props.canShowFullScreen && (
          <Tool
            icon={ImageAssets.maximiseScreen}
            size={20}
            label={header.fullScreen}
            testID="activity-maximize"
            onPress={props.onMaximize}
          />
        )}
        {props.canShowInfo && (
          <Tooltip
            isVisible={props.showTooltip ?? false}
            isPassing={props.isTooltipPassing}
            onClose={props.onClickInfo ?? Utilities.emptyFn}
            text={fillTerms(youtube.completionMessage, {
              completionPercentage: ApplicationSettingsHelper.getYoutubePlayerThreshold,
            })}
            textType={TextType.XSMEDIUM}
            numberOfLines={5}
            color={BLACK}
            style={styles.bubble}
          >
            <Tool
              icon={ImageAssets.information}
              size={22}
              label={header.information}
              testID="activity-info"
              onPress={props.onClickInfo}
            />
          </Tooltip>
        )}
        {props.canShowOptions && (
          <Tool
            icon={ImageAssets.optionsSVG}
            size={24}
            label={common.moreOptionsText}
            testID="activity-options"
            onPress={props.onOptions}
          />
        )}
      </View>
    </SlidingBar>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    zIndex: 5,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 4,
  },
  back: { width: 44, height: HEADER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center', color: Theme.TEXTCOLORFIVE },
  // As wide as the back button, so that a title without tools is centred.
  tools: { flexDirection: 'row', alignItems: 'center', minWidth: 40, marginEnd: 4 },
  tool: { width: 40, height: HEADER_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  language: { marginTop: 2, color: Theme.BLACK },
  progress: { width: 44, alignItems: 'center' },
  bubble: { width: 250 },
});
