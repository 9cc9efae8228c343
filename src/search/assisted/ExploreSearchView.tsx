import { type ReactNode, useEffect, useMemo, useReducer, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deepLinkBack } from '../../shell/navigation/headers/backRules';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { DoubleTapShield } from '../../ui/dialogs/DoubleTapShield';
import { LoadingMask } from '../../ui/LoadingMask';
import { ScrollView } from '../../ui/lists/ScrollView';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { hasArtifactResults } from '../canSearchArtifacts';
import { ExploreSearchNavigator } from '../ExploreSearchNavigator';
import { forgetPressedItem } from '../learningContent/navigateToContentDetail';
import { type SearchBarInputHandle, SearchBarInputView } from '../SearchBarInputView';
import { SearchContext } from '../SearchContext';
import {
  type SearchAction,
  SearchActions,
  SearchLoadingState,
  type SearchState,
  searchReducer,
} from '../searchReducer';
import { AutoCompleteList } from './AutoCompleteList';
import { RecentSearchView } from './RecentSearchView';
import { recentSearches } from './recentSearches';
import { Suggestions } from './Suggestions';
import { useAssistance } from './useAssistance';
import { type VoiceTranscribeHandle, VoiceTranscribeView } from './VoiceTranscribeView';
import { WaitingForSearchView } from './WaitingForSearchView';

type Params = NonNullable<ScreenProps<'SEARCH_VIEW'>['route']['params']>;

const isSearchDue = ({ triggerAutomaticSearch, showAllModules, searchText }: Params) =>
  Boolean(triggerAutomaticSearch || showAllModules || searchText?.trim());

const startOf = (params: Params): SearchState => ({
  searchText: params.searchText ?? '',
  loadingState: isSearchDue(params) ? SearchLoadingState.SEARCHED : SearchLoadingState.RECENT,
  storedRecentSearchInputs: [],
  allStoredRecentSearchInputs: [],
  currentTextValue: params.searchText ?? '',
  autoCompleteData: [],
  suggestions: [],
  newSearchParam: params.newSearchParam ?? null,
});

const isSameText = (first: string, second: string) =>
  first.trim().toLowerCase() === second.trim().toLowerCase();

/** The state of the search. Changes to the recent searches are also stored on the device. */
function useSearchState(params: Params) {
  const [state, change] = useReducer(searchReducer<SearchState>, params, startOf);
  useEffect(() => {
    recentSearches.read().then((inputs) =>
      change({
        type: SearchActions.UPDATE_INITIAL_SEARCH_INPUTS,
        payload: { searchInputs: [...inputs].reverse() },
      }),
    );
  }, []);
  const dispatch = (action: SearchAction) => {
    if (action.type === SearchActions.SEARCH) void recentSearches.add(action.payload, isSameText);
    if (action.type === SearchActions.REMOVE_SEARCH_INPUT) void recentSearches.remove(action.payload);
    change(action);
  };
  return { state, dispatch };
}

