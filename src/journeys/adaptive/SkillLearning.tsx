import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { ArtifactsSearchResultItem } from '../../modules/cards/ArtifactsSearchResultItem';
import { stripCardHeight } from '../../modules/cards/cardSizes';
import { ExploreModuleItemView } from '../../modules/cards/ExploreModuleItemView';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { CommonHelper } from '../../ui/CommonHelper';
import { CardStrip } from '../../ui/cards/CardStrip';
import { useStrip } from '../../ui/cards/useStrip';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DynamicHeightModalView } from '../../ui/dialogs/DynamicHeightModalView';
import { NewSearchFilterKeys } from '../../ui/filters/filterKeys';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { AppImage } from '../../ui/pictures/AppImage';

interface SkillLearningProps {
  modules: LearnerModule[];
  navigation: Navigation;
}

interface StripProps extends SkillLearningProps {
  title: string;
  skillId?: number;
  renderButton?: () => ReactNode;
  rightButton?: { text: string; onPress: () => void };
}

const HEIGHT = 260;

function Strip({ title, modules, navigation, skillId, renderButton, rightButton }: StripProps) {
  const strip = useStrip();
  return (
    <View style={styles.block}>
      <DashboardWidgetHeaderView
        title={title}
        showCount={false}
        onTitlePress={strip.showFirstCard}
        customRenderer={renderButton}
        showRightSideButton={rightButton !== undefined}
        rightButtonText={rightButton?.text}
        onRightButtonPress={rightButton?.onPress}
        containerStyle={styles.header}
        rightButtonContainerStyle={styles.ground}
      />
      <CardStrip
        contentStyle={styles.cards}
        onRendered={strip.onRendered}
        cards={modules.map((module, index) =>
          module instanceof ArtifactModule ? (
            <ArtifactsSearchResultItem
              key={module.moduleId}
              artifactItem={module}
              navigation={navigation}
              viewSource={ArtifactModule.ViewSource.JOURNEY}
              itemHeight={stripCardHeight({ height: HEIGHT })}
              containerStyle={styles.card}
              canShowSkillName={false}
              canShowRankingNumber={false}
              skillId={skillId}
              index={index}
            />
          ) : (
            <ExploreModuleItemView
              key={module.moduleId}
              scrollTypeHorizontal
              isJourneyMode
              moduleData={module}
              navigation={navigation}
              containerStyle={[styles.card, { height: HEIGHT }]}
              showEnrollButton={false}
              canShowRankingNumber={false}
              canShowSkillName={false}
              index={index}
            />
          ),
        )}
      />
    </View>
  );
}

export const AdaptiveJourneyMandatoryListView = (props: SkillLearningProps) => (
  <Strip {...props} title={CurrentLanguage.Language.journey.mandatory} />
);

interface RecommendedProps extends SkillLearningProps {
  skillId: number;
  skillName: string;
}

export function AdaptiveJourneyRecommendedListView(props: RecommendedProps) {
  const { modules, navigation, skillId, skillName } = props;
  const sheet = useRef<ModalBoxHandle>(null);
  const { adaptiveJourney, lxpOnboarding } = CurrentLanguage.Language;
  const { ALERT, BLACK, NEUTRALCOLOR } = CurrentTheme.Theme;
  const { recommendationText, recommendationsText } = lxpOnboarding;
  const title = fillTerms(adaptiveJourney.recommendedHeader, {
    length: modules.length,
    recommendedTitle: modules.length === 1 ? recommendationText : recommendationsText,
  });
  const discoverMore = () => {
    navigation.goBack();
    navigateToScreen(navigation, RouteNames.SEARCH_VIEW, {
      canDelayRender: true,
      searchText: skillName,
      triggerAutomaticSearch: true,
      showAllModules: false,
      skillId: String(skillId),
      canShowActivityName: false,
      canShowSkillName: false,
      newSearchParam: {
        filters: CommonHelper.createFilterParameter(NewSearchFilterKeys.SKILL_ID, `cs-${skillId}`),
      },
    });
  };
  return (
    <>
      <Strip
        modules={modules}
        navigation={navigation}
        skillId={skillId}
        title={title}
        rightButton={{ text: adaptiveJourney.discoverMore, onPress: discoverMore }}
        renderButton={() => (
          <AppImage
            fontIcon
            source={ImageAssets.information}
            size={14}
            tintColor={ALERT}
            accessibilityLabel={title}
            onPress={() => sheet.current?.open()}
            containerStyle={styles.information}
          />
        )}
      />
      <DynamicHeightModalView
        forwardedRef={sheet}
        modalProps={{ backdropOpacity: 0.3, backdropColor: BLACK }}
      >
        <AppText type={TextType.SNORMAL} style={{ color: NEUTRALCOLOR }}>
          {adaptiveJourney.recommendedInfo}
        </AppText>
      </DynamicHeightModalView>
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  block: { marginTop: 16, marginBottom: DASHBOARD_BOTTOM_MARGIN },
  header: { minHeight: 0, backgroundColor: Theme.WHITE },
  ground: { backgroundColor: Theme.WHITE },
  cards: { paddingHorizontal: 9.5, paddingTop: 5, paddingBottom: 10 },
  card: { width: 186.5 },
  information: { marginStart: 8 },
});
