import { NavigationContainer, NavigationIndependentTree } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { showSnackbar } from '../core/notices';
import { AppButton } from '../ui/AppButton';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import type { GallerySection } from '../ui/gallery/GallerySection';
import { NewSearchIntroView } from './assisted/NewSearchIntroView';
import { ExploreTabNewSearchView } from './ExploreTabNewSearchView';
import { LearningContentCard } from './learningContent/LearningContentCard';
import { LearningContentListView } from './learningContent/LearningContentListView';
import { ModuleExplorationView } from './ModuleExplorationView';
import { ArtifactsSearchResultView } from './results/ArtifactsSearchResultView';
import { ModuleSearchResultView } from './results/ModuleSearchResultView';

const ignore = () => {};
const navigation = fakeNavigation({
  navigate: (screen: string) => showSnackbar({ text: screen }),
  setOptions: ignore,
  isFocused: () => true,
  getState: () => ({ routeNames: [] }),
});
const SKILL = 13;

const picked = {
  id: 1301,
  type: 'module',
  name: 'From a breeze to the grid',
  skills: [{ name: 'Turbine basics' }, { name: 'Blade repair' }],
  duration: 180,
  enrollments: 26,
  userStatus: 2,
};

/** Components that no screen uses yet. The lists search as the person who signed in last. */
const samples: Record<string, () => ReactNode> = {
  'New search introduction': () => (
    <NewSearchIntroView onTryNewSearch={() => showSnackbar({ text: 'The new search' })} />
  ),
  'Cards to pick from': () => (
    <View style={styles.cards}>
      <View style={styles.card}>
        <LearningContentCard rowData={picked} isSelectionEnabled canEdit selected />
      </View>
      <View style={styles.card}>
        <LearningContentCard rowData={{ ...picked, userStatus: 1 }} isSelectionEnabled canEdit isPreview />
      </View>
    </View>
  ),
  'Modules of a skill': () => (
    <ModuleExplorationView
      skillId={SKILL}
      navigation={navigation}
      setFilterRef={ignore}
      setFilterCount={ignore}
      showFilter={ignore}
    />
  ),
  'Search within a skill': () => (
    <NavigationIndependentTree>
      <NavigationContainer>
        <ExploreTabNewSearchView skillId={SKILL} />
      </NavigationContainer>
    </NavigationIndependentTree>
  ),
  'My content items of a skill, in a row': () => (
    <ArtifactsSearchResultView isFetchArtefact horizontal skillId={SKILL} navigation={navigation} />
  ),
  'Learning content in a row': () => (
    <LearningContentListView horizontal searchText="wind" navigation={navigation} />
  ),
  'Learning content, line by line': () => (
    <LearningContentListView isVerticalList shouldShowAll searchText="wind" navigation={navigation} />
  ),
  'Module results in a tab of their own': () => (
    <ModuleSearchResultView searchText="wind" navigation={navigation} />
  ),
};

function SearchPieces() {
  const [shown, setShown] = useState('New search introduction');
  const needsReader = shown !== 'New search introduction' && shown !== 'Cards to pick from';
  return (
    <>
      {Object.keys(samples).map((title) => (
        <AppButton key={title} buttonNeutral title={title} onPress={() => setShown(title)} />
      ))}
      <View style={styles.stage} key={shown}>
        {needsReader && !AppHelper.getAppUser() ? null : samples[shown]()}
      </View>
    </>
  );
}

export const searchPieces: GallerySection = { title: 'Search', Content: SearchPieces };

const styles = StyleSheet.create({
  // As wide as the window, as on a real screen.
  stage: { height: 640, marginHorizontal: -32 },
  cards: { flexDirection: 'row' },
  card: { flex: 1 },
});
