import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CommonStyles } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { deepLinkBack } from '../shell/navigation/headers/backRules';
import { HeaderBack } from '../shell/navigation/headers/HeaderBack';
import type { ScreenProps } from '../shell/registry';
import { type SearchInputHandle, SearchInputView } from '../ui/SearchInputView';
import { useMicrophone } from './assisted/useMicrophone';

/** The search screen's header. Its box starts searches, and shows the text that the screen sets. */
export function SearchHeader(props: ScreenProps) {
  const { navigation, route } = props;
  const params = route.params ?? {};
  const { top } = useSafeAreaInsets();

  const field = useRef<SearchInputHandle>(null);
  useEffect(() => {
    const searchRef = { clearSearchInputTimeout: () => field.current?.clearSearchInputTimeout() };
    navigation.setParams({ searchRef });
    // When another screen opens, cancel the search that would start when the typing stops.
    return navigation.addListener('blur', searchRef.clearSearchInputTimeout);
  }, [navigation]);
  const canSpeak = useMicrophone();

  // The screen can set the text with `updateSearchText`. Once the learner types, their text counts.
  const giveBack = () => params.updateSearchText && navigation.setParams({ updateSearchText: false });

  const { triggerSearch } = params;
  /** What was searched for before the search screen was ready. */
  const early = useRef<string | null>(null);
  useEffect(() => {
    if (!triggerSearch || early.current === null) return;
    triggerSearch(early.current);
    early.current = null;
  }, [triggerSearch]);
  const search = (text: string) => {
    if (triggerSearch) {
      triggerSearch(text);
      return;
    }
    early.current = text;
    // If the search screen is still loading, it opens with this text.
    navigation.setParams({ searchText: text });
  };

  return (
    <View style={[styles.bar, { paddingTop: top }, CommonStyles.shadowView]}>
      <HeaderBack onPress={() => deepLinkBack(props)} tint={CurrentTheme.Theme.NEUTRALCOLOR} />
      <SearchInputView
        ref={field}
        value={params.searchText}
        updateSearchText={params.updateSearchText}
        disableUpdateSearchText={giveBack}
        placeholderText={CurrentLanguage.Language.common.inputPlaceholder}
        focusOnMount={!params.triggerAutomaticSearch}
        onChangeText={(text) => params.onChangeText?.(text)}
        onSubmit={search}
        onClear={() => params.clearSearch?.()}
        useSamePlaceForClearAndSearch
        showSearchIcon={!canSpeak}
        enableAudioSearch={canSpeak}
        handleRecordIconPress={params.handleRecordIconPress}
        containerStyle={styles.field}
        testID="search-input"
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', backgroundColor: Theme.BACKGROUNDCOLOR },
  field: {
    flex: 1,
    flexDirection: 'row-reverse',
    marginVertical: 4,
    marginEnd: 12,
    paddingStart: 12,
    borderRadius: 18,
  },
});
