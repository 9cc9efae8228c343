import { type RefObject, useRef, useState } from 'react';
import { Keyboard, ScrollView, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AnimatedView } from '../../ui/AnimatedView';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { undoSmartPunctuation } from '../../ui/undoSmartPunctuation';
import { useMaxLength } from '../../ui/useMaxLength';
import { type InputConfig, InputType } from './InputType';
import { LineInput } from './LineInput';

interface MyProfileInputProps {
  config: InputConfig;
  editState?: boolean;
  isDisabled?: boolean;
  index?: number;
  /** The type of the next row; null for the last one. */
  nextInput?: number | null;
  /** With `isList`, `value` is the id of a list item instead of a text. */
  onChangeText?: (value: string | number, id: string | number, isList?: boolean) => void;
  onFocus?: (index: number, type: InputType) => void;
  passwordChangeRef: RefObject<ModalBoxHandle | null>;
  isPasswordSalted?: boolean;
  /** The row is mandatory but empty: marks it and makes it shake. */
  showError?: boolean;
}

const MAX_LENGTH = 100;
/** Shown in place of the password, because some servers don't send it. */
const HIDDEN = '••••••••';

function TextRow(props: MyProfileInputProps) {
  const { config, editState = false, isDisabled = false, index = -1, passwordChangeRef } = props;
  const { id, label, value, type = InputType.NORMAL } = config;
  const [showPassword, setShowPassword] = useState(false);
  // Once saved, the password is hidden again.
  if (showPassword && !editState) setShowPassword(false);
  const [isEdited, setEdited] = useState(false);
  const maxLength = useMaxLength(MAX_LENGTH, value);
  const isPassword = type === InputType.PASSWORD;
  const { common } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const androidKeyboard = showPassword ? 'visible-password' : 'default';
  return (
    <LineInput
      label={label}
      isBold={isEdited}
      isFaded={isDisabled}
      lineColor={props.showError && value.trim() === '' ? Theme.ALERT : undefined}
      placeholder={isPassword && isDisabled ? HIDDEN : undefined}
      value={value}
      maxLength={maxLength}
      editable={editState && !isDisabled}
      secureTextEntry={isPassword && !showPassword}
      keyboardType={PlatformHelper.isiOS() ? config.keyboardType : androidKeyboard}
      autoCapitalize={isPassword ? 'none' : (config.autoCapitalize ?? 'words')}
      autoCorrect={config.autoCorrect ?? true}
      autoComplete={isPassword ? 'new-password' : 'off'}
      returnKeyType="next"
      submitBehavior="submit"
      onSubmitEditing={() => props.nextInput === InputType.DROPDOWN && Keyboard.dismiss()}
      onChangeText={(text) => {
        setEdited(true);
        props.onChangeText?.(isPassword && showPassword ? undoSmartPunctuation(text) : text, id);
      }}
      onFocus={() => props.onFocus?.(index, type)}
      testID={`profile-${id}`}
      end={
        isPassword &&
        editState && (
          <>
            {isEdited && value.trim() !== '' && (
              <AppImage
                fontIcon
                source={ImageAssets.showSVG}
                size={24}
                tintColor={showPassword ? Theme.WHITE : Theme.SHADOW}
                onPress={() => setShowPassword(!showPassword)}
                containerStyle={[styles.icon, showPassword && { backgroundColor: Theme.SHADOW }]}
                accessibilityLabel={`${label}: ${common.showText}`}
                testID="profile-show-password"
              />
            )}
            {props.isPasswordSalted && (
              <AppImage
                fontIcon
                source={ImageAssets.editSVG}
                size={24}
                tintColor={Theme.PRIMARYCOLOR}
                onPress={() => passwordChangeRef.current?.open()}
                containerStyle={styles.icon}
                accessibilityLabel={`${common.edit}: ${label}`}
                testID="profile-change-password"
              />
            )}
          </>
        )
      }
    />
  );
}

