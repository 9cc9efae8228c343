import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import type { LearnerModule } from '../models/module/LearnerModule';
import { ModuleDetailsRow, type ModuleDetailsRowProps } from '../modules/cards/ModuleDetailsRow';
import { moduleCountText } from '../modules/cards/moduleCountText';
import { AppText, TextType } from '../ui/AppText';
import { AppImage } from '../ui/pictures/AppImage';
import { linesFor } from '../ui/textScale';
import type { ModuleSection } from './skillModules';

interface SkillModuleSectionsProps {
  sections: ModuleSection[];
  onSelectModule: (module: LearnerModule) => void;
  /** Further props for a module's row. */
  rowProps?: (module: LearnerModule) => Partial<ModuleDetailsRowProps>;
}

const SectionHeader = ({ title, data }: ModuleSection) => (
  <View style={styles.header}>
    <AppText type={TextType.BOLD} numberOfLines={linesFor(1)} accessibilityRole="header" style={styles.title}>
      {title}
    </AppText>
    <AppImage
      source={ImageAssets.modulesSVG}
      fontIcon
      renderOnlyIcon
      size={14}
      tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
    />
    <AppText type={TextType.SNORMAL} style={styles.count}>
      {moduleCountText(data.length)}
    </AppText>
  </View>
);

/** The modules of a skill in sections. They don't scroll by themselves: the page around them does. */
export const SkillModuleSections = ({ sections, onSelectModule, rowProps }: SkillModuleSectionsProps) =>
  sections.map((section) => (
    <View key={section.title}>
      {section.title !== '' && <SectionHeader {...section} />}
      {section.data.map((module) => (
        <ModuleDetailsRow
          key={module.moduleId}
          showAll
          {...rowProps?.(module)}
          rowData={module}
          onPress={() => onSelectModule(module)}
        />
      ))}
    </View>
  ));

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 30,
    paddingHorizontal: 12,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  count: { marginStart: 6, color: Theme.TEXTCOLORTWO },
});
