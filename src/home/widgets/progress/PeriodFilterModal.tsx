import type { Ref } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppRadioButtonGroup, type RadioChoice } from '../../../ui/AppRadioButtonGroup';
import { AppText, TextType } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../../ui/dialogs/BottomSheet';
import { AppImage } from '../../../ui/pictures/AppImage';
import { progressId } from './automationIds';
import type { PeriodOption } from './learningPeriods';

export type DateOption = PeriodOption & RadioChoice;

interface PeriodFilterModalProps {
  modalRef: Ref<ModalBoxHandle>;
  dateOptions: DateOption[];
  onChange: (options: DateOption[]) => void;
  onApply: () => void;
  onClose: () => void;
}

/** Chooses the period of the learning statistics. */
export function PeriodFilterModal(props: PeriodFilterModalProps) {
  const { modalRef, dateOptions, onChange, onApply, onClose } = props;
  const { module, filter } = CurrentLanguage.Language;
  const { BLACK } = CurrentTheme.Theme;
  return (
    <BottomSheet ref={modalRef} style={styles.box}>
      <View {...progressId('modal')}>
        <View style={styles.header}>
          <AppText
            type={TextType.MSEMIBOLD}
            accessibilityRole="header"
            {...progressId('modalTitle')}
            style={styles.title}
          >
            {module.selectDateFilter}
          </AppText>
          <AppImage
            fontIcon
            source={ImageAssets.cancelSVG}
            size={16}
            tintColor={BLACK}
            onPress={onClose}
            touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
            {...progressId('modalClose')}
          />
        </View>
        <AppRadioButtonGroup radioButtonsData={dateOptions} onChange={onChange} variant="dateFilter" />
        <AppButton
          buttonNeutral
          title={filter.applyText}
          textType={TextType.SEMIBOLD}
          onPress={onApply}
          {...progressId('applyButton')}
          touchableStyle={styles.apply}
        />
      </View>
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { padding: 20 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 8 },
  title: { flexShrink: 1, color: Theme.TEXTCOLOR },
  apply: { marginTop: 15, marginBottom: 8 },
});
