import { type ComponentRef, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  type ColorValue,
  type ReturnKeyTypeOptions,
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
import { isComputer } from '../platform/isComputer';
import { AppTextInput } from '../ui/AppTextInput';
import { AppImage } from '../ui/pictures/AppImage';
import { useBrowserEvent } from '../ui/useBrowserEvent';
import { useLatest } from '../ui/useLatest';
import { askForMicrophone, useMicrophone } from './assisted/useMicrophone';

const SEARCH_DELAY = 2000;
/** The delay while a word is being composed. */
const LONGEST_DELAY = 10_000;
/**
 * Letters of Korean, Vietnamese and Hindi: there, even a complete word or syllable counts as being composed
 * until the next key. Without ü, which appears in unfinished Chinese words.
 */
const COMPLETE = /[\u00c0-\u00fb\u00fd-\u1eff\u3130-\u318f\uac00-\ud7a3]/;
const MAX_LENGTH = 200;

export interface SearchBarInputHandle {
  /** Sets the text without searching for it, and cancels a delayed search. */
  updateSearchText(text: string): void;
  /** Cancels the search that would start when the typing stops. */
  clearSearchInputTimeout(): void;
}

interface SearchBarInputViewProps {
  ref?: Ref<SearchBarInputHandle>;
  placeholderText: string;
  placeholderTextColor?: ColorValue;
  defaultValue?: string;
  editable?: boolean;
  focusOnMount?: boolean;
  returnKeyType?: ReturnKeyTypeOptions;
  onChangeText?: (text: string) => void;
  /** The text has no spaces around it: phone keyboards add one after a word that they suggest. */
  onSubmit?: (text: string) => void;
  onClear?: () => void;
  onFocus?: () => void;
  /** Also searches a moment after the typing has stopped, not only on return. */
  isAutoTriggerSearch?: boolean;
  /** Shows a microphone button while the box is empty, if the device supports speech recognition. */
  canEnableVoiceToText?: boolean;
  onMicTrigger?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  textInputStyles?: StyleProp<TextStyle>;
  testID?: string;
}

/** The search box of a screen. */
export function SearchBarInputView(props: SearchBarInputViewProps) {
  const { editable = true, isAutoTriggerSearch = true, canEnableVoiceToText = false } = props;
  const [text, setText] = useState(props.defaultValue ?? '');
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const canSpeak = useMicrophone(canEnableVoiceToText);
  const latest = useLatest(props);
  useEffect(() => () => clearTimeout(timer.current), []);

  const cancel = () => {
    clearTimeout(timer.current);
    timer.current = undefined;
  };
  const isComposing = useRef(false);
  const searchLater = (typed: string) => {
    clearTimeout(timer.current);
    const search = () => {
      timer.current = undefined;
      input.current?.blur();
      latest.current.onSubmit?.(typed.trim());
    };
    timer.current = setTimeout(search, isComposing.current ? LONGEST_DELAY : SEARCH_DELAY);
  };
  // On computers, the search would take the focus away from an unfinished Japanese or Chinese word. Phones
  // don't count: they compose every word.
  useBrowserEvent(input, 'compositionupdate', ({ data }) => {
    isComposing.current = isComputer() && !COMPLETE.test(data);
  });
  useBrowserEvent(input, 'compositionend', () => {
    const wasComposing = isComposing.current;
    isComposing.current = false;
    if (wasComposing && timer.current !== undefined) searchLater(text);
  });

  useImperativeHandle(props.ref, () => ({
    updateSearchText: (changed) => {
      cancel();
      setText(changed);
      input.current?.blur();
    },
    clearSearchInputTimeout: cancel,
  }));

  const change = (typed: string) => {
    const changed = withoutDirections(typed);
    setText(changed);
    if (isAutoTriggerSearch) searchLater(changed);
    props.onChangeText?.(changed);
  };
  const submit = () => {
    cancel();
    props.onSubmit?.(text.trim());
  };
  const clear = () => {
    cancel();
    setText('');
    props.onClear?.();
    // The clear button disappears, and the keyboard focus with it: move the focus to the text field.
    if (deviceInfo.isBrowser) input.current?.focus();
  };
  const speak = async () => {
    if (await askForMicrophone()) props.onMicTrigger?.();
  };

  const { Theme } = CurrentTheme;
  const { common } = CurrentLanguage.Language;
  const clearIcon = isAutoTriggerSearch
    ? { source: ImageAssets.cancelSVG, tintColor: Theme.ALERT }
    : { source: ImageAssets.close, tintColor: Theme.GREY19 };
  return (
    <View style={[styles.bar, props.containerStyle, !editable && styles.still]}>
      <AppTextInput
        ref={input}
        testID={props.testID}
        accessibilityLabel={props.placeholderText}
        value={text}
        onChangeText={change}
        onSubmitEditing={submit}
        onFocus={() => props.onFocus?.()}
        editable={editable}
        autoFocus={props.focusOnMount}
        placeholder={props.placeholderText}
        placeholderTextColor={props.placeholderTextColor ?? Theme.COOLGREYTHREE}
        maxLength={MAX_LENGTH}
        returnKeyType={props.returnKeyType ?? 'search'}
        enablesReturnKeyAutomatically
        autoCorrect={false}
        clearButtonMode="never"
        selectionColor={Theme.ACCENTCOLOR}
        style={[styles.input, props.textInputStyles]}
      />
      {text !== '' && (
        <AppImage
          fontIcon
          size={20}
          {...clearIcon}
          accessibilityLabel={common.clear}
          onPress={clear}
          containerStyle={styles.icon}
        />
      )}
      {text === '' && canSpeak && (
        <AppImage
          fontIcon
          source={ImageAssets.microphone}
          size={24}
          tintColor={Theme.NEUTRALCOLOR}
          accessibilityLabel={common.audioText}
          testID="search-microphone"
          onPress={speak}
          containerStyle={styles.icon}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  still: { pointerEvents: 'none' },
  input: {
    flex: 1,
    // In browsers, inputs don't get narrower than their default width without this.
    minWidth: 0,
    alignSelf: 'stretch',
    padding: 0,
    paddingHorizontal: 12,
    outlineStyle: 'solid',
    outlineWidth: 0,
    color: Theme.TEXTCOLOR,
  },
  icon: { marginHorizontal: 7 },
});
