import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Touchable } from '../../ui/Touchable';

interface RecentSearchListProps {
  /** Listed in this order. */
  inputs: string[];
  onPress: (input: string) => void;
  onRemove: (input: string) => void;
}

/** The recent searches: a press repeats one, a long press offers to remove it. */
export function RecentSearchList({ inputs, onPress, onRemove }: RecentSearchListProps) {
  const { explore, common } = CurrentLanguage.Language;
  const offerRemoval = (input: string) =>
    AppAlert.show({
      title: explore.recentSearchText,
      message: common.alert.removeFromSearchText,
      positiveText: common.cancelText,
      negativeText: common.removeText,
      onNegative: () => onRemove(input),
      isCancelable: true,
    });
  return (
    <View>
      <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.heading}>
        {explore.recentSearchText}
      </AppText>
      {inputs.map((input, index) => (
        <Touchable
          key={input}
          onPress={() => onPress(input)}
          onLongPress={() => offerRemoval(input)}
          style={[styles.row, index > 0 && styles.separated]}
        >
          <AppText numberOfLines={1}>{input}</AppText>
        </Touchable>
      ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  heading: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 8 },
  row: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  separated: { borderTopWidth: AppStyleSheet.hairlineWidth, borderColor: Theme.BORDER },
});
