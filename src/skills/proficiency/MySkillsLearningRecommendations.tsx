import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { AppTooltip } from '../../ui/dialogs/AppTooltip';
import { cardRow } from '../../ui/lists/cardRow';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { RecommendationModuleCard } from '../RecommendationModuleCard';
import { getSkillsInHouseContent, getSkillsLearningRecommendations } from './requests';

interface MySkillsLearningRecommendationsProps {
  skillId: number;
  /** Shows the organisation's own content instead of that of partners. */
  isInHouse?: boolean;
  navigation: Navigation;
}

const MAX_COUNT = 5;

/** A row of modules and content items recommended for a skill. Hidden if there are none. */
export function MySkillsLearningRecommendations(props: MySkillsLearningRecommendationsProps) {
  const { skillId, isInHouse = false, navigation } = props;
  const { data: recommendedModules = [], ...load } = useLoad({
    key: ['skillRecommendations', skillId, isInHouse],
    load: () => (isInHouse ? getSkillsInHouseContent : getSkillsLearningRecommendations)(skillId),
  });
  const { inHouseContentTitle, inHousePicksMsg, learningRecommendationsTitle, topPicksTooltipMsg } =
    CurrentLanguage.Language.mySkills;
  const title = isInHouse ? inHouseContentTitle : learningRecommendationsTitle;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <LoadingCards horizontal />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={load.retry} />}
      showEmptyData={() => null}
      showData={() => (
        <View>
          <View style={styles.header}>
            <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
              {title}
            </AppText>
            <AppTooltip message={isInHouse ? inHousePicksMsg : topPicksTooltipMsg} color={Theme.BLACK} />
          </View>
          <ScrollView horizontal {...cardRow} contentContainerStyle={styles.row}>
            {recommendedModules.slice(0, MAX_COUNT).map((item, index) => (
              <RecommendationModuleCard
                key={item.id}
                data={item}
                index={index}
                onCardClicked={({ id }) =>
                  navigateToScreen(navigation, RouteNames.MY_SKILLS_LEARNING_CONTENT, {
                    recommendedModules,
                    activeModuleId: id,
                    title,
                  })
                }
              />
            ))}
          </ScrollView>
        </View>
      )}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  title: { flexShrink: 1, color: Theme.COREGREY1 },
  row: { paddingStart: 16 },
});
