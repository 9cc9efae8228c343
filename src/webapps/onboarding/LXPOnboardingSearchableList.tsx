import { type ComponentRef, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText } from '../../ui/AppText';
import { ScrollView } from '../../ui/lists/ScrollView';
import { reveal } from '../../ui/reveal';
import { type SearchInputHandle, SearchInputView } from '../../ui/SearchInputView';
import { Touchable } from '../../ui/Touchable';

export interface SearchableListHandle {
  /** Empties the field. */
  updateSearchView(): void;
}

interface SearchableListProps<Item> {
  ref?: Ref<SearchableListHandle>;
  searchableData: Item[];
  /** Whether `searchableData` is all that there is for the present text. */
  isAnswered: boolean;
  getName: (item: Item) => string;
  onSelection: (item: Item) => void;
  /** Called when the text changes. */
  performSearch: (text: string) => void;
  placeholderText: string;
  testID?: string;
}

/** A search field with its results below. The result that is picked stays in the field. */
export function LXPOnboardingSearchableList<Item>(props: SearchableListProps<Item>) {
  const { searchableData, getName, onSelection, performSearch } = props;
  const [isOpen, setOpen] = useState(false);
  const [pickedName, setPickedName] = useState<string | null>(null);
  const input = useRef<SearchInputHandle>(null);
  const whole = useRef<ComponentRef<typeof View>>(null);
  useImperativeHandle(props.ref, () => ({ updateSearchView: () => input.current?.onClear() }));

  const change = (text: string) => {
    setPickedName(null);
    setOpen(text !== '');
    performSearch(text);
  };
  const pick = (item: Item) => {
    input.current?.clearSearchInputTimeout();
    setOpen(false);
    setPickedName(getName(item));
    onSelection(item);
  };
  const { MYSKILLGREY, MYSKILLGREY14 } = CurrentTheme.Theme;
  return (
    <View ref={whole} testID={props.testID}>
      <SearchInputView
        ref={input}
        value={pickedName}
        updateSearchText={pickedName !== null}
        placeholderText={props.placeholderText}
        onChangeText={change}
        iconColor={MYSKILLGREY}
        clearIconTintColor={MYSKILLGREY14}
        containerStyle={styles.field}
        testID="onboarding-search"
      />
      {isOpen && searchableData.length === 0 && props.isAnswered && (
        <AppText
          accessibilityLiveRegion="polite"
          onLayout={() => reveal(whole.current)}
          style={styles.nothing}
        >
          {CurrentLanguage.Language.common.noResultsFound}
        </AppText>
      )}
      {isOpen && searchableData.length > 0 && (
        <ScrollView
          nestedScrollEnabled
          keyboardShouldPersistTaps="always"
          onLayout={() => reveal(whole.current)}
          style={styles.found}
          testID="searchable-flatlist"
        >
          {searchableData.map((item, index) => {
            const name = getName(item);
            const [first] = name.split(' ', 1);
            return (
              <Touchable key={index} onPress={() => pick(item)} accessibilityLabel={name} style={styles.row}>
                <AppText>
                  <AppText style={styles.first}>{first}</AppText>
                  {name.slice(first.length)}
                </AppText>
              </Touchable>
            );
          })}
        </ScrollView>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  field: {
    height: 44,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.BLACK1,
    backgroundColor: Theme.WHITE,
  },
  found: {
    maxHeight: 200,
    marginTop: 4,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.LIGHTGREY2,
    backgroundColor: Theme.WHITE,
  },
  nothing: { marginTop: 8, paddingHorizontal: 12, color: Theme.TEXTCOLORTWO },
  row: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12 },
  first: { color: Theme.JOURNEY_SKILL_INFO },
});
