import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppText, TextType } from '../../ui/AppText';
import { AppSVG } from '../../ui/pictures/AppSVG';

/** Shown before the first search, with a button to view all content. */
export function WaitingForSearchView({ onViewAll }: { onViewAll: () => void }) {
  const { explore, common } = CurrentLanguage.Language;
  return (
    <AppKeyboardAvoidingView style={styles.page}>
      <AppSVG source={SvgAssets.emptySearchView} width={165} height={158} />
      <AppText type={TextType.BOLD} style={styles.text}>
        {explore.fetchingView.exploreSearchText}
      </AppText>
      <AppText>{common.orText}</AppText>
      <AppButton buttonNeutral title={explore.viewAllContent} onPress={onViewAll} testID="view-all-content" />
    </AppKeyboardAvoidingView>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 16 },
  text: { textAlign: 'center' },
});
