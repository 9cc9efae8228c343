import type { RefObject } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LanguageSwitcherView } from '../../shell/LanguageSwitcherView';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { hasDarkTexts } from './loginLook';

interface LoginCornerProps {
  appVersion: string;
  currentLanguage: string;
  languageModalRef: RefObject<ModalBoxHandle | null>;
  onChangeLanguage: (key: string) => void;
}

/** The app's version, and a language switch where the edition offers languages and its form has no switch. */
export function LoginCorner(props: LoginCornerProps) {
  const { TEXTCOLORFIVE, WHITE } = CurrentTheme.Theme;
  const color = hasDarkTexts() ? TEXTCOLORFIVE : WHITE;
  return (
    <View style={styles.group}>
      {AppHelper.canSupportVariableLanguages && !AppHelper.isTuvessa() && (
        <LanguageSwitcherView
          forwardedRef={props.languageModalRef}
          currentLanguage={props.currentLanguage}
          onChangeLanguage={props.onChangeLanguage}
          isOrganizationLogin
          color={color}
        />
      )}
      {!AppHelper.disableVersionNumber() && (
        <AppText type={TextType.XSNORMAL} style={{ color }} testID="app-version">
          {props.appVersion}
        </AppText>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({ group: { alignItems: 'center', gap: 4 } });
