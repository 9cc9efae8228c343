import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import type { CalendarFilterOption } from './CalendarEntry';

const MAX_TEXT_LENGTH = 12;

const shorten = (text: string) =>
  text.length > MAX_TEXT_LENGTH ? `${text.slice(0, MAX_TEXT_LENGTH)}...` : text;

interface ChoiceProps {
  options: CalendarFilterOption[];
  selected?: CalendarFilterOption;
  placeholder: string;
  onChange: (option: CalendarFilterOption) => void;
  testID: string;
}

function Choice({ options, selected, placeholder, onChange, testID }: ChoiceProps) {
  const list = useRef<ModalBoxHandle>(null);
  const choose = (option: CalendarFilterOption) => {
    list.current?.close();
    onChange(option);
  };
  const text = selected?.display ?? placeholder;
  const { PRIMARYCOLOR, BLACK } = CurrentTheme.Theme;
  return (
    <>
      <Touchable
        onPress={() => list.current?.open()}
        accessibilityLabel={text}
        testID={testID}
        style={styles.button}
      >
        <AppText type={TextType.XSSEMIBOLD} numberOfLines={1} style={styles.text}>
          {shorten(text)}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.downArrowSVG}
          size={14}
          tintColor={PRIMARYCOLOR}
        />
      </Touchable>
      <AppDropdown
        modalRef={list}
        data={options}
        activeId={selected?.id}
        onItemSelect={choose}
        backdropColor={BLACK}
        numberOfLines={2}
      />
    </>
  );
}

interface CalendarFiltersProps {
  mainOptions: CalendarFilterOption[];
  subOptionsMap: Record<string, CalendarFilterOption[]>;
  selectedMainFilter?: CalendarFilterOption;
  selectedSubFilter?: CalendarFilterOption;
  onMainFilterChange: (option: CalendarFilterOption) => void;
  onSubFilterChange: (option: CalendarFilterOption) => void;
  mainPlaceholder?: string;
  subPlaceholder?: string;
}

/** Lets the user choose whose calendar is shown. */
export function CalendarFilters(props: CalendarFiltersProps) {
  const { mainOptions, subOptionsMap, selectedMainFilter, selectedSubFilter } = props;
  const { calendar } = CurrentLanguage.Language;
  const { mainPlaceholder = calendar.selectFilter, subPlaceholder = calendar.selectOption } = props;
  const subOptions = subOptionsMap[selectedMainFilter?.id ?? ''] ?? [];
  return (
    <View style={styles.bar}>
      <AppText type={TextType.SBOLD} numberOfLines={1} style={styles.label}>
        {calendar.displayingCalendarFor}
      </AppText>
      <Choice
        options={mainOptions}
        selected={selectedMainFilter}
        placeholder={mainPlaceholder}
        onChange={props.onMainFilterChange}
        testID="calendar-filter"
      />
      {subOptions.length > 0 && (
        <>
          <AppText type={TextType.SNORMAL}>{calendar.forText}</AppText>
          <Choice
            options={subOptions}
            selected={selectedSubFilter}
            placeholder={subPlaceholder}
            onChange={props.onSubFilterChange}
            testID="calendar-person"
          />
        </>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    backgroundColor: Theme.WHITE,
  },
  label: { flexShrink: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
  },
  text: { color: Theme.PRIMARYCOLOR },
});
