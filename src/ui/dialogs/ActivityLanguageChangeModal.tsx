import { type RefObject, useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../AppButton';
import { AppRadioButtonGroup } from '../AppRadioButtonGroup';
import { AppText, TextType } from '../AppText';
import { AppImage } from '../pictures/AppImage';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';

export interface ContentLanguageOption {
  /** The language's key, such as "en". */
  id: string;
  label: string;
}

interface ActivityLanguageChangeModalProps {
  /** Opens and closes the box. */
  forwardedRef: RefObject<ModalBoxHandle | null>;
  languages: ContentLanguageOption[];
  selectedLanguageId: string;
  onChangeLanguage: (language: ContentLanguageOption) => void;
  /** Without the cancel button, the learner has to apply a language: nothing else closes the box. */
  canShowCancel?: boolean;
  onCancel?: () => void;
  title?: string;
}

const ROW_HEIGHT = 45;
const TITLE_HEIGHT = 70;
const ACTIONS_HEIGHT = 60;

/** Lets the learner choose the language of an activity. */
export function ActivityLanguageChangeModal({
  forwardedRef,
  languages,
  selectedLanguageId,
  onChangeLanguage,
  canShowCancel = true,
  onCancel,
  title = CurrentLanguage.Language.activity.languageQuestion,
}: ActivityLanguageChangeModalProps) {
  const [choice, setChoice] = useState(selectedLanguageId);
  useEffect(() => setChoice(selectedLanguageId), [selectedLanguageId]);

  // No language is chosen at first if the activity's own isn't in the list.
  const chosen = languages.find(({ id }) => id === choice);
  const close = () => forwardedRef.current?.close();
  const apply = () => {
    close();
    if (chosen) onChangeLanguage(chosen);
  };
  const cancel = () => {
    close();
    onCancel?.();
  };
  const { common, filter } = CurrentLanguage.Language;
  const rows = languages.map((language) => ({ ...language, isSelected: language.id === choice }));

  return (
    <AppModalBox
      ref={forwardedRef}
      position="center"
      animationDuration={250}
      swipeToClose={canShowCancel}
      onClosed={() => setChoice(selectedLanguageId)}
      style={[styles.box, { height: ROW_HEIGHT * languages.length + TITLE_HEIGHT + ACTIONS_HEIGHT }]}
    >
      <ScrollView bounces={false}>
        <View style={styles.titleRow}>
          <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
            {title}
          </AppText>
          {canShowCancel && (
            <AppImage
              fontIcon
              source={ImageAssets.cancelSVG}
              size={16}
              tintColor={CurrentTheme.Theme.TEXTCOLORFIVE}
              onPress={cancel}
              touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
              containerStyle={styles.close}
            />
          )}
        </View>
        <AppRadioButtonGroup
          radioButtonsData={rows}
          onChange={(changed) => setChoice(changed.find(({ isSelected }) => isSelected)?.id ?? choice)}
          radioButtonColor={CurrentTheme.Theme.SUCCESS}
          style={styles.row}
          textStyle={styles.label}
        />
        <View style={styles.actions}>
          {canShowCancel && (
            <AppButton
              buttonNeutral
              title={common.cancelText}
              textType={TextType.SEMIBOLD}
              onPress={cancel}
              containerStyle={styles.flat}
              textStyle={styles.flatLabel}
              testID="activity-language-cancel"
            />
          )}
          <AppButton
            buttonNeutral
            title={filter.applyText}
            textType={TextType.SEMIBOLD}
            onPress={apply}
            disabled={!chosen}
            testID="activity-language-apply"
          />
        </View>
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 500, maxHeight: '90%', backgroundColor: Theme.WHITE },
  titleRow: { height: TITLE_HEIGHT, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 40 },
  title: { textAlign: 'center', color: Theme.TEXTCOLOR },
  close: { position: 'absolute', top: 14, end: 14 },
  row: { height: ROW_HEIGHT, paddingHorizontal: 20 },
  label: { color: Theme.TEXTCOLOR },
  actions: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: 8,
    height: ACTIONS_HEIGHT,
    paddingHorizontal: 16,
  },
  flat: { backgroundColor: 'transparent', elevation: 0, shadowOpacity: 0 },
  flatLabel: { color: Theme.PRIMARYCOLOR },
});
