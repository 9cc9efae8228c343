import { useEffect, useMemo, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Skill } from '../../models/Skill';
import { openSearch } from '../../search/openSearch';
import { TextType } from '../../ui/AppText';
import { CardStrip } from '../../ui/cards/CardStrip';
import { useStrip } from '../../ui/cards/useStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { SkillListItem } from './SkillListItem';
import { type SkillSection, skillSections } from './skillSections';

interface SkillListingWithProgramsViewProps {
  skillsData?: Skill[];
  navigation: Navigation;
  listContainerStyle?: StyleProp<ViewStyle>;
}

/** The first render draws only as many programs as fit on a phone; the next frame adds the rest. */
const FIRST_SECTIONS = 3;

const search = (navigation: Navigation, searchText: string) =>
  openSearch(searchText, navigation, { canDelayRender: false });

function Section({ section, navigation }: { section: SkillSection; navigation: Navigation }) {
  const { title, data } = section;
  const strip = useStrip();
  const { filter, module } = CurrentLanguage.Language;
  return (
    <View>
      <DashboardWidgetHeaderView
        title={title || filter.otherText}
        titleTextType={TextType.MEDIUM}
        count={data.length}
        // These skills have no program that "view all" could search for.
        showRightSideButton={title !== ''}
        rightButtonText={fillTerms(module.viewAllModules)}
        onTitlePress={strip.showFirstCard}
        onRightButtonPress={() => search(navigation, `program:${title}`)}
      />
      <CardStrip
        contentStyle={widgetStripStyle}
        onRendered={strip.onRendered}
        cards={data.map((skill) => (
          <SkillListItem
            key={skill.skillId}
            rowData={skill}
            horizontal
            showOnlyImage
            showProgramName={false}
            onPress={() => search(navigation, `skill:${skill.name}`)}
          />
        ))}
      />
    </View>
  );
}

/** A row of skills for each program. A press on a skill or on "view all" opens the search for its modules. */
export function SkillListingWithProgramsView(props: SkillListingWithProgramsViewProps) {
  const { skillsData = [], navigation, listContainerStyle } = props;
  const sections = useMemo(() => skillSections(skillsData), [skillsData]);
  const [isWhole, setWhole] = useState(false);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setWhole(true));
    return () => cancelAnimationFrame(frame);
  }, []);
  return (
    <View style={[styles.list, listContainerStyle]}>
      {(isWhole ? sections : sections.slice(0, FIRST_SECTIONS)).map((section) => (
        <Section key={section.title} section={section} navigation={navigation} />
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({ list: { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR } });
