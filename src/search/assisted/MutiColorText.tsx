import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppText } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

interface MutiColorTextProps {
  value: string;
  /** All but the first word. */
  searchedWords: string[];
  primaryColor: string;
  secondaryColor: string;
  onTextSelection: () => void;
}

/** A line to tap, with its first word in a colour of its own. */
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
