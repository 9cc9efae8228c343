import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Utilities } from '../../core/utilities/Utilities';
import { TextType } from '../AppText';
import { AppCheckBox } from '../CheckBox';
import type { FilterCategory, FilterCategoryOption } from './FilterCategory';
import { isLocked } from './filterSelection';
import { labelOf } from './labelOf';

interface FilterOptionRowProps {
  category: FilterCategory;
  option: FilterCategoryOption;
  hasSquareMarks: boolean;
  isMultiline: boolean;
  onPress: () => void;
}

export function FilterOptionRow(props: FilterOptionRowProps) {
  const { category, option, hasSquareMarks, isMultiline, onPress } = props;
  const { ACCENTCOLOR, TEXTCOLOR, TEXTCOLORNINE } = CurrentTheme.Theme;
  const explainsLock = option.isDisabled && option.showInfoIfDisabled;
  const { valueNotModified } = CurrentLanguage.Language.common;
  return (
    <AppCheckBox
      isChecked={option.isSelected}
      onPress={onPress}
      disabled={isLocked(category, option)}
      multiSelectOptionEnabled={hasSquareMarks}
      checkBoxColor={ACCENTCOLOR}
      leftText={Utilities.capitalizeFirstLetter(String(labelOf(option.label)))}
      leftTextType={option.isSelected ? TextType.SEMIBOLD : TextType.MEDIUM}
      leftTextStyle={{ color: option.isSelected ? TEXTCOLOR : TEXTCOLORNINE }}
      useMultilineForCheckbox={isMultiline}
      showAnimation={false}
      infoMessage={explainsLock ? fillTerms(valueNotModified, { type: category.fieldName }) : ''}
      style={styles.row}
    />
  );
}

const styles = AppStyleSheet.create({
  row: { minHeight: 50, justifyContent: 'center', paddingHorizontal: 12 },
});
