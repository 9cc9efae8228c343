import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { AppImage } from '../../ui/pictures/AppImage';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';

interface FinishButtonProps {
  label: string;
  isCompleted: boolean;
  /** The item can't be finished yet, so the button is less prominent. */
  isWaiting: boolean;
  isDisabled: boolean;
  /** Shows only an icon, to cover less of the text while the learner scrolls. */
  isSmall: boolean;
  onPress: () => void;
  onInfoPress: () => void;
  style?: StyleProp<ViewStyle>;
}

function groundOf({ isCompleted, isWaiting, isDisabled }: FinishButtonProps): string {
  const { GREY, PRIMARYCOLOR, SUCCESS, WHITE } = CurrentTheme.Theme;
  if (isWaiting) return WHITE;
  if (isCompleted) return SUCCESS;
  return isDisabled ? GREY : PRIMARYCOLOR;
}

/** The button to finish an item, which floats above its page. */
export function FinishButton(props: FinishButtonProps) {
  const { label, isCompleted, isWaiting, isDisabled, isSmall } = props;
  const { GREY4, GREY8, WHITE } = CurrentTheme.Theme;
  const color = isWaiting ? GREY8 : WHITE;
  return (
    <BottomBar
      isBare
      style={[
        styles.button,
        { backgroundColor: groundOf(props), borderColor: isWaiting ? GREY4 : 'transparent' },
        props.style,
      ]}
    >
      {!isSmall && !isCompleted && (
        <Touchable
          onPress={props.onInfoPress}
          accessibilityLabel={CurrentLanguage.Language.header.information}
          style={styles.info}
          testID="finish-info"
        >
          <AppImage fontIcon renderOnlyIcon source={ImageAssets.information} size={14} tintColor={color} />
        </Touchable>
      )}
      <Touchable
        onPress={props.onPress}
        disabled={isDisabled}
        accessibilityLabel={label}
        style={[styles.press, !isSmall && (isCompleted ? styles.whole : styles.besideInfo)]}
        testID="artifact-finish"
      >
        {isSmall && isWaiting && <Spinner color={GREY4} />}
        {(isCompleted || isSmall) && !isWaiting && (
          <AppImage fontIcon renderOnlyIcon source={ImageAssets.tickSVG} size={16} tintColor={color} />
        )}
        {!isSmall && (
          <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={{ color }}>
            {label}
          </AppText>
        )}
      </Touchable>
    </BottomBar>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  button: {
    position: 'absolute',
    end: 16,
    flexDirection: 'row',
    alignItems: 'center',
    minWidth: 44,
    minHeight: 44,
    borderWidth: 1,
    borderRadius: 22,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 6,
    shadowOpacity: 0.5,
    elevation: 5,
  },
  info: { width: 40, height: 42, alignItems: 'center', justifyContent: 'center' },
  press: {
    minWidth: 42,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 42,
    borderRadius: 21,
  },
  besideInfo: { paddingEnd: 16 },
  whole: { paddingHorizontal: 16 },
});
