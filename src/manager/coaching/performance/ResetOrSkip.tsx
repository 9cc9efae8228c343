import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { SELECTED_ACTION } from '../coachingTerms';

interface ResetOrSkipProps {
  selectedAction: boolean;
  setSelectedAction?: (action: boolean) => void;
}

/** Lets the coach choose whether modules that the reportee has begun are reset. */
export function ResetOrSkip({ selectedAction, setSelectedAction }: ResetOrSkipProps) {
  const { alreadyEnrolledMessage, resetTheCourse, skipTheCourse } = CurrentLanguage.Language.coach;
  const message = fillTerms(alreadyEnrolledMessage);
  const options = [
    { action: SELECTED_ACTION.RESET, text: resetTheCourse, testID: 'coaching-reset' },
    { action: SELECTED_ACTION.SKIP, text: skipTheCourse, testID: 'coaching-skip' },
  ];
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={message} style={styles.choice}>
      <AppText>{message}</AppText>
      {options.map(({ action, text, testID }) => (
        <Touchable
          key={testID}
          accessibilityRole="radio"
          aria-checked={action === selectedAction}
          onPress={() => setSelectedAction?.(action)}
          hitSlop={{ top: 5, bottom: 5 }}
          style={styles.option}
          testID={testID}
        >
          <View style={styles.mark}>
            {action === selectedAction ? (
              <AppImage
                fontIcon
                renderOnlyIcon
                source={ImageAssets.checkBoxCheckedCircle}
                size={19}
                tintColor={Theme.SUCCESS}
              />
            ) : (
              <View style={styles.circle} />
            )}
          </View>
          <AppText numberOfLines={1} style={styles.text}>
            {fillTerms(text)}
          </AppText>
        </Touchable>
      ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  choice: { gap: 4, marginHorizontal: 24, marginBottom: 8 },
  option: { flexDirection: 'row', alignItems: 'center', minHeight: 30 },
  mark: { width: 30 },
  circle: { width: 18, height: 18, borderWidth: 1, borderRadius: 9, borderColor: Theme.BORDER6 },
  text: { flex: 1, color: Theme.BLACK },
});
