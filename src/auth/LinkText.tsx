import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { Touchable } from '../ui/Touchable';

export function LinkText({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Touchable touchableNeutral onPress={onPress} accessibilityLabel={title} style={styles.link}>
      <AppText type={TextType.SEMIBOLD} style={{ color: CurrentTheme.Theme.PRIMARYCOLOR }}>
        {title}
      </AppText>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({ link: { alignSelf: 'center', paddingVertical: 10 } });