/** The new search: modules and content items in one list, with suggestions while the learner types. */
export function ExploreSearchView(props: ScreenProps<'SEARCH_VIEW'>) {
  const { navigation, route } = props;
  const params: Params = route.params ?? {};
  const { state, dispatch } = useSearchState(params);
  const { searchText, loadingState, storedRecentSearchInputs } = state;
  // The text in the search box, whether typed or set by the app.
  const [boxText, setBoxText] = useState(searchText);
  // False while the search still has the filters that it was opened with.
  const [isOwnSearch, setOwnSearch] = useState(false);
  const assistance = useAssistance(dispatch);
  const field = useRef<SearchBarInputHandle>(null);
  const voice = useRef<VoiceTranscribeHandle>(null);
  const { top } = useSafeAreaInsets();

  const search = (text: string) => {
    assistance.cancel();
    setOwnSearch(true);
    setBoxText(text);
    dispatch(
      text.trim() ? { type: SearchActions.SEARCH, payload: text } : { type: SearchActions.CLEAR_SEARCH },
    );
  };
  const searchFor = (text: string) => {
    field.current?.updateSearchText(text);
    search(text);
  };
  const changeText = (text: string) => {
    forgetPressedItem();
    setBoxText(text);
    dispatch({ type: SearchActions.ON_CHANGE_TEXT, payload: text });
    if (assistance.ask(text)) dispatch({ type: SearchActions.GETTING_SUGGESTIONS });
    else if (loadingState === SearchLoadingState.GETTING_SUGGESTIONS) {
      dispatch({ type: SearchActions.ON_FOCUS_SEARCH_INPUT });
    }
  };
  const viewAll = () => {
    setOwnSearch(true);
    assistance.cancel();
    field.current?.clearSearchInputTimeout();
    Keyboard.dismiss();
    dispatch({ type: SearchActions.TRIGGER_AUTO_SEARCH, payload: boxText });
  };

  // When another screen opens, cancel the search that would start when the typing stops.
  useEffect(
    () => navigation.addListener('blur', () => field.current?.clearSearchInputTimeout()),
    [navigation],
  );
  const isListening = loadingState === SearchLoadingState.AUDIO_SEARCH;
  useEffect(() => {
    if (isListening) voice.current?.start();
  }, [isListening]);

  const { canShowActivityName, canShowSkillName, skillId, disabledSelectedFilter } = params;
  const preset = isOwnSearch ? undefined : state.newSearchParam;
  const additionalNewSearchParam = isOwnSearch ? undefined : params.additionalNewSearchParam;
  const context = useMemo(
    () => ({
      searchText,
      canShowActivityName,
      canShowSkillName,
      skillId,
      newSearchParam: preset,
      additionalNewSearchParam,
      disabledSelectedFilter,
    }),
    [
      searchText,
      canShowActivityName,
      canShowSkillName,
      skillId,
      preset,
      additionalNewSearchParam,
      disabledSelectedFilter,
    ],
  );

  const recentOrWaiting = (canShowRecent: boolean) =>
    canShowRecent && storedRecentSearchInputs.length > 0 ? (
      <ScrollView keyboardShouldPersistTaps="handled">
        <RecentSearchView
          searchInputs={storedRecentSearchInputs}
          dispatch={(action) =>
            action.type === SearchActions.SEARCH ? search(action.payload) : dispatch(action)
          }
          searchViewRef={field}
        />
        {boxText === '' && (
          <AppButton
            buttonNeutral
            title={CurrentLanguage.Language.explore.viewAllContent}
            onPress={viewAll}
            touchableStyle={styles.viewAll}
          />
        )}
      </ScrollView>
    ) : (
      <WaitingForSearchView onViewAll={viewAll} />
    );

  const drawBody = (): ReactNode => {
    switch (loadingState) {
      case SearchLoadingState.SEARCHED:
        return (
          <SearchContext key={`${isOwnSearch}/${searchText}`} value={context}>
            <ExploreSearchNavigator isNewSearchEnabled canShowArtifacts={hasArtifactResults(searchText)} />
            {/* The results appear when the typing stops: a tap may have been meant for a suggestion. */}
            <DoubleTapShield />
          </SearchContext>
        );
      case SearchLoadingState.AUDIO_SEARCH:
        return (
          <VoiceTranscribeView
            ref={voice}
            onPartialResults={(text) => field.current?.updateSearchText(text)}
            onResults={searchFor}
            onError={() => {
              field.current?.updateSearchText('');
              dispatch({ type: SearchActions.CLEAR_AUDIO_SEARCH });
            }}
          />
        );
      case SearchLoadingState.GETTING_SUGGESTIONS:
        return (
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.assistance}>
            <AutoCompleteList searchableData={state.autoCompleteData} onSelectSuggestion={searchFor} />
            {(assistance.progress === 'answered' || assistance.progress === 'empty') && (
              <Suggestions
                suggestionData={state.suggestions}
                navigation={navigation}
                // Cancel the delayed search: it would keep the pressed item from opening.
                onPressItem={() => field.current?.clearSearchInputTimeout()}
                onViewAll={() => searchFor(boxText)}
              />
            )}
            {assistance.progress === 'asking' && <LoadingMask />}
          </ScrollView>
        );
      case SearchLoadingState.RECENT:
        return recentOrWaiting(true);
      default:
        return recentOrWaiting(boxText !== '');
    }
  };

  return (
    <View style={styles.page}>
      <StatusBarConfiguration barStyle={BarStyle.DARK} androidBgColor={CurrentTheme.Theme.BACKGROUNDCOLOR} />
      <View style={[styles.header, { paddingTop: top }, CommonStyles.shadowView]}>
        <HeaderBack onPress={() => deepLinkBack(props)} tint={CurrentTheme.Theme.NEUTRALCOLOR} />
        <SearchBarInputView
          ref={field}
          placeholderText={CurrentLanguage.Language.common.inputPlaceholder}
          defaultValue={params.searchText}
          focusOnMount={!isSearchDue(params)}
          onChangeText={changeText}
          onSubmit={search}
          onClear={() => search('')}
          onFocus={() => dispatch({ type: SearchActions.ON_FOCUS_SEARCH_INPUT })}
          canEnableVoiceToText
          onMicTrigger={() => dispatch({ type: SearchActions.TRIGGER_AUDIO_SEARCH })}
          containerStyle={styles.field}
          testID="search-input"
        />
      </View>
      <View style={styles.body}>{drawBody()}</View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { flexDirection: 'row', alignItems: 'center', backgroundColor: Theme.BACKGROUNDCOLOR, zIndex: 1 },
  field: {
    flex: 1,
    marginVertical: 8,
    marginEnd: 12,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: Theme.BORDER,
    backgroundColor: Theme.SEARCHBG,
  },
  body: { flex: 1 },
  assistance: { flexGrow: 1 },
  viewAll: { alignSelf: 'center', margin: 24 },
});
