import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { AutomationProps } from '../../ui/automation';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';

interface DrawerRowProps extends AutomationProps {
  title: string;
  onPress: () => void;
  testID?: string;
  isBusy?: boolean;
}

/** One line of the menu. */
export function DrawerRow({ title, onPress, isBusy = false, testID, ...automation }: DrawerRowProps) {
  return (
    <Touchable
      {...automation}
      onPress={onPress}
      disabled={isBusy}
      testID={testID}
      accessibilityLabel={title}
      aria-busy={isBusy}
      style={styles.row}
    >
      <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.text}>
        {title}
      </AppText>
      {isBusy && <Spinner size="small" color={CurrentTheme.Theme.ACCENTCOLOR} />}
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 20,
    gap: 12,
  },
  text: { flex: 1, color: CurrentTheme.Theme.TEXTCOLOR },
});
