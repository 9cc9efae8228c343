import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LoadingMask } from '../../ui/LoadingMask';
import { useInsets } from '../../ui/useInsets';
import { BackButton } from './instructions/BackButton';
import { useAssessmentStore } from './state/AdaptiveAssessmentProvider';

export function AssessmentSpinner() {
  const { leave } = useAssessmentStore();
  return (
    <View style={[styles.screen, { paddingTop: useInsets().top + 10 }]}>
      <BackButton onPress={leave} buttonStyles={styles.back} />
      <LoadingMask color={Theme.BLACK} style={styles.mask} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  back: { marginStart: 16 },
  mask: { backgroundColor: Theme.WHITE },
});
