import { type Ref, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { TimePeriodTag } from './TimePeriodTag';

interface Option {
  key: string | number;
  label: string;
}

interface TimePeriodFilterSheetProps<DateType extends Option, TimePeriod extends Option> {
  ref: Ref<ModalBoxHandle>;
  /** The dates to which a period can apply, such as the enrolment date. */
  dateApplicableOptions: readonly DateType[];
  timePeriodOptions: readonly TimePeriod[];
  /** The current choice; by default the first option. */
  initialDateType?: DateType;
  initialTimePeriod?: TimePeriod;
  onSubmit?: (choices: { selectedDateType: DateType; selectedTimePeriod: TimePeriod }) => void;
  /** Called after both buttons. After "Apply", the caller has to close the sheet here. */
  onCancel?: () => void;
  submitButtonText?: string;
  cancelButtonText?: string;
  showClose?: boolean;
}

interface ChoicesProps<Choice extends Option> {
  title: string;
  options: readonly Choice[];
  selected: Choice;
  onSelect: (option: Choice) => void;
}

const Choices = <Choice extends Option>({ title, options, selected, onSelect }: ChoicesProps<Choice>) => (
  <View style={styles.section}>
    <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.text}>
      {title}
    </AppText>
    <View role="radiogroup" aria-label={title} style={styles.tags}>
      {options.map((option) => (
        <TimePeriodTag
          key={option.key}
          label={option.label}
          selected={option.key === selected.key}
          onPress={() => onSelect(option)}
        />
      ))}
    </View>
  </View>
);

function Content<DateType extends Option, TimePeriod extends Option>({
  close,
  ...props
}: Omit<TimePeriodFilterSheetProps<DateType, TimePeriod>, 'ref'> & { close: () => void }) {
  const { dateApplicableOptions, timePeriodOptions, onSubmit, onCancel } = props;
  const [selectedDateType, setDateType] = useState(props.initialDateType ?? dateApplicableOptions[0]);
  const [selectedTimePeriod, setTimePeriod] = useState(props.initialTimePeriod ?? timePeriodOptions[0]);
  const { common, filter, leaderBoard, peopleAnalytics } = CurrentLanguage.Language;
  return (
    <>
      <View style={styles.head}>
        <SVGView source={SvgAssets.filterIcon} width={70} height={70} />
        <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.text}>
          {common.filterTitle}
        </AppText>
      </View>
      <ScrollView bounces={false} style={styles.choices}>
        <Choices
          title={peopleAnalytics.timeperiodapplicable}
          options={dateApplicableOptions}
          selected={selectedDateType}
          onSelect={setDateType}
        />
        <View style={styles.divider} />
        <Choices
          title={leaderBoard.timePeriod}
          options={timePeriodOptions}
          selected={selectedTimePeriod}
          onSelect={setTimePeriod}
        />
      </ScrollView>
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={props.cancelButtonText ?? common.cancelText}
          textType={TextType.BOLD}
          textStyle={styles.cancelText}
          onPress={() => {
            close();
            onCancel?.();
          }}
          containerStyle={[styles.button, styles.cancel]}
        />
        <AppButton
          buttonNeutral
          title={props.submitButtonText ?? filter.applyText}
          textType={TextType.SEMIBOLD}
          onPress={() => {
            onSubmit?.({ selectedDateType, selectedTimePeriod });
            onCancel?.();
          }}
          containerStyle={styles.button}
        />
      </View>
      {props.showClose && (
        <Touchable
          accessibilityLabel={common.closeText}
          onPress={close}
          hitSlop={{ left: 20, right: 20 }}
          style={styles.close}
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.cancelSVG}
            size={15}
            tintColor={CurrentTheme.Theme.BLACK}
          />
        </Touchable>
      )}
    </>
  );
}

/** A sheet to choose a time period and the date it applies to. It always opens with the current choice. */
export function TimePeriodFilterSheet<DateType extends Option, TimePeriod extends Option>({
  ref,
  ...props
}: TimePeriodFilterSheetProps<DateType, TimePeriod>) {
  const box = useOwnBox(ref);
  const close = () => box.current?.close();
  return (
    <BottomSheet ref={box} backdropOpacity={0.4} style={styles.sheet}>
      <Content {...props} close={close} />
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { maxHeight: '92%', overflow: 'hidden' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: 70,
    paddingHorizontal: 20,
    backgroundColor: Theme.LIGHTGREY,
  },
  text: { color: Theme.TEXTCOLOR },
  choices: { flexGrow: 0, flexShrink: 1 },
  section: { gap: 12, paddingHorizontal: 20, paddingVertical: 18 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  divider: { height: 1, marginHorizontal: 20, backgroundColor: Theme.LIGHTGREY },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 12,
    paddingHorizontal: 20,
    paddingBottom: 20,
  },
  button: { height: 38 },
  cancel: { borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  cancelText: { color: Theme.PRIMARYCOLOR },
  close: { position: 'absolute', top: 20, end: 20 },
});
