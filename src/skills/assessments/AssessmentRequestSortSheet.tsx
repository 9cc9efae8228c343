import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { AssessmentRequestSortKeys, type RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentSheet } from './AssessmentSheet';
import { getDefaultSortingData, toggleSortSelection } from './SkillAssessmentRequestHelper';

interface AssessmentRequestSortSheetProps {
  ref?: Ref<ModalBoxHandle>;
  /** The current sort of the list; null for none. */
  applied: RequestOrder | null;
  applySort: (order: RequestOrder) => void;
  clearSort: () => void;
}

const optionsFor = (order: RequestOrder | null) =>
  getDefaultSortingData().map((option) => ({ ...option, isSelected: option.key === order }));

/** A sheet to sort assessment requests by date. */
export function AssessmentRequestSortSheet(props: AssessmentRequestSortSheetProps) {
  const { applied, applySort, clearSort } = props;
  const sheet = useRef<ModalBoxHandle>(null);
  const [options, setOptions] = useState(() => optionsFor(applied));
  /** "Apply" uses this order, even if the learner has unchecked it again. */
  const [lastOrder, setLastOrder] = useState<RequestOrder>(AssessmentRequestSortKeys.ASC);
  const close = () => sheet.current?.close();
  useImperativeHandle(props.ref, () => ({
    open: () => {
      setOptions(optionsFor(applied));
      setLastOrder(applied ?? AssessmentRequestSortKeys.ASC);
      sheet.current?.open();
    },
    close,
  }));

  const choose = (option: (typeof options)[number]) => {
    setOptions(toggleSortSelection(option, options));
    if (!option.isSelected) setLastOrder(option.key);
  };
  const apply = () => {
    applySort(lastOrder);
    close();
  };
  const clear = () => {
    clearSort();
    setOptions(getDefaultSortingData());
  };

  const { common, filter, mySkills, notification } = CurrentLanguage.Language;
  return (
    <AssessmentSheet ref={sheet}>
      <View style={styles.head}>
        <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.text}>
          {filter.sortTitle}
        </AppText>
        <Touchable onPress={clear} style={styles.clear}>
          <AppText style={styles.quiet}>{notification.clearAll}</AppText>
        </Touchable>
      </View>
      <View style={styles.body}>
        <AppText type={TextType.SEMIBOLD} style={[styles.criterion, styles.text]}>
          {mySkills.sortByRequestdate}
        </AppText>
        <View style={styles.options}>
          {options.map((option, index) => (
            <Touchable
              key={option.key}
              onPress={() => choose(option)}
              accessibilityRole="checkbox"
              aria-checked={option.isSelected}
              style={[styles.option, index > 0 && styles.separated]}
            >
              <AppText style={[styles.label, styles.text]}>{option.sortOption}</AppText>
              <AppImage
                fontIcon
                renderOnlyIcon
                source={
                  option.isSelected ? ImageAssets.checkBoxCheckedCircle : ImageAssets.radioUnSelectedSVG
                }
                size={18}
                tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
              />
            </Touchable>
          ))}
        </View>
      </View>
      <View style={styles.foot}>
        <BoxButton look="grey" title={common.cancelText} onPress={close} />
        <BoxButton title={filter.applyText} onPress={apply} />
      </View>
    </AssessmentSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  clear: { minHeight: 44, justifyContent: 'center' },
  text: { color: Theme.TEXTCOLOR },
  quiet: { color: Theme.LIGHTGREY3 },
  body: { flexDirection: 'row', gap: 12, borderTopWidth: 1, borderColor: Theme.BORDER2 },
  criterion: { width: '40%', paddingVertical: 12 },
  options: { flex: 1 },
  option: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 45 },
  separated: { borderTopWidth: 1, borderColor: '#D8D8D8' },
  label: { flex: 1 },
  foot: { flexDirection: 'row', gap: 8, marginTop: 16 },
});
