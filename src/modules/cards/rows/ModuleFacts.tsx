import { Children, type ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { Module } from '../../../models/module/Module';
import { AppText, TextType } from '../../../ui/AppText';
import { CachedImage } from '../../../ui/pictures/CachedImage';
import { rowStyles } from './rowStyles';

export const Dot = ({ color = CurrentTheme.Theme.GREY4 }: { color?: string }) => (
  <View style={[styles.dot, { backgroundColor: color }]} />
);

interface ModuleKindProps {
  logoUrl: string | null;
  name: string;
  textType?: TextType;
}

/** The logo of the module's provider, or the name of its type. */
export const ModuleKind = ({ logoUrl, name, textType = TextType.SNORMAL }: ModuleKindProps) =>
  logoUrl ? (
    <CachedImage
      source={{ uri: logoUrl }}
      resizeMode="contain"
      contentPosition={LocalesHelper.isRTL() ? 'right' : 'left'}
      style={styles.logo}
    />
  ) : (
    <AppText type={textType} numberOfLines={1} style={rowStyles.text}>
      {fillTerms(name)}
    </AppText>
  );

interface CountProps {
  count: number;
  one: string;
  many: string;
}

const Count = ({ count, one, many }: CountProps) => (
  <AppText type={TextType.SNORMAL} style={rowStyles.text}>{`${count} ${count === 1 ? one : many}`}</AppText>
);

interface ActivityCountProps {
  module: Module;
  /** Counts all activities, not only those that are left. */
  showAll?: boolean;
}

export function ActivityCount({ module, showAll }: ActivityCountProps) {
  const { activityText, activitiesText } = CurrentLanguage.Language.module;
  const done = showAll ? 0 : Module.completedActivitiesCount(module);
  return <Count count={module.activityCount - done} one={activityText} many={activitiesText} />;
}

export function PeopleCount({ count }: { count: number }) {
  const { personCompletedText, peopleCompletedText } = CurrentLanguage.Language.module;
  return <Count count={count} one={personCompletedText} many={peopleCompletedText} />;
}

/** A line below picture and details, with dots between its entries. */
export const Facts = ({ children }: { children: ReactNode }) => (
  <View style={styles.facts}>
    <View style={styles.entries}>
      {Children.map(Children.toArray(children), (entry) => (
        <View style={styles.entry}>
          <Dot />
          {entry}
        </View>
      ))}
    </View>
  </View>
);

// Each entry starts with a dot, which is cut off at the beginning of a line.
const DOT = 4;
const GAP = 6;

const styles = AppStyleSheet.create({
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2 },
  logo: { width: 80, height: 22 },
  facts: { marginHorizontal: 12, marginTop: 8, marginBottom: 10, overflow: 'hidden' },
  entries: { flexDirection: 'row', flexWrap: 'wrap', marginStart: -(DOT + GAP), columnGap: GAP, rowGap: 2 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: GAP },
});
