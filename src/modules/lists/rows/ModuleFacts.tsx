import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { Module } from '../../../models/module/Module';
import { AppText, TextType } from '../../../ui/AppText';
import { CachedImage } from '../../../ui/CachedImage';
import { rowStyles } from './rowStyles';

export const Dot = ({ color = CurrentTheme.Theme.GREY4 }: { color?: string }) => (
  <View style={[styles.dot, { backgroundColor: color }]} />
);

interface ModuleKindProps {
  logoUrl: string | null;
  name: string;
  textType?: TextType;
}

/** The kind of module: the logo of whoever offers it, or the kind's name. */
export const ModuleKind = ({ logoUrl, name, textType = TextType.SNORMAL }: ModuleKindProps) =>
  logoUrl ? (
    <CachedImage source={{ uri: logoUrl }} resizeMode="contain" contentPosition="left" style={styles.logo} />
  ) : (
    <AppText type={textType} numberOfLines={1} style={rowStyles.text}>
      {CurrentLanguage.stringTemplateParser(name)}
    </AppText>
  );

interface CountProps {
  count: number;
  one: string;
  many: string;
}

/** "· 3 activities" */
export const Count = ({ count, one, many }: CountProps) => (
  <View style={rowStyles.line}>
    <Dot />
    <AppText type={TextType.SNORMAL} style={rowStyles.text}>{`${count} ${count === 1 ? one : many}`}</AppText>
  </View>
);

interface ActivityCountProps {
  module: Module;
  /** All activities, not only those that are left. */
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

interface FactsProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The line under picture and details. */
export const Facts = ({ children, style }: FactsProps) => (
  <View style={[rowStyles.line, styles.facts, style]}>{children}</View>
);

const styles = AppStyleSheet.create({
  dot: { width: 4, height: 4, borderRadius: 2 },
  logo: { width: 80, height: 22 },
  facts: { paddingHorizontal: 12, paddingTop: 8, paddingBottom: 10 },
});
