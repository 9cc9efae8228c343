import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';

/** Whose picture it is, and when it was sent. */
export function PictureTitle({ route }: ScreenProps) {
  const { userDetails, messageItem } = route.params ?? {};
  const lines = [userDetails?.name, dateText(messageItem?.sentOn, 'hh:mm a')];
  return (
    <View>
      {lines.filter(Boolean).map((line) => (
        <AppText key={line} type={TextType.SNORMAL} numberOfLines={1} style={styles.line}>
          {line}
        </AppText>
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({ line: { color: CurrentTheme.Theme.WHITE } });
