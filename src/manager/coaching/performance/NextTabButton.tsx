import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppButton } from '../../../ui/AppButton';

export const NextTabButton = ({ onPress }: { onPress: () => void }) => (
  <AppButton
    buttonNeutral
    title={CurrentLanguage.Language.common.next}
    onPress={onPress}
    touchableStyle={styles.button}
    testID="coaching-next"
  />
);

const styles = AppStyleSheet.create({ button: { marginTop: 24, marginHorizontal: 24 } });
