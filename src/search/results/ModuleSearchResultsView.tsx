import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import type { Navigation } from '../../core/Navigation';
import { ModuleNlpSearchResultsView } from './ModuleNlpSearchResultsView';
import { ModuleSafeSearchResultsView } from './ModuleSafeSearchResultsView';

export interface ModuleSearchResultsViewProps {
  searchText: string;
  /** The tab or screen around the list: its title tells how many there are. */
  navigation: Navigation;
  /** 0 for every skill. */
  skillId?: number | string;
  /** Cards also name the activity that was found. */
  canShowActivityName?: boolean;
  canShowSkillName?: boolean;
  toExcludeEnrolledModules?: boolean;
  isFromAddSkill?: boolean;
}

/** The modules of a search, by the kind of search that the organisation has. */
export function ModuleSearchResultsView(props: ModuleSearchResultsViewProps) {
  const { searchText, navigation, skillId = 0 } = props;
  const { canShowActivityName = false, canShowSkillName = false } = props;
  const [isNlpSearch] = useState(() => AppHelper.getAppUser().isNLPSearchEnabled());
  useEffect(() => {
    navigation.setOptions({ title: inOwnTerms(CurrentLanguage.Language.terms.modules) });
  }, [navigation]);

  const common = { searchText, navigation, canShowActivityName, canShowSkillName };
  if (!isNlpSearch) return <ModuleSafeSearchResultsView {...common} />;
  return (
    <ModuleNlpSearchResultsView
      {...common}
      skillIdToFilter={skillId}
      toExcludeEnrolledModules={props.toExcludeEnrolledModules}
      isFromAddSkill={props.isFromAddSkill}
    />
  );
}
