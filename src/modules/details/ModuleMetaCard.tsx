import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Module } from '../../models/module/Module';
import { readDate } from '../../models/readDate';
import { AppText } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';

const { SELFPACED, LIVE, MOOC, CLASSROOM, ARTIFACT, OJT } = Module.ModuleTypes;

const kinds: Record<number, keyof StringTable['module']['kinds']> = {
  [SELFPACED]: 'selfPaced',
  [LIVE]: 'live',
  [MOOC]: 'mooc',
  [CLASSROOM]: 'classroom',
  [ARTIFACT]: 'artifact',
  [OJT]: 'ojt',
};

function formatEstimatedTime(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  const { hoursShort, minutesShort, minutesOnlyShort } = CurrentLanguage.Language.common;
  if (hours === 0) return fillTerms(minutesOnlyShort, { count: minutes });
  return `${fillTerms(hoursShort, { count: hours })} ${fillTerms(minutesShort, { count: minutes % 60 })}`;
}

const dateFormat = { day: '2-digit', month: 'long', year: 'numeric' } as const;

interface ModuleMetaCardProps {
  moduleData: Pick<Module, 'moduleType' | 'estimatedTime' | 'publishDate'>;
}

/** The module's type, duration and date on one line. What the server doesn't send is left out. */
export function ModuleMetaCard({ moduleData }: ModuleMetaCardProps) {
  const { moduleType, estimatedTime, publishDate } = moduleData;
  const published = readDate(publishDate);
  const isNarrow = useWindowDimensions().width < 370;
  const items = [
    { icon: 'book-open-page-variant', text: CurrentLanguage.Language.module.kinds[kinds[moduleType]] },
    {
      icon: 'clock-outline',
      text: estimatedTime === undefined ? undefined : formatEstimatedTime(estimatedTime),
    },
    { icon: 'calendar-month-outline', text: published?.toLocaleDateString('en-GB', dateFormat) },
  ].filter(({ text }) => text);
  return (
    <View style={styles.card}>
      {items.map(({ icon, text }, index) => (
        <View key={icon} style={[styles.item, index > 0 && styles.apart]}>
          <AppImage
            vectorIcon
            vectorIconType="MaterialCommunityIcons"
            renderOnlyIcon
            source={icon}
            size={isNarrow ? 17 : 22}
            tintColor="#555"
          />
          <AppText numberOfLines={1} style={[styles.label, isNarrow && styles.smallLabel]}>
            {text}
          </AppText>
        </View>
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: 8,
    paddingVertical: 12,
    backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR,
  },
  item: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    minHeight: 25,
    paddingHorizontal: 6,
  },
  apart: { borderStartWidth: 1, borderColor: '#C9C9C9' },
  label: { flexShrink: 1, fontSize: 15, color: '#333' },
  smallLabel: { fontSize: 12 },
});