function ListRow(props: MyProfileInputProps) {
  const { config, editState = false, isDisabled = false, index = -1 } = props;
  const { id, label, selectedValue = '', dropDownValues = [] } = config;
  const sheet = useRef<ModalBoxHandle>(null);
  const { common, profile } = CurrentLanguage.Language;
  const isChosen = (choice: string | number) => String(choice) === String(selectedValue);
  const chosen = dropDownValues.find(({ listItemId }) => isChosen(listItemId));

  const open = () => {
    if (AppHelper.isGlevo() && label === 'Company') {
      AppAlert.show({ message: profile.alert.companyChangeMessage, isCancelable: true });
      return;
    }
    Keyboard.dismiss();
    props.onFocus?.(index, InputType.DROPDOWN);
    sheet.current?.open();
  };

  const choices = [
    { listItemId: '', listItemValue: CurrentLanguage.stringTemplateParser(profile.selectLabel, { label }) },
    ...dropDownValues,
  ];
  return (
    <>
      <Touchable
        disabled={!editState || isDisabled}
        onPress={open}
        accessibilityLabel={`${label}: ${chosen?.listItemValue ?? ''}`}
        style={[
          styles.listRow,
          isDisabled && styles.disabled,
          props.showError && !chosen && { borderColor: CurrentTheme.Theme.ALERT },
        ]}
        testID={`profile-${id}`}
      >
        <View style={styles.listTexts}>
          <AppText type={TextType.XSNORMAL} style={styles.label}>
            {label}
          </AppText>
          <AppText type={TextType.NORMAL} numberOfLines={1} style={styles.value}>
            {chosen?.listItemValue ?? ''}
          </AppText>
        </View>
        {editState && (
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.downArrowSVG}
            size={20}
            tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
          />
        )}
      </Touchable>
      <BottomSheet ref={sheet} swipeToClose={false} style={styles.sheet}>
        <View style={styles.sheetHeader}>
          <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.sheetTitle}>
            {label}
          </AppText>
          <AppButton buttonNeutral title={common.doneText} onPress={() => sheet.current?.close()} />
        </View>
        <ScrollView style={styles.choices}>
          <View role="radiogroup">
            {choices.map(({ listItemId, listItemValue }) => (
              <Touchable
                key={listItemId}
                accessibilityRole="radio"
                aria-checked={isChosen(listItemId)}
                onPress={() => props.onChangeText?.(listItemId, id, true)}
                style={[styles.choice, isChosen(listItemId) && styles.chosen]}
              >
                <AppText
                  type={isChosen(listItemId) ? TextType.BOLD : TextType.NORMAL}
                  style={listItemId === '' ? styles.label : styles.value}
                >
                  {listItemValue}
                </AppText>
              </Touchable>
            ))}
          </View>
        </ScrollView>
      </BottomSheet>
    </>
  );
}

/** One row of the profile's form. */
export function MyProfileInput(props: MyProfileInputProps) {
  const { config, showError = false } = props;
  const isList = config.type === InputType.DROPDOWN;
  const isBlank = isList ? !config.selectedValue : config.value.trim() === '';
  return (
    <AnimatedView animation={showError && isBlank ? 'shake' : undefined} easing="ease-in-out">
      {isList ? <ListRow {...props} /> : <TextRow {...props} />}
    </AnimatedView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  disabled: { opacity: 0.5 },
  icon: { width: 44, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  listRow: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderColor: Theme.GREY12 },
  listTexts: { flex: 1, minWidth: 0 },
  label: { color: Theme.TEXTCOLORTWO },
  value: { color: Theme.TEXTCOLOR, minHeight: 40, paddingVertical: 8 },
  sheet: { maxHeight: '70%', justifyContent: 'flex-start' },
  sheetHeader: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  sheetTitle: { flex: 1, color: Theme.TEXTCOLOR },
  choices: { flexGrow: 0, marginBottom: 16 },
  choice: { justifyContent: 'center', minHeight: 48, paddingHorizontal: 16 },
  chosen: { backgroundColor: Theme.PALEGREY },
});
