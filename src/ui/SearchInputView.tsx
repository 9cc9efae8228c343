import {
  type ComponentRef,
  type Ref,
  startTransition,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  type ColorValue,
  type StyleProp,
  type TextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { withoutDirections } from '../core/lib/withoutHiddenMarks';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { deviceInfo } from '../platform/device';
import { AppTextInput } from './AppTextInput';
import { IndicatorSize, LoadingMask } from './LoadingMask';
import { AppImage } from './pictures/AppImage';
import { Touchable } from './Touchable';
import { useLatest } from './useLatest';

const SEARCH_DELAY = 2000;
const MAX_LENGTH = 200;

export interface SearchInputHandle {
  /** Empties the field, as its clear button does. */
  onClear(): void;
  /** Cancels a search that waits for the user to stop typing. */
  clearSearchInputTimeout(): void;
}

interface SearchInputViewProps {
  ref?: Ref<SearchInputHandle>;
  /** The first text; while `updateSearchText` is set, the text shown. */
  value: string | null | undefined;
  placeholderText?: string;
  placeholderTextColor?: ColorValue;
  onChangeText?: (text: string) => void;
  /**
   * Called when the user has stopped typing or pressed the search key. The text has no spaces around it: phone
   * keyboards add one after a word that they suggest.
   */
  onSubmit?: (text: string) => void;
  /** Called when the field has been emptied, with the text that was in it. */
  onClear?: (oldText: string) => void;
  onFocus?: () => void;
  /** A small spinner while a search waits for the user to stop typing. */
  showLoadingMask?: boolean;
  showClearButton?: boolean;
  /** The clear button takes the place of the search glyph. */
  useSamePlaceForClearAndSearch?: boolean;
  showSearchIcon?: boolean;
  /** Offers the clear button in an empty field too. */
  enableCloseIcon?: boolean;
  enableAudioSearch?: boolean;
  handleRecordIconPress?: () => void;
  iconColor?: string;
  clearIconTintColor?: string;
  /** Has no effect: search fields in sheets need no special treatment. */
  fromLxpOnboarding?: boolean;
  updateSearchText?: boolean;
  /** Called at each key press before `onChangeText`, so that the caller can unset `updateSearchText`. */
  disableUpdateSearchText?: () => void;
  editable?: boolean;
  focusOnMount?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  textInputStyles?: StyleProp<TextStyle>;
  testID?: string;
}

interface IconButtonProps {
  source: string;
  size: number;
  color: string;
  label: string;
  onPress: () => void;
}

function IconButton({ source, size, color, label, onPress }: IconButtonProps) {
  const icon = <AppImage fontIcon renderOnlyIcon source={source} size={size} tintColor={color} />;
  return (
    <Touchable accessibilityLabel={label} borderLessRipple onPress={onPress} style={styles.slot}>
      {icon}
    </Touchable>
  );
}

/** The search field of lists and pickers. It asks for a search once the user has stopped typing. */
export function SearchInputView(props: SearchInputViewProps) {
  const { showClearButton = true, editable = true, updateSearchText = false } = props;
  const { Theme } = CurrentTheme;
  const { common } = CurrentLanguage.Language;

  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [typedText, setTypedText] = useState(props.value ?? '');
  const [isWaiting, setWaiting] = useState(false);
  const text = updateSearchText ? (props.value ?? '') : typedText;

  const latest = useLatest(props);

  const cancel = () => {
    clearTimeout(timer.current);
    setWaiting(false);
  };
  useEffect(() => () => clearTimeout(timer.current), []);

  const change = (typed: string) => {
    const changed = withoutDirections(typed);
    props.disableUpdateSearchText?.();
    setTypedText(changed);
    const report = () => props.onChangeText?.(changed);
    // The field shows each letter at once; a long list that `onChangeText` filters may render later.
    if (updateSearchText) report();
    else startTransition(report);
    clearTimeout(timer.current);
    setWaiting(true);
    timer.current = setTimeout(() => {
      setWaiting(false);
      latest.current.onSubmit?.(changed.trim());
    }, SEARCH_DELAY);
  };

  const submit = () => {
    cancel();
    props.onSubmit?.(text.trim());
  };

  const clear = () => {
    cancel();
    setTypedText('');
    props.onClear?.(text);
    props.onChangeText?.('');
  };
  useImperativeHandle(props.ref, () => ({ onClear: clear, clearSearchInputTimeout: cancel }));

  const pressClear = () => {
    clear();
    // The button disappears once the field is empty, and a browser would lose the focus with it.
    if (deviceInfo.isBrowser) input.current?.focus();
  };

  const isClearAtStart = showClearButton && (props.useSamePlaceForClearAndSearch ?? false);
  // An empty field has nothing to clear.
  const canClear = showClearButton && (text !== '' || props.enableCloseIcon);
  const clearButton = canClear ? (
    <IconButton
      source={ImageAssets.cancelSVG}
      size={isClearAtStart ? 16 : 12}
      color={props.clearIconTintColor ?? Theme.GREY}
      label={common.clear}
      onPress={pressClear}
    />
  ) : null;
  const searchIcon = (
    <View style={styles.slot}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.searchSVG}
        size={16}
        tintColor={props.iconColor ?? Theme.NEUTRALCOLOR}
      />
    </View>
  );

  const renderStart = () => {
    if (!isClearAtStart) return searchIcon;
    if (clearButton) return clearButton;
    if (props.showSearchIcon ?? true) return searchIcon;
    if (!props.enableAudioSearch) return null;
    return (
      <IconButton
        source={ImageAssets.micSVG}
        size={24}
        color={Theme.NEUTRALCOLOR}
        label={common.audioText}
        onPress={() => props.handleRecordIconPress?.()}
      />
    );
  };

  const placeholder = props.placeholderText ?? '';
  return (
    <View
      style={[
        styles.field,
        { backgroundColor: Theme.SEARCHBG },
        props.containerStyle,
        !editable && styles.still,
      ]}
    >
      {renderStart()}
      <AppTextInput
        ref={input}
        testID={props.testID}
        accessibilityLabel={placeholder || common.inputPlaceholderSearch}
        value={text.trimStart()}
        onChangeText={change}
        onSubmitEditing={submit}
        onFocus={() => props.onFocus?.()}
        editable={editable}
        autoFocus={props.focusOnMount}
        placeholder={placeholder}
        placeholderTextColor={props.placeholderTextColor ?? Theme.COOLGREYTHREE}
        maxLength={MAX_LENGTH}
        returnKeyType="search"
        enablesReturnKeyAutomatically
        autoCorrect={false}
        clearButtonMode="never"
        selectionColor={Theme.ACCENTCOLOR}
        underlineColorAndroid={Theme.SEARCHTRANSPARENT}
        style={[
          styles.input,
          { color: Theme.SEARCHTEXT },
          !showClearButton && styles.inputWithoutClear,
          props.textInputStyles,
        ]}
      />
      {isWaiting && props.showLoadingMask && (
        <LoadingMask size={IndicatorSize.SMALL} style={styles.spinner} />
      )}
      {!isClearAtStart && clearButton}
    </View>
  );
}

const styles = AppStyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    minHeight: 36,
    borderRadius: 2,
  },
  still: { pointerEvents: 'none' },
  slot: { width: 44, alignSelf: 'stretch', minHeight: 36, alignItems: 'center', justifyContent: 'center' },
  input: {
    flex: 1,
    // A browser's inputs do not shrink by themselves.
    minWidth: 0,
    alignSelf: 'stretch',
    padding: 0,
    // Hides the browser's focus ring, which would cut through the field. The caret shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
    android: { textAlignVertical: 'center' },
  },
  inputWithoutClear: { paddingStart: 5 },
  spinner: { flex: 0, marginStart: 8, backgroundColor: 'transparent' },
});
