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
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { deviceInfo } from '../platform/device';
import { AppTextInput } from '../ui/AppTextInput';
import { AppImage } from '../ui/pictures/AppImage';
import { useLatest } from '../ui/useLatest';
import { askForMicrophone, useMicrophone } from './assisted/useMicrophone';

const SEARCH_DELAY = 2000;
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

  useImperativeHandle(props.ref, () => ({
    updateSearchText: (changed) => {
      clearTimeout(timer.current);
      setText(changed);
      input.current?.blur();
    },
    clearSearchInputTimeout: () => clearTimeout(timer.current),
  }));

  const change = (changed: string) => {
    setText(changed);
    clearTimeout(timer.current);
    if (isAutoTriggerSearch) {
      timer.current = setTimeout(() => {
        input.current?.blur();
        latest.current.onSubmit?.(changed);
      }, SEARCH_DELAY);
    }
    props.onChangeText?.(changed);
  };
  const submit = () => {
    clearTimeout(timer.current);
    props.onSubmit?.(text);
  };
  const clear = () => {
    clearTimeout(timer.current);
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
