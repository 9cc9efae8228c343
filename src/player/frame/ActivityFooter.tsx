import { memo } from 'react';
import { type StyleProp, useWindowDimensions, type ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { pageButton } from '../../ui/columns';
import { AppImage } from '../../ui/pictures/AppImage';
import { useInsets } from '../../ui/useInsets';
import { useInView } from '../../ui/useInView';
import { CAROUSEL_HORIZONTAL_PADDING } from '../activityLayout';
import { type FooterTextOptions, footerText } from './footerText';
import { SlidingBar } from './SlidingBar';

interface ActivityFooterProps extends FooterTextOptions {
  show?: boolean;
  onNext?: () => void;
  shouldEnableCompleteButton?: boolean;
  shouldShowInfoIcon?: boolean;
  onPressInfoIcon?: () => void;
  infoIconTintColor?: string;
  /** Shows a separate button above the footer, which stays when the footer hides. */
  showCompleteButton?: boolean;
  onComplete?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const HIDDEN_BY = 100;
const COMPLETE_BUTTON_LIFT = 70;
const COMPLETE_BUTTON_HEIGHT = 40;
const STRIP_HEIGHT = 48;
const STRIP_MARGIN = 10;

/** The footer of an activity, with the button that completes it or opens the next one. */
export const ActivityFooter = memo(function ActivityFooter(props: ActivityFooterProps) {
  const { show = false, onNext = Utilities.emptyFn, infoIconTintColor = CurrentTheme.Theme.BLACK } = props;
  const { width } = useWindowDimensions();
  const { bottom } = useInsets();
  const { text, leadsOn } = footerText(props);
  const { activity } = props.updatedFooterLabel ?? {};
  const isOwnText = [activity?.markAsComplete, activity?.updatedNextActivity].some(
    (own) => own && text.includes(own),
  );
  const isShown = !AppHelper.isKigolGroup() || isOwnText;

  return (
    <>
      <SlidingBar
        isShown={show}
        distance={HIDDEN_BY + bottom}
        style={[
          styles.strip,
          { bottom, width: width - 2 * CAROUSEL_HORIZONTAL_PADDING },
          props.containerStyle,
        ]}
      >
        {isShown && props.shouldShowInfoIcon && (
          <AppImage
            fontIcon
            source={ImageAssets.information}
            size={28}
            tintColor={infoIconTintColor}
            onPress={props.onPressInfoIcon ?? Utilities.emptyFn}
            touchBounds={{ top: 10, bottom: 10, left: 10, right: 6 }}
            containerStyle={styles.info}
            testID="activity-footer-info"
          />
        )}
        {isShown && (
          <AppButton
            buttonNeutral
            title={text}
            textType={TextType.MEDIUM}
            disabled={props.shouldEnableCompleteButton === false}
            onPress={onNext}
            {...(leadsOn && {
              image: ImageAssets.nextActivity,
              fontIcon: true,
              size: 18,
              tintColor: CurrentTheme.Theme.WHITE,
              isRightSidedIcon: true,
              directionSense: true,
            })}
            textStyle={leadsOn ? styles.textBesideIcon : undefined}
            containerStyle={styles.button}
            touchableStyle={styles.buttonArea}
            testID="activity-next"
          />
        )}
      </SlidingBar>
      {props.showCompleteButton && (
        <CompleteButton isFooterShown={show} inset={bottom} width={width} onPress={props.onComplete} />
      )}
    </>
  );
});

interface CompleteButtonProps {
  isFooterShown: boolean;
  inset: number;
  width: number;
  onPress: (() => void) | undefined;
}

const CompleteButton = ({ isFooterShown, inset, width, onPress }: CompleteButtonProps) => (
  <BottomBar
    isBare
    isShown={useInView()}
    style={[
      styles.complete,
      {
        bottom: inset + (isFooterShown ? COMPLETE_BUTTON_LIFT : 0),
        width: width - 10 * CAROUSEL_HORIZONTAL_PADDING,
      },
    ]}
  >
    <AppButton
      buttonNeutral
      title={CurrentLanguage.Language.youtube.markAsComplete}
      textType={TextType.XSBOLD}
      onPress={onPress ?? Utilities.emptyFn}
      image={ImageAssets.tickSVG}
      fontIcon
      size={15}
      tintColor={CurrentTheme.Theme.WHITE}
      textStyle={styles.textAfterTick}
      containerStyle={styles.completeBox}
      testID="activity-mark-complete"
    />
  </BottomBar>
);

const { maxWidth } = pageButton;

const styles = AppStyleSheet.create({
  strip: {
    position: 'absolute',
    alignSelf: 'center',
    zIndex: 4,
    flexDirection: 'row',
    alignItems: 'center',
    height: STRIP_HEIGHT,
    maxWidth,
    marginBottom: STRIP_MARGIN,
    pointerEvents: 'box-none',
  },
  info: { marginEnd: 12 },
  button: { height: STRIP_HEIGHT },
  buttonArea: { flex: 1 },
  textBesideIcon: { marginEnd: 6 },
  complete: { position: 'absolute', end: 20, zIndex: 4, height: COMPLETE_BUTTON_HEIGHT, maxWidth },
  completeBox: { height: COMPLETE_BUTTON_HEIGHT },
  textAfterTick: { marginStart: 10 },
});
