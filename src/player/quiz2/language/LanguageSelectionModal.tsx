import { useRef, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage, getRequiredLanguages } from '../../../core/languages/CurrentLanguage';
import { readList } from '../../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { useNeededBox } from '../../useNeededBox';
import { AnimatedButton, AnimatedButtonType } from '../controls/AnimatedButton';
import { triggerHapticFeedback } from '../controls/hapticFeedback';
import { ViewType } from '../quizTypes';
import { useQuizStore } from '../state/QuizV2Provider';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import { useTheme } from '../theme/ThemeProvider';
import { RadioButton } from './RadioButton';

/** The quiz's languages that the organisation offers as well, in the quiz's order. */
export function getAvailableLanguages(keys: readonly string[]) {
  const offered = getRequiredLanguages(readList(ApplicationSettingsHelper.getContentLanguages));
  return keys.flatMap((value) => {
    const option = offered.find(({ key }) => key === value);
    return option ? [{ label: option.label, value }] : [];
  });
}

/** Asks for the language of the quiz. Only the buttons close it. */
export function LanguageSelectionModal({ onBack }: { onBack: () => void }) {
  const { state, dispatch } = useQuizStore();
  const { availableLanguages } = state.quizBaseState;
  const options = getAvailableLanguages(availableLanguages);
  const [chosen, setChosen] = useState(options[0]?.value ?? availableLanguages[0]);
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const { activity, filter, module, quizRevamp } = CurrentLanguage.Language;
  const color = { color: colors.textColor };
  const line = { borderColor: colors.secondaryBorderColor };
  const disableAnimatedTouchable = PlatformHelper.isAndroid();

  const box = useRef<ModalBoxHandle>(null);
  useNeededBox(true, () => box.current?.open());

  const onApply = () => {
    dispatch(quizBaseSliceActions.updateQuizLanguage(chosen));
    dispatch(quizBaseSliceActions.updateViewType(ViewType.InstructionView));
  };
  return (
    <AppModalBox
      ref={box}
      swipeToClose={false}
      backdropPressToClose={false}
      backdropColor="transparent"
      style={[styles.box, { maxHeight: height * 0.9, backgroundColor: colors.background }]}
    >
      <View style={[styles.header, line]}>
        <AppText type={TextType.MEDIUM} accessibilityRole="header" style={color}>
          {activity.quiz.chooseYourLanguage}
        </AppText>
      </View>
      <View style={[styles.body, { maxHeight: height / 1.5 }]}>
        <View style={[styles.banner, line]}>
          <AppText type={TextType.SNORMAL} numberOfLines={3} style={color}>
            {quizRevamp.selectLanguageMessage}
          </AppText>
        </View>
        <ScrollView bounces={false} style={styles.list}>
          <View role="radiogroup">
            {options.map((item) => (
              <RadioButton
                key={item.value}
                item={item}
                isSelected={item.value === chosen}
                onSelect={(value) => {
                  triggerHapticFeedback();
                  setChosen(value);
                }}
              />
            ))}
          </View>
        </ScrollView>
      </View>
      <View style={styles.footer}>
        <View style={[styles.outline, { borderColor: colors.buttonBackground }]}>
          <AnimatedButton
            type={AnimatedButtonType.Secondary}
            title={module.cancelText}
            onPress={onBack}
            disableAnimatedTouchable={disableAnimatedTouchable}
            containerStyle={styles.outlined}
          />
        </View>
        <AnimatedButton
          type={AnimatedButtonType.Primary}
          title={filter.applyText}
          onPress={onApply}
          disableAnimatedTouchable={disableAnimatedTouchable}
        />
      </View>
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, borderRadius: 12 },
  header: { padding: 16, borderBottomWidth: 1 },
  body: { gap: 8, padding: 16 },
  banner: { padding: 12, borderWidth: 1, borderRadius: 8 },
  list: { flexGrow: 0 },
  footer: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12, padding: 16, paddingTop: 0 },
  outline: { borderWidth: 1, borderRadius: 21, overflow: 'hidden' },
  outlined: { height: 40, shadowOpacity: 0, elevation: 0 },
});
