import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { GlyphName } from '../../../core/theme/glyphNames';
import { AppTag } from '../../../ui/AppTag';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Dot } from './ModuleFacts';
import { rowStyles } from './rowStyles';

/** Where a learner stands with a module. */
export interface ModuleStatus {
  icon?: GlyphName;
  label: string;
  /** Shows the label as a tag. */
  isTag?: boolean;
  date: string;
  /** Shown in brackets after the date. */
  note?: string;
}

const Icon = ({ source, size }: { source: GlyphName; size: number }) => (
  <AppImage fontIcon renderOnlyIcon source={source} size={size} tintColor={CurrentTheme.Theme.TEXTCOLORSIX} />
);

/** "Not started · 5th Mar, 24 (Due in 3 days)", at the bottom of a row. */
export const StatusLine = ({ icon, label, isTag, date, note }: ModuleStatus) => (
  <View style={[rowStyles.line, rowStyles.status]}>
    {icon && <Icon source={icon} size={14} />}
    {isTag ? (
      <AppTag text={label} textType={TextType.STATEBOLD} ctrStyle={styles.tag} />
    ) : (
      <AppText type={TextType.STATEBOLD} style={styles.text}>
        {label}
      </AppText>
    )}
    {date !== '' && (
      <>
        <Dot />
        <AppText type={TextType.STATEBOLD} style={styles.text}>
          {date}
        </AppText>
      </>
    )}
    {note ? <AppText type={TextType.STATENORMAL} style={styles.text}>{`(${note})`}</AppText> : null}
  </View>
);

/** The status in short, for cards on the dashboard. */
export const CompactStatus = ({ icon, text }: { icon?: GlyphName; text: string }) => (
  <View style={styles.compact}>
    {icon && <Icon source={icon} size={12} />}
    <AppText type={TextType.STATENORMAL} numberOfLines={1} style={[styles.text, styles.short]}>
      {text}
    </AppText>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  text: { color: Theme.TEXTCOLORSEVEN },
  tag: { height: 20, paddingVertical: 0, backgroundColor: Theme.RESERVATION_COLOR },
  compact: { flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 'auto' },
  short: { flexShrink: 1 },
});
