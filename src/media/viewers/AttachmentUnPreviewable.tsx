import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';

export const AttachmentUnPreviewable = ({ fileExtension = '' }: { fileExtension?: string }) => (
  <View style={styles.box}>
    <AppText type={TextType.SBOLD} style={styles.text}>
      {`No preview available for ${fileExtension} format`}
    </AppText>
  </View>
);

const styles = AppStyleSheet.create({
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 10 },
  text: { color: CurrentTheme.Theme.WHITE, textAlign: 'center' },
});
