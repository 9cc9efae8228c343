import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppText } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

interface MutiColorTextProps {
  value: string;
  /** All words of `value` but the first. */
  searchedWords: string[];
  primaryColor: string;
  secondaryColor: string;
  onTextSelection: () => void;
}

/** A pressable line of text whose first word has its own colour. */
export const MutiColorText = (props: MutiColorTextProps) => (
  <Touchable onPress={props.onTextSelection} accessibilityLabel={props.value} style={styles.row}>
    <AppText numberOfLines={1}>
      <AppText style={{ color: props.value ? props.primaryColor : props.secondaryColor }}>
        {props.value.split(' ')[0]}
      </AppText>
      {` ${props.searchedWords.join(' ')}`}
    </AppText>
  </Touchable>
);

const styles = AppStyleSheet.create({
  row: { minHeight: 34, justifyContent: 'center', paddingHorizontal: 12 },
});
