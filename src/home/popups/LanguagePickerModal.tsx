import { type Ref, useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { LanguageOption } from '../../core/languages/LanguageOptions';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { containsText } from '../../core/lib/containsText';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { AppImage } from '../../ui/pictures/AppImage';
import { SearchInputView } from '../../ui/SearchInputView';
import { Touchable } from '../../ui/Touchable';
import { askBeforeRestart } from '../../ui/useLeaveConfirmation';
import { switchLanguage } from './switchLanguage';

interface LanguagePickerModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called when a language was saved. */
  onClose: () => void;
  navigation: Navigation;
  /**
   * The user's first choice: the picker can't be closed without it, and the current language is saved, too.
   */
  isInitialLanguagePicker?: boolean;
}

function Header() {
  const [isTipShown, setTipShown] = useState(false);
  const texts = CurrentLanguage.Language.preferredLanguagePicker;
  return (
    <>
      <View style={styles.header}>
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {texts.title}
        </AppText>
        <Tooltip isVisible={isTipShown} text={texts.toolTipInformation} onClose={() => setTipShown(false)}>
          <AppImage
            fontIcon
            source={ImageAssets.information}
            size={18}
            tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
            onPress={() => setTipShown(true)}
            containerStyle={styles.information}
            accessibilityLabel={CurrentLanguage.Language.common.infoText}
            testID="language-information"
          />
        </Tooltip>
      </View>
      <View style={styles.notice}>
        <AppText type={TextType.SSEMIBOLD} style={styles.text}>
          {texts.messageTitle}
        </AppText>
        {[texts.message1, texts.message2].map((message) => (
          <View key={message} style={styles.point}>
            <AppText type={TextType.SNORMAL} style={styles.text}>
              •
            </AppText>
            <AppText type={TextType.SNORMAL} style={styles.pointText}>
              {message}
            </AppText>
          </View>
        ))}
      </View>
    </>
  );
}

interface LanguageRowProps {
  language: LanguageOption;
  isSelected: boolean;
  onPress: () => void;
}

const LanguageRow = ({ language: { key, label }, isSelected, onPress }: LanguageRowProps) => (
  <Touchable
    accessibilityRole="radio"
    aria-checked={isSelected}
    onPress={onPress}
    style={styles.row}
    testID={`language-${key}`}
  >
    <View style={styles.tick}>
      {isSelected && (
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.tickSVG2}
          size={16}
          tintColor={CurrentTheme.Theme.SUCCESS}
        />
      )}
    </View>
    <AppText type={isSelected ? TextType.SEMIBOLD : TextType.NORMAL} style={styles.text}>
      {key === 'en'
        ? fillTerms(CurrentLanguage.Language.common.withDefaultLanguage, { language: label })
        : label}
    </AppText>
  </Touchable>
);

const findCurrent = (languages: LanguageOption[]) =>
  languages.find(({ key }) => key === CurrentLanguage.languageKey);

/** Below this height, a phone in landscape shows the languages beside the introduction, not under it. */
const LOW_WINDOW = 480;

export function LanguagePickerModal(props: LanguagePickerModalProps) {
  const { forwardedRef, onClose, navigation, isInitialLanguagePicker = false } = props;
  const [languages] = useState(() => AppHelper.AppLanguages);
  const [selected, setSelected] = useState(() => findCurrent(languages));
  const [searchText, setSearchText] = useState('');
  const [isSaving, setSaving] = useState(false);
  const { width, height } = useWindowDimensions();
  const isLow = height < LOW_WINDOW && width > height;
  const { common, peopleAnalytics } = CurrentLanguage.Language;

  const found = languages.filter(({ label }) => containsText(label, searchText));
  const startAnew = () => {
    setSelected(findCurrent(languages));
    setSearchText('');
  };
  const save = async () => {
    if (!selected) return;
    if (selected.key !== CurrentLanguage.languageKey || isInitialLanguagePicker) {
      setSaving(true);
      try {
        await switchLanguage(selected.key, navigation);
      } catch {
        showFailureBriefly(common.alert.somethingWentWrong);
        return;
      } finally {
        setSaving(false);
      }
    }
    onClose();
  };
  const confirm = () => {
    if (selected && LocalesHelper.needsRestart(selected.key)) askBeforeRestart(() => void save());
    else void save();
  };

  const canLeave = !isInitialLanguagePicker && !isSaving;
  const search = (
    <>
      <SearchInputView
        value={searchText}
        updateSearchText
        onChangeText={setSearchText}
        placeholderText={peopleAnalytics.searchPlaceholder}
        containerStyle={styles.search}
        testID="language-search"
      />
      {selected && !(isLow && found.includes(selected)) && (
        <View style={styles.selected}>
          <LanguageRow isSelected language={selected} onPress={() => undefined} />
        </View>
      )}
    </>
  );
  return (
    <AppModalBox
      ref={forwardedRef}
      swipeToClose={canLeave}
      backButtonClose={canLeave}
      backdropPressToClose={canLeave}
      backdropColor={CurrentTheme.Theme.BLACK}
      onClose={startAnew}
      style={styles.box}
    >
      <View style={[styles.columns, isLow && styles.beside]}>
        <ScrollView bounces={false} style={isLow ? styles.list : styles.words}>
          <Header />
        </ScrollView>
        <View style={styles.choice}>
          {search}
          <ScrollView bounces={false} keyboardShouldPersistTaps="handled" style={styles.list}>
            <View role="radiogroup">
              {found.map((language) => (
                <LanguageRow
                  key={language.key}
                  language={language}
                  isSelected={language.key === selected?.key}
                  onPress={() => setSelected(language)}
                />
              ))}
            </View>
          </ScrollView>
        </View>
      </View>
      <View style={styles.foot}>
        <BoxButton
          title={common.saveText}
          disabled={!selected || isSaving}
          showSpinner={isSaving}
          onPress={confirm}
          testID="language-save"
        />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 640, height: '90%', padding: 16, gap: 12, borderRadius: 12 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flexShrink: 1, color: Theme.BLACK },
  information: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  notice: { gap: 4, padding: 12, borderRadius: 8, backgroundColor: Theme.BACKGROUNDCOLOR },
  point: { flexDirection: 'row', gap: 8 },
  pointText: { flex: 1, color: Theme.TEXTCOLOR },
  text: { color: Theme.TEXTCOLOR },
  search: { flexGrow: 0, borderRadius: 8 },
  selected: { borderBottomWidth: 1, borderColor: Theme.BORDER2 },
  list: { flex: 1 },
  columns: { flex: 1, gap: 12 },
  beside: { flexDirection: 'row', gap: 16 },
  words: { flexGrow: 0, flexShrink: 1 },
  choice: { flex: 1, gap: 8 },
  foot: { flexDirection: 'row' },
  row: { minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: 8 },
  tick: { width: 24, alignItems: 'center' },
});
