import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { ScreenProps } from '../shell/registry';
import { DoubleTapShield } from '../ui/dialogs/DoubleTapShield';
import { LoadingMask } from '../ui/LoadingMask';
import { ScrollView } from '../ui/lists/ScrollView';
import { BarStyle, StatusBarConfiguration } from '../ui/StatusBarConfiguration';
import { ListeningCard } from './assisted/ListeningCard';
import { RecentSearchList } from './assisted/RecentSearchList';
import { recentSearches } from './assisted/recentSearches';
import { askForMicrophone } from './assisted/useMicrophone';
import { useSpeech } from './assisted/useSpeech';
import { hasArtifactResults } from './canSearchArtifacts';
import { ExploreSearchNavigator } from './ExploreSearchNavigator';
import { NoResultsView } from './results/resultViews';
import { SearchContext } from './SearchContext';

/** How long the screen takes to slide in, in milliseconds. Results are drawn after that. */
const OPENING_TIME = 350;
/** How long to wait for a corrected result of the speech recognition, in milliseconds. */
const CORRECTION_TIME = 700;

/** The stored recent searches. While the learner types, `shown` has only those that match, if any do. */
function useRecentSearches() {
  const [inputs, setInputs] = useState<string[]>([]);
  const [typed, setTyped] = useState('');
  useEffect(() => void recentSearches.read().then(setInputs), []);
  const matches = inputs.filter((input) => input.includes(typed));
  return {
    shown: [...(matches.length > 0 ? matches : inputs)].reverse(),
    narrow: setTyped,
    add: (text: string) => void recentSearches.add(text).then(setInputs),
    remove: (text: string) => void recentSearches.remove(text).then(setInputs),
  };
}

/** The search for modules and content items, each in a tab. Its search box is in `SearchHeader`. */
export function ExploreSearchView({ navigation, route }: ScreenProps<'SEARCH_VIEW'>) {
  const [opened] = useState(() => route.params ?? {});
  const [searchText, setSearchText] = useState(opened.searchText ?? '');
  const [isOpening, setOpening] = useState(opened.canDelayRender ?? true);
  const [showAllModules, setShowAllModules] = useState(opened.showAllModules ?? false);
  const [isListening, setListening] = useState(false);
  const recent = useRecentSearches();

  /** Shows the text in the header's search box. */
  const show = (text: string) => navigation.setParams({ searchText: text, updateSearchText: true });

  const triggerSearch = (text: string, store = true) => {
    setSearchText(text);
    if (store && text.trim()) recent.add(text);
  };
  const clearSearch = () => {
    setSearchText('');
    navigation.setParams({ searchText: '', updateSearchText: false });
  };

  const correctionTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const finish = (text: string) => {
    setListening(false);
    show(text);
    triggerSearch(text);
  };
  const speech = useSpeech({
    onPartialResults: show,
    onResults: (text) => {
      clearTimeout(correctionTimer.current);
      correctionTimer.current = setTimeout(() => finish(text), CORRECTION_TIME);
    },
    onError: () => setListening(false),
  });
  /** Typing ends the speech recognition, so that a late result doesn't overwrite the typed text. */
  const changeText = (text: string) => {
    clearTimeout(correctionTimer.current);
    speech.cancel();
    setListening(false);
    recent.narrow(text);
  };
  const checkPermissionForRecording = async () => {
    if (!(await askForMicrophone())) return;
    // Clear the search that the screen was opened with.
    setShowAllModules(false);
    setSearchText('');
    show('');
    setListening(true);
    speech.start('en-US');
  };

  const giveToHeader = useEffectEvent(() =>
    navigation.setParams({
      handleRecordIconPress: checkPermissionForRecording,
      updateSearchText: false,
      onChangeText: changeText,
      triggerSearch,
      clearSearch,
    }),
  );
  useEffect(() => {
    giveToHeader();
    const timer = setTimeout(() => setOpening(false), OPENING_TIME);
    return () => {
      clearTimeout(timer);
      clearTimeout(correctionTimer.current);
    };
  }, []);

  // The skill belongs to the text that the screen was opened with, not to what the learner searches for next.
  const { skillId = 0, canShowSkillName = true } = searchText === (opened.searchText ?? '') ? opened : {};
  const context = useMemo(
    () => ({ searchText, skillId, canShowSkillName }),
    [searchText, skillId, canShowSkillName],
  );

  const repeat = (input: string) => {
    Keyboard.dismiss();
    route.params?.searchRef?.clearSearchInputTimeout();
    show(input);
    triggerSearch(input, false);
  };
  const drawBody = () => {
    if (isListening) return <ListeningCard />;
    if (searchText.trim() || showAllModules) {
      return (
        <SearchContext value={context}>
          <ExploreSearchNavigator canShowArtifacts={hasArtifactResults(searchText)} />
          {/* The results appear when the typing stops: a tap may have been meant for a recent search. */}
          <DoubleTapShield />
        </SearchContext>
      );
    }
    if (recent.shown.length > 0) {
      return (
        <ScrollView keyboardShouldPersistTaps="handled">
          <RecentSearchList inputs={recent.shown} onPress={repeat} onRemove={recent.remove} />
        </ScrollView>
      );
    }
    if (isOpening) return <LoadingMask />;
    return <NoResultsView text={CurrentLanguage.Language.explore.fetchingView.exploreSearchText} />;
  };

  return (
    <View style={styles.page}>
      <StatusBarConfiguration barStyle={BarStyle.DARK} androidBgColor={CurrentTheme.Theme.BACKGROUNDCOLOR} />
      {drawBody()}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
