import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';

interface ShowPasswordButtonProps {
  /** The name of the password field. */
  title: string;
  isShown: boolean;
  onPress: () => void;
}

/** The eye at the end of a password field, which shows what was typed. */
export function ShowPasswordButton({ title, isShown, onPress }: ShowPasswordButtonProps) {
  const { GREY, GREY11, PRIMARYCOLOR } = CurrentTheme.Theme;
  return (
    <Touchable
      noFeedback
      onPress={onPress}
      accessibilityRole="switch"
      aria-checked={isShown}
      accessibilityLabel={`${title}: ${CurrentLanguage.Language.common.showText}`}
      testID="show-password"
      style={[styles.circle, isShown && { backgroundColor: GREY11 }]}
    >
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.showSVG}
        size={24}
        tintColor={isShown ? PRIMARYCOLOR : GREY}
      />
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  circle: { width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center' },
});
