import { LinearGradient } from 'expo-linear-gradient';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { SVGView } from '../../ui/pictures/SVGView';

/** A card that opens everything there is to learn for a skill. */
export function MySkillsExploreCard({ onExplore }: { onExplore: () => void }) {
  const { exploreContentRepository, exploreNow } = CurrentLanguage.Language.mySkills;
  return (
    <LinearGradient
      colors={CurrentTheme.Theme.EXPLORE_GRADIENT}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.card}
    >
      <SVGView source={SvgAssets.exploreSvg} width={127} height={88} />
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} style={styles.text}>
          {exploreContentRepository}
        </AppText>
        <AppButton
          buttonNeutral
          title={exploreNow}
          textType={TextType.SSEMIBOLD}
          onPress={onExplore}
          touchableStyle={styles.area}
          containerStyle={styles.button}
          textStyle={styles.buttonText}
          testID="skill-explore"
        />
      </View>
    </LinearGradient>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    marginBottom: 72,
    padding: 12,
    borderRadius: 10,
  },
  texts: { flex: 1, gap: 10 },
  text: { color: Theme.WHITE },
  area: { width: '70%' },
  button: { elevation: 0, shadowOpacity: 0, paddingHorizontal: 8, backgroundColor: Theme.WHITE },
  buttonText: { color: Theme.PRIMARYCOLOR },
});
