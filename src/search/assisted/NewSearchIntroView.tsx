import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { raisedCard } from '../../ui/raisedCard';

/** Offers the new search, above a search screen. That screen decides when, and how to switch. */
export function NewSearchIntroView({ onTryNewSearch }: { onTryNewSearch: () => void }) {
  const { newSearch } = CurrentLanguage.Language;
  return (
    <View style={styles.card}>
      <View style={styles.banner}>
        <AppSVG source={SvgAssets.newSearchBannerImage} width={230} height={130} />
      </View>
      <View style={styles.texts}>
        <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.title}>
          {newSearch.oldSearchExpiryPopupTitle}
        </AppText>
        <AppText type={TextType.SEMIBOLD} style={styles.description}>
          {newSearch.oldSearchExpiryPopupDescription}
        </AppText>
        <AppText type={TextType.SNORMAL} style={styles.note}>
          <AppText type={TextType.SBOLD} trimSpaces={false}>
            {newSearch.note}
          </AppText>
          {newSearch.oldSearchExpiryPopupInfo}
        </AppText>
        <AppButton
          buttonNeutral
          title={newSearch.switchNow}
          onPress={() => onTryNewSearch()}
          touchableStyle={styles.switch}
          containerStyle={styles.switchBox}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    position: 'absolute',
    alignSelf: 'center',
    width: '90%',
    zIndex: 10,
    overflow: 'hidden',
    ios: { top: '13%' },
    android: { top: '8%' },
  },
  banner: { height: 146, alignItems: 'center', justifyContent: 'center', backgroundColor: Theme.OJT_CARD_BG },
  texts: { gap: 8, padding: 16 },
  title: { color: Theme.PRIMARYCOLOR },
  description: { color: Theme.MYSKILLSTATS },
  note: { color: 'rgba(0, 0, 0, 0.45)' },
  switch: { alignSelf: 'flex-end' },
  switchBox: { width: 150 },
});
