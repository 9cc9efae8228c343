import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { GlyphName } from '../core/theme/glyphNames';
import { AppText, TextType } from '../ui/AppText';
import { AppImage } from '../ui/pictures/AppImage';
import { textScale } from '../ui/textScale';

interface CardColumnTextViewProps {
  icon: GlyphName;
  value: number | string | null | undefined;
  label: string;
}

/** One figure of a card. Figures in a row share its width; with large text, each gets its own line. */
export const CardColumnTextView = ({ icon, value, label }: CardColumnTextViewProps) => (
  <View style={styles.cell}>
    <View style={styles.icon}>
      <AppImage fontIcon renderOnlyIcon source={icon} size={22} tintColor={CurrentTheme.Theme.BLACK} />
    </View>
    <AppText type={TextType.SNORMAL} lineHeight={20} trimSpaces={false} style={styles.text}>
      <AppText type={TextType.LBOLD} lineHeight={20} trimSpaces={false} style={styles.value}>
        {`${value ?? '-'} `}
      </AppText>
      {label}
    </AppText>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  cell: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 100 * textScale(),
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 6,
  },
  icon: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1, marginTop: 5, color: Theme.BLACK },
  value: { color: Theme.BLACK },
});
