import type { RefObject } from 'react';
import { ScrollView, Switch, View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import type { SnapSheetHandle } from '../../../ui/dialogs/SnapSheet';
import { BottomSheet } from '../controls/BottomSheet';
import { SheetClose } from '../controls/SheetClose';
import { ThemeType } from '../theme/quizColors';
import { useTheme } from '../theme/ThemeProvider';
import { Instructions } from './Instructions';

interface InstructionSheetProps {
  bottomSheetModalRef: RefObject<SnapSheetHandle | null>;
}

/** Shows the instructions again during the quiz, with the switch between light and dark. */
export function InstructionWithThemeBottomSheet({ bottomSheetModalRef }: InstructionSheetProps) {
  const { colors, isDark, setTheme } = useTheme();
  const { darkMode } = CurrentLanguage.Language.theme;
  const scale = PlatformHelper.isiOS() ? 0.7 : 0.9;
  const line = { backgroundColor: colors.borderColor };
  return (
    <BottomSheet bottomSheetModalRef={bottomSheetModalRef}>
      <View style={styles.header}>
        <View style={styles.theme}>
          <AppText type={TextType.SNORMAL} style={{ color: colors.textColor }}>
            {darkMode}
          </AppText>
          <Switch
            value={isDark}
            onValueChange={(isOn) => setTheme(isOn ? ThemeType.Dark : ThemeType.Light)}
            trackColor={{ true: colors.progressColor, false: colors.borderColor }}
            accessibilityLabel={darkMode}
            style={{ transform: [{ scaleX: scale }, { scaleY: scale }] }}
            testID="quiz-dark-mode"
          />
        </View>
        <SheetClose onPress={() => bottomSheetModalRef.current?.dismiss()} />
      </View>
      <View style={[styles.line, line]} />
      <ScrollView showsHorizontalScrollIndicator={false} contentContainerStyle={styles.content}>
        <Instructions canAddScrollView={false} />
      </ScrollView>
    </BottomSheet>
  );
}

const styles = AppStyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: 16,
  },
  theme: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { height: 1, marginTop: 12, marginHorizontal: 16 },
  content: { padding: 16 },
});
