import type { ReactNode } from 'react';
import {
  type ImageStyle,
  type StyleProp,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import type { SvgAsset } from '../core/theme/SvgAssets';
import { AppButton } from './AppButton';
import { AppText, TextType } from './AppText';
import { AppImage, type AppImageProps } from './pictures/AppImage';
import { LazySVGView } from './pictures/LazySVGView';
import { Touchable } from './Touchable';

export interface AppEmptyDataViewProps {
  /** A picture or glyph name; an illustration with `isSVG` or `showRetryButton`. */
  icon?: AppImageProps['source'] | SvgAsset;
  text?: string;
  /** With `isSVG` only. */
  descriptionText?: string;
  textStyle?: StyleProp<TextStyle>;
  textType?: TextType;
  iconStyle?: StyleProp<ImageStyle>;
  ctrStyle?: StyleProp<ViewStyle>;
  /** Pressing the view does this when `disabled` is false. */
  onPress?: () => void;
  disabled?: boolean;
  width?: number;
  height?: number;
  noFeedback?: boolean;
  fontIcon?: boolean;
  /** Has no effect: the icon is never pressable by itself. */
  renderOnlyIcon?: boolean;
  tintColor?: string;
  size?: number;
  isSVG?: boolean;
  /** Shows the greeting for a completed journey instead. */
  isGif?: boolean;
  userName?: string;
  showRetryButton?: boolean;
  onPressRetryButton?: () => void;
  buttonTitle?: string;
  pictureStyles?: StyleProp<ViewStyle>;
  svgCtrStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

const mainText = (props: AppEmptyDataViewProps) => (
  <AppText type={props.textType ?? TextType.LNORMAL} style={[styles.text, props.textStyle]}>
    {props.text ?? CurrentLanguage.Language.common.emptyView.noDataFound}
  </AppText>
);

const illustration = ({ icon, width, height, pictureStyles }: AppEmptyDataViewProps) => (
  <LazySVGView source={icon as SvgAsset} width={width} height={height} containerStyle={pictureStyles} />
);

/** In lower windows, a picture above the retry button would push it out of sight. */
const PICTURE_MIN_HEIGHT = 500;

function Retry(props: AppEmptyDataViewProps) {
  const { height } = useWindowDimensions();
  return (
    <View style={styles.centered} testID={props.testID} accessibilityLiveRegion="polite">
      {height >= PICTURE_MIN_HEIGHT && illustration(props)}
      {mainText(props)}
      <AppButton
        buttonNeutral
        textType={TextType.SEMIBOLD}
        title={props.buttonTitle ?? CurrentLanguage.Language.common.tryAgainText}
        onPress={() => props.onPressRetryButton?.()}
        containerStyle={styles.retry}
        touchableStyle={styles.retryArea}
      />
    </View>
  );
}

function Completion({ icon, userName = '', onPress, testID }: AppEmptyDataViewProps) {
  const { width, height } = useWindowDimensions();
  const { adaptiveJourney, journey } = CurrentLanguage.Language;
  const greeting = fillTerms(adaptiveJourney.journeyDone, { name: userName });
  return (
    <View style={styles.completion} testID={testID}>
      <AppImage
        source={icon}
        renderOnlyIcon
        pictureStyles={{ width, height: height / 3, resizeMode: 'cover' }}
      />
      <AppText type={TextType.MBOLD} style={styles.greeting}>
        {greeting}
      </AppText>
      <AppText type={TextType.SNORMAL} style={styles.nextStep}>
        {fillTerms(journey.nourishSkills)}
      </AppText>
      <AppButton
        buttonNeutral
        textType={TextType.BOLD}
        title={fillTerms(journey.discoverSkills)}
        onPress={() => onPress?.()}
        containerStyle={styles.discover}
        touchableStyle={styles.discoverArea}
      />
    </View>
  );
}

function Area({ children, ...props }: AppEmptyDataViewProps & { children: ReactNode }) {
  const { disabled = true, ctrStyle, testID } = props;
  if (disabled) {
    return (
      <View style={[styles.container, ctrStyle]} testID={testID}>
        {children}
      </View>
    );
  }
  return (
    <Touchable
      onPress={() => props.onPress?.()}
      noFeedback={props.noFeedback}
      style={[styles.container, ctrStyle]}
      testID={testID}
    >
      {children}
    </Touchable>
  );
}

/**
 * Shown where content is missing: an empty list, a failed load with a retry, a list that needs a connection.
 */
export function AppEmptyDataView(props: AppEmptyDataViewProps) {
  const { icon = ImageAssets.emptyView, descriptionText = '', iconStyle } = props;
  if (props.showRetryButton) return <Retry {...props} icon={icon} />;
  if (props.isSVG) {
    return (
      <Area {...props} noFeedback={false}>
        <View style={[styles.column, props.svgCtrStyle]}>
          {illustration({ ...props, icon })}
          {mainText(props)}
          {descriptionText !== '' && (
            <AppText type={TextType.NORMAL} style={styles.text}>
              {descriptionText}
            </AppText>
          )}
        </View>
      </Area>
    );
  }
  if (props.isGif) return <Completion {...props} icon={icon} />;

  const { fontIcon = false, size, tintColor = CurrentTheme.Theme.SILVER } = props;
  const look = fontIcon
    ? { fontIcon, size, tintColor, pictureStyles: iconStyle }
    : { pictureStyles: [styles.picture, iconStyle] };
  return (
    <Area {...props}>
      <View style={styles.column}>
        <AppImage source={icon} renderOnlyIcon {...look} />
        {mainText(props)}
      </View>
    </Area>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  // `flexGrow` and not `flex`: the view fills a screen, but keeps its own height in a widget without a fixed
  // one.
  container: {
    flexGrow: 1,
    padding: 10,
    justifyContent: 'center',
    alignItems: 'center',
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  centered: { flexGrow: 1, justifyContent: 'center', alignItems: 'center', padding: 20 },
  column: { alignItems: 'center' },
  text: { marginTop: 10, textAlign: 'center', color: Theme.TEXTCOLOR },
  picture: { width: 100, height: 100, resizeMode: 'contain', tintColor: Theme.GREY },
  retry: { minWidth: 100 },
  retryArea: { marginTop: 10 },
  completion: { width: '100%', alignItems: 'center' },
  greeting: { marginHorizontal: 10, textAlign: 'center', color: Theme.TEXTCOLOR },
  nextStep: { marginTop: 10, textAlign: 'center', color: Theme.TEXTCOLOR },
  discover: { backgroundColor: '#6b24a5' },
  discoverArea: { marginTop: 30 },
});
