import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ModuleNlpSearchResultsView } from './ModuleNlpSearchResultsView';
import { ModuleSafeSearchResultsView } from './ModuleSafeSearchResultsView';

interface ModuleSearchResultsViewProps {
  searchText: string;
  /** The tab or screen that contains the list. Its title shows the number of results. */
  navigation: Navigation;
  /** 0 for all skills. */
  skillId?: number | string;
  /** Cards also show the activity in which the text was found. */
  canShowActivityName?: boolean;
  canShowSkillName?: boolean;
  toExcludeEnrolledModules?: boolean;
  isFromAddSkill?: boolean;
}

/** The modules found by a search. Uses the kind of search that the organisation has. */
export function ModuleSearchResultsView(props: ModuleSearchResultsViewProps) {
  const { searchText, navigation, skillId = 0 } = props;
  const { canShowActivityName = false, canShowSkillName = false } = props;
  const [isNlpSearch] = useState(() => AppHelper.getAppUser().isNLPSearchEnabled());
  useEffect(() => {
    navigation.setOptions({ title: fillTerms(CurrentLanguage.Language.terms.modules) });
  }, [navigation]);

  const common = { searchText, navigation, canShowActivityName, canShowSkillName };
  if (!isNlpSearch) return <ModuleSafeSearchResultsView {...common} skillId={skillId} />;
  return (
    <ModuleNlpSearchResultsView
      {...common}
      skillIdToFilter={skillId}
      toExcludeEnrolledModules={props.toExcludeEnrolledModules}
      isFromAddSkill={props.isFromAddSkill}
    />
  );
}
