import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { EvaluationType } from '../../models/evaluationKinds';
import { LearnerModule } from '../../models/module/LearnerModule';
import { ModuleTypes } from '../../models/module/moduleTypes';
import { ViewSource } from '../../models/recommendations/ViewSource';
import { openModule } from '../../modules/cards/openModule';
import { notifyEnrolled } from '../../modules/ownEnrolments';
import { navigateToModule, navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { goBackToActivityOf } from '../../shell/navigation/openActivities';
import { RouteNames } from '../../shell/RouteNames';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { Journey } from '../Journey';
import { JourneyModule } from '../JourneyModule';
import { getModuleStatus, isOjt, type TimelineItem } from '../journeyRules';
import { getSharedModuleData, pushOjtToLearner } from '../requests';

interface OpenedItem {
  item: TimelineItem;
  /** Only for a standard journey, whose modules are assigned before they open. */
  journey?: Journey;
  isStandardJourney: boolean;
}

/** What a tap on an item of a journey does: open it, ask first, or have it assigned. */
export function useOpenItem({ item, journey, isStandardJourney }: OpenedItem) {
  const navigation = useNavigation<Navigation>();
  const [isBusy, setBusy] = useState(false);

  const whileBusy = async (work: () => Promise<void>) => {
    setBusy(true);
    try {
      await work();
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.emptyView.sorryWeAreLost);
    } finally {
      setBusy(false);
    }
  };

  /** False if the learner has opened another screen in the meantime: nothing may open over that. */
  const isStillWanted = () => navigation.isFocused();

  const openPartnerCourse = () =>
    whileBusy(async () => {
      const moduleData = await getSharedModuleData(item.moduleId);
      if (!isStillWanted()) return;
      // Rejects if the course had begun before, which isn't a failure here.
      void item.checkAndSetProgressForMOOCModule().catch(() => undefined);
      if (!moduleData?.isHostedModule) {
        navigateToModule({
          moduleDetails: new LearnerModule(moduleData ?? (item as object)),
          navigationProps: navigation,
        });
        return;
      }
      if (goBackToActivityOf(moduleData.moduleId, navigation, true)) return;
      navigateToScreen(navigation, RouteNames.ACTIVITIES_VIEW, {
        selectedModule: moduleData,
        isHostedModule: true,
        moocModuleId: moduleData.moduleId,
        moocPartnerId: moduleData.moocPartnerId,
        hostedModuleInfo: { isHostedModule: true },
      });
    });
  const navigateToJourneyModule = () => {
    if (item.moduleType === ModuleTypes.MOOC) void openPartnerCourse();
    else openModule(item as any, navigation);
  };

  const navigateToArtifact = () =>
    navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
      artifact: { moduleId: item.moduleId, name: item.name, moduleImageUrl: item.moduleImageUrl },
      key: String(item.moduleId),
      viewSource: ViewSource.JOURNEY,
    });
  const startArtifactModule = () => {
    const { artifact, common } = CurrentLanguage.Language;
    AppAlert.show({
      message: fillTerms(artifact.startArtifact),
      positiveText: common.yesText,
      onPositive: navigateToArtifact,
      negativeText: common.noText,
    });
  };

  // On-the-job trainings open in the learner's own list, which shows the code that starts them.
  const navigateToOjt = () =>
    navigateToScreen(navigation, RouteNames.OJT_TAB_VIEW, { isFromNotification: true });
  const pushEvaluationOjt = () =>
    whileBusy(async () => {
      await pushOjtToLearner({
        journeyId: journey?.journeyId,
        ojtId: item.moduleId,
        evaluationId: item.evaluationId,
        evaluationType: EvaluationType.OJT_EVALUATION,
        isAssigned: false,
        evaluationRunId: item.evaluationRunId,
      });
      if (isStillWanted()) navigateToOjt();
    });
  const openOjt = () => {
    const { ojt } = CurrentLanguage.Language;
    if (item.mentorId === 0)
      AppAlert.show({ message: ojt.mentorIsNotAssigned, positiveText: ojt.okFullText });
    else if (item.isEnrolled) navigateToOjt();
    else void pushEvaluationOjt();
  };

  const assignModuleToTheUser = () =>
    whileBusy(() =>
      JourneyModule.assignModuleToTheUser({
        moduleData: item as JourneyModule,
        navigation,
        journeyEnrollmentType: journey?.enrollmentType,
        onEnrollSuccess: () => {
          notifyEnrolled(Number(item.moduleId));
          fireRefreshEvents('enrolled');
          if (isStillWanted()) navigateToJourneyModule();
        },
      }),
    );
  const askToAssign = () => {
    const { common, journey: texts } = CurrentLanguage.Language;
    const isClassroom = item.moduleType === ModuleTypes.CLASSROOM;
    AppAlert.show({
      title: item.name,
      message: fillTerms(isClassroom ? texts.classroomAlert : texts.moduleAssignedToYouText),
      positiveText: isClassroom ? common.yesText : common.proceedText,
      onPositive: assignModuleToTheUser,
      negativeText: isClassroom ? common.noText : common.cancelText,
    });
  };

  const open = () => {
    if (getModuleStatus(item).isReopened) return;
    if (item.moduleType === ModuleTypes.ARTIFACT) {
      if (item.isEnrolled) navigateToArtifact();
      else startArtifactModule();
    } else if (!isStandardJourney) navigateToJourneyModule();
    else if (isOjt(item)) openOjt();
    else if (item.isAssigned) navigateToJourneyModule();
    else askToAssign();
  };
  return { open, isBusy };
}
