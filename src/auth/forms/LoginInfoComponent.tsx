import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { changeCurrentLanguage } from '../../core/languages/languageFiles';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LanguageSwitcherView } from '../../shell/LanguageSwitcherView';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useSideBySide } from '../sideBySide';

interface LoginInfoProps {
  currentLanguage: string;
  setCurrentLanguage: (key: string) => void;
}

/** Puts the app into the language that was picked on this device last. */
async function updateInitialLanguage() {
  const stored = await StorageHelper.getItemOrNull<string>(StorageHelper.keys.keyLanguage);
  const offered = AppHelper.AppLanguages.map(({ key }) => key);
  const wanted = stored && offered.includes(stored) ? stored : offered[0];
  if (wanted !== CurrentLanguage.languageKey) await changeCurrentLanguage(wanted);
  return CurrentLanguage.languageKey;
}

/** Language and version, in the upper corner of an organisation's own page. */
export function LoginInfoComponent({ currentLanguage, setCurrentLanguage }: LoginInfoProps) {
  const [version, setVersion] = useState('');
  const languages = useRef<ModalBoxHandle>(null);
  const insets = useSafeAreaInsets();
  const isBeside = useSideBySide();
  const { WHITE } = CurrentTheme.Theme;

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each visit
  useEffect(() => {
    let isShown = true;
    const ifShown =
      <T,>(use: (value: T) => void) =>
      (value: T) =>
        isShown && use(value);
    AppHelper.fetchBundleVersion().then(ifShown(setVersion), () => undefined);
    if (AppHelper.canSupportVariableLanguages || AppHelper.isHeilaind()) {
      updateInitialLanguage().then(ifShown(setCurrentLanguage), () => undefined);
    }
    return () => {
      isShown = false;
    };
  }, []);

  return (
    <View style={[styles.corner, { top: insets.top + 10 }, isBeside && styles.atHalf]}>
      {AppHelper.canSupportVariableLanguages && (
        <LanguageSwitcherView
          forwardedRef={languages}
          currentLanguage={currentLanguage}
          isOrganizationLogin
          color={WHITE}
          onChangeLanguage={(key: string) => key && setCurrentLanguage(key)}
        />
      )}
      {!AppHelper.disableVersionNumber() && (
        <AppText type={TextType.XSNORMAL} style={{ color: WHITE }}>
          {version}
        </AppText>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  corner: { position: 'absolute', end: 16, alignItems: 'center', gap: 4 },
  // Keeps the white texts on the coloured half, where the logo is.
  atHalf: { end: '52%' },
});
