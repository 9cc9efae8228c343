import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { Column } from '../../ui/Column';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { EnrollmentFilter } from './enrollments';
import { describeLevels } from './levelDescriptions';
import { MySkillProficiencyModal } from './MySkillProficiencyModal';
import { MySkillsEnrollmentView } from './MySkillsEnrollmentView';
import { MySkillsExploreCard } from './MySkillsExploreCard';
import { MySkillsLearningRecommendations } from './MySkillsLearningRecommendations';
import { MySkillsProgressCard } from './MySkillsProgressCard';
import { getSkillDetailsBySkillId, type SkillDetails } from './requests';
import { SkillPictureHeader } from './SkillPictureHeader';
import { useCelebration } from './useCelebration';

/** Recommendations exist only for skills in Korval's own library, and once the learner has a level. */
const hasRecommendations = ({ proficiency, korvalSkillId }: SkillDetails) =>
  (proficiency?.current ?? -1) >= 0 && korvalSkillId !== null && korvalSkillId !== 0;

/** The page of one of the learner's skills: level, progress, current modules and recommendations. */
export function MySkillsDetailView({ navigation, route }: ScreenProps<'MY_SKILLS_DETAIL_VIEW_V2'>) {
  const { skillId, createSkillAssesment, callback } = route.params!;
  const path = useRef<ModalBoxHandle>(null);
  const insets = useInsets();
  const sidePadding = useSidePadding();
  const load = useLoad({ key: ['skillInDepth', skillId], load: () => getSkillDetailsBySkillId(skillId) });
  // The rows below load their own data. A new `round` mounts them again, so that they reload with the page.
  const [round, setRound] = useState(0);
  useRefreshEvents(['refreshSkillData'], () => {
    setRound((count) => count + 1);
    return load.refresh();
  });
  const { isCelebrating, endCelebration } = useCelebration(skillId, load.data);

  const goBack = () => {
    navigation.goBack();
    callback?.();
  };
  const showData = () => {
    const skill = load.data!;
    return (
      <>
        <SkillPictureHeader
          skill={skill}
          onBack={goBack}
          onOpenEnrollments={() =>
            navigateToScreen(navigation, RouteNames.MY_SKILLS_ENROLLMENTS_VIEW, {
              skillId,
              filter: EnrollmentFilter.ALL,
            })
          }
        />
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={sidePadding}>
          <Column style={styles.body}>
            <View style={styles.progress}>
              <MySkillsProgressCard
                skillData={skill}
                onAssessmentClicked={() => createSkillAssesment(skill.proficiency?.current)}
                onProgressClicked={() => path.current?.open()}
              />
            </View>
            <MySkillsEnrollmentView
              key={`enrollments-${round}`}
              isHorizontal
              skillId={skillId}
              filter={EnrollmentFilter.INPROGRESS}
              navigation={navigation}
            />
            {hasRecommendations(skill) &&
              [false, true].map((isInHouse) => (
                <MySkillsLearningRecommendations
                  key={`${isInHouse}-${round}`}
                  skillId={skillId}
                  isInHouse={isInHouse}
                  navigation={navigation}
                />
              ))}
            <MySkillsExploreCard
              onExplore={() => navigateToScreen(navigation, RouteNames.MY_SKILLS_EXPLORE_VIEW, { skillId })}
            />
          </Column>
        </ScrollView>
        <MySkillProficiencyModal
          forwardedRef={path}
          data={describeLevels(skill)}
          proficiencyLevels={skill.proficiency ?? {}}
          skillName={skill.skillName}
        />
      </>
    );
  };
  // These pages lack the picture header, which has the back button.
  const onPlainPage = (view: ReactNode) => (
    <View style={[styles.page, { paddingTop: insets.top }]}>
      <HeaderBack onPress={goBack} tint={CurrentTheme.Theme.NEUTRALCOLOR} />
      {view}
    </View>
  );
  const failureView = () => onPlainPage(<LoadFailureView retry={load.retry} error={load.error} />);

  return (
    <View style={styles.page}>
      <StatusBarConfiguration
        androidBgColor={CurrentTheme.Theme.BLACK}
        barStyle={load.data ? BarStyle.LIGHT : ''}
        isOnLight={!load.data}
      />
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() =>
          onPlainPage(
            <Column>
              <PlaceholderWidget
                widgetKey={DashboardWidgetKeys.PROGRAM}
                horizontal={false}
                numberOfItems={6}
              />
            </Column>,
          )
        }
        showEmptyData={failureView}
        showOfflineNotAvailableMessage={failureView}
        showData={showData}
      />
      {isCelebrating && (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          <AnimationPlayer
            autoPlay
            source={AnimationFiles.Celebration}
            onAnimationFinish={endCelebration}
            style={CommonStyles.flex}
          />
        </View>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  body: { gap: 20, paddingTop: 16 },
  progress: { paddingHorizontal: 16 },
});
