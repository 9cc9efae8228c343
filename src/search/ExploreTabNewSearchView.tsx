import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { CommonHelper } from '../ui/CommonHelper';
import { NewSearchFilterKeys } from '../ui/filters/filterKeys';
import { SearchInputView } from '../ui/SearchInputView';
import { hasArtifactResults } from './canSearchArtifacts';
import { ExploreSearchNavigator } from './ExploreSearchNavigator';
import { SearchContext } from './SearchContext';

interface ExploreTabNewSearchViewProps {
  skillId: number | string;
  /** Hides the tab bar above the results. */
  hideHeading?: boolean;
}

/** The new search within one skill, for the explore tab of the skill's page. */
export function ExploreTabNewSearchView({ skillId, hideHeading }: ExploreTabNewSearchViewProps) {
  const [searchText, setSearchText] = useState('');
  const context = useMemo(
    () => ({
      searchText,
      canShowActivityName: true,
      canShowSkillName: true,
      skillId,
      newSearchParam: {
        filters: CommonHelper.createFilterParameter(NewSearchFilterKeys.SKILL_ID, `cs-${skillId}`),
        searchParam: searchText,
      },
    }),
    [searchText, skillId],
  );
  return (
    <View style={styles.page}>
      <SearchInputView
        value={searchText}
        placeholderText={fillTerms(CurrentLanguage.Language.common.inputPlaceholderSearch)}
        focusOnMount={false}
        onSubmit={setSearchText}
        onClear={() => setSearchText('')}
        containerStyle={styles.field}
      />
      <SearchContext value={context}>
        <ExploreSearchNavigator
          key={searchText}
          isNewSearchEnabled
          hideHeading={hideHeading}
          canShowArtifacts={hasArtifactResults(searchText)}
        />
      </SearchContext>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  field: { height: 40, margin: 12, borderWidth: 1, borderRadius: 20, borderColor: Theme.BORDER },
});
