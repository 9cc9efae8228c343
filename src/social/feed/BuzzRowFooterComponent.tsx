import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';

function Count({ icon, size, text }: { icon: GlyphName; size: number; text: string }) {
  return (
    <View style={styles.cell}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={icon}
        size={size}
        tintColor={CurrentTheme.Theme.NEUTRALCOLOR}
      />
      <AppText type={TextType.XSNORMAL} style={styles.text}>
        {text}
      </AppText>
    </View>
  );
}

/** How often a post was seen and answered. */
export function BuzzRowFooterComponent({ rowData }: { rowData: BuzzPostItem }) {
  const { isUnRead, viewCount, totalResponsesCount } = rowData;
  const { buzz, common } = CurrentLanguage.Language;
  const { BORDER_COLOR, PALEGREY } = CurrentTheme.Theme;
  const line = isUnRead ? ColorHelper(BORDER_COLOR).alpha(0.26).css() : PALEGREY;
  const views = viewCount === 1 ? buzz.viewText : buzz.viewsText;
  const comments = totalResponsesCount === 1 ? common.comment : common.comments;
  return (
    <View style={[styles.footer, { borderColor: line }]}>
      <Count icon="buzzViewSVG" size={12} text={`${viewCount} ${views}`} />
      <Count icon="chatUnfilledSVG" size={15} text={`${totalResponsesCount} ${comments}`} />
    </View>
  );
}

const styles = AppStyleSheet.create({
  footer: { flexDirection: 'row', height: 50, borderTopWidth: 1 },
  cell: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { color: CurrentTheme.Theme.TEXTCOLORTHREE },
});
