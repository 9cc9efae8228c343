import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Module } from '../../models/module/Module';
import { readDate } from '../../models/readDate';
import { AppText } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';

const { SELFPACED, LIVE, MOOC, CLASSROOM, ARTIFACT, OJT } = Module.ModuleTypes;

const labels: Record<number, string> = {
  [SELFPACED]: 'Self-paced',
  [LIVE]: 'Live',
  [MOOC]: 'Mooc',
  [CLASSROOM]: 'Classroom',
  [ARTIFACT]: 'Artifact',
  [OJT]: 'OJT',
};

function formatEstimatedTime(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  return hours > 0 ? `${hours}h ${minutes % 60}m` : `${minutes} m`;
}

const dateFormat = { day: '2-digit', month: 'long', year: 'numeric' } as const;

interface ModuleMetaCardProps {
  moduleData: Pick<Module, 'moduleType' | 'estimatedTime' | 'publishDate'>;
}

/** Kind, duration and date of a module in a line; what the server does not say is left out. */
export function ModuleMetaCard({ moduleData }: ModuleMetaCardProps) {
  const { moduleType, estimatedTime, publishDate } = moduleData;
  const published = readDate(publishDate);
  const isNarrow = useWindowDimensions().width < 370;
  const items = [
    { icon: 'book-open-page-variant', text: labels[moduleType] },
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
  // English whatever the language.
  label: { flexShrink: 1, fontSize: 15, color: '#333', writingDirection: 'ltr' },
  smallLabel: { fontSize: 12 },
});
