import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontSizes } from '../../../core/theme/fonts';
import type { SvgAsset } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppTextInput } from '../../../ui/AppTextInput';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import { useMaxLength } from '../../../ui/useMaxLength';

interface MultilineTextInputProps {
  title: string;
  text: string | null | undefined;
  setText: (text: string) => void;
  placeholderText?: string;
  /** Minimum height: the field grows with its text. */
  height?: number;
  icon?: SvgAsset;
  testID?: string;
}

/** A titled field for several lines. */
export function MultilineTextInput(props: MultilineTextInputProps) {
  const { title, setText, placeholderText, height = 50, icon, testID } = props;
  const text = props.text ?? '';
  const maxLength = useMaxLength(3000, text);
  return (
    <View style={styles.field}>
      <View style={styles.title}>
        <AppText type={TextType.SEMIBOLD} style={styles.dark}>
          {title}
        </AppText>
        {icon && <AppSVG source={icon} width={20} height={20} />}
      </View>
      <AppTextInput
        multiline
        autoCorrect
        maxLength={maxLength}
        value={text}
        onChangeText={setText}
        placeholder={placeholderText}
        placeholderTextColor={Theme.TEXTCOLORFOURTEEN}
        accessibilityLabel={title}
        testID={testID}
        style={[styles.input, { minHeight: height }]}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  field: { gap: 8 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dark: { color: Theme.BLACK },
  input: {
    maxHeight: 300,
    padding: 10,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.BORDER5,
    color: Theme.BLACK,
    fontSize: FontSizes.SMALL,
    textAlignVertical: 'top',
  },
});
