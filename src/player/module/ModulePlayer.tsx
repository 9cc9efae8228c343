import { useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { AppView, AppViewTypes } from '../../ui/AppView';
import { ClearPage } from '../../ui/bottomPadding';
import { ModuleCompletionPointsView } from '../completion/ModuleCompletionPointsView';
import { RateModule } from '../completion/RateModule';
import { SignatureStepView } from '../completion/SignatureStepView';
import { useModuleEnd } from '../completion/useModuleEnd';
import { useNextSteps } from '../completion/useNextSteps';
import { type ActivityListHandle, ActivityListView } from '../list/ActivityListView';
import {
  areMandatoryActivitiesCompleted,
  canAccessActivity,
  isActivityCompleted,
  isActivityInProgress,
} from './activityStates';
import { LaunchPane } from './LaunchPane';
import { ModuleLaunchView } from './ModuleLaunchView';
import type { OpenModule, SelectedModule } from './openingOf';
import { PlayerPane } from './playerPanes';
import { useModulePlayer } from './useModulePlayer';
import { useShareLink } from './useShareLink';

interface ModulePlayerProps extends ScreenProps<'ACTIVITIES_VIEW'> {
  opening: OpenModule;
  selected: SelectedModule;
  /** The learner has switched here from another version of the module. */
  isVersionSwitch: boolean;
  onVersionSelect: (moduleId: number) => void;
  reload: () => void;
  leave: () => void;
}

/**
 * An open module: its launch page, its activities, and the steps after the last one, such as points and
 * rating.
 */
export function ModulePlayer(props: ModulePlayerProps) {
  const { opening, selected, navigation, route } = props;
  const { module, activities } = opening;
  const { moduleId } = module;
  const { isHostedModule = false } = route.params!;
  const isFromOfflineModule = selected.fromOffline === true;
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const list = useRef<ActivityListHandle>(null);
  const [rating, setRating] = useState(0);

  const player = useModulePlayer(props);
  const askForLink = useShareLink(module);
  const { currentActivityIndex, pane } = player;
  const isListOnShow = pane === PlayerPane.ACTIVITYLIST && currentActivityIndex < 0;
  const end = useModuleEnd({ opening, selected, isListOnShow });
  const nextSteps = useNextSteps({
    opening,
    isListOnShow,
    navigation,
    reload: props.reload,
    handleCertificate: () => list.current?.handleCertificate({ moduleId }),
  });
  const providedModuleRating = module.moduleRating || rating || false;
  const canRate =
    isListOnShow &&
    !providedModuleRating &&
    !isFromOfflineModule &&
    end.isEsignCompleted &&
    (module.isSelfPaced() || isHostedModule) &&
    areMandatoryActivitiesCompleted(opening);

  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN}>
      <View style={styles.screen}>
        <ClearPage isClear={canRate} aria-hidden={player.hasLaunchView} style={styles.list}>
          <ActivityListView
            ref={list}
            navigation={navigation}
            moduleData={module}
            activityCollection={activities}
            moduleImageUrl={module.moduleImageUrl || selected.moduleImageUrl || ''}
            containerWidth={width}
            isLandscape={isLandscape}
            swiperViewIndex={pane}
            currentActivityIndex={currentActivityIndex}
            activityIndexToTrigger={opening.indexToStart}
            canLearnerAccessActivity={(index) => canAccessActivity(module, activities, index)}
            onCheckActivityCompletion={(index) => isActivityCompleted(module, activities, index)}
            onCheckActivityProgress={(index) => isActivityInProgress(module, activities, index)}
            onActivitySelected={({ index }) => player.openActivity(index)}
            onAnimationComplete={({ activity }) => player.openActivity(activities.indexOf(activity))}
            onBackPress={player.leaveWithConfirmation}
            onVersionSelect={props.onVersionSelect}
            onClickSurvey={nextSteps.openSurveyView}
            onShare={askForLink}
            canShowSurveyPopup={nextSteps.canShowSurveyPopup}
            canShowCertificate={nextSteps.canShowCertificate}
            isEsignCompleted={end.isEsignCompleted}
            fromOfflineModule={isFromOfflineModule}
            uniqueLanguageForActivities={module.getUniqueLanguageForActivities()}
            moduleCompletionModalRef={end.pointsSheet}
            isHostedModule={isHostedModule}
            providedModuleRating={providedModuleRating}
          />
        </ClearPage>
        {canRate && <RateModule moduleId={moduleId} onRated={setRating} />}
        {player.hasLaunchView && (
          <LaunchPane onGone={player.showList}>
            {(slideAway) => (
              <ModuleLaunchView
                moduleData={module}
                launchVideoUrl={module.getLaunchVideoUrl()}
                stopPlaying={false}
                onLaunch={slideAway}
              />
            )}
          </LaunchPane>
        )}
        <ModuleCompletionPointsView
          forwardedRef={end.pointsSheet}
          moduleCompletionPoints={module.moduleCompletionPoints}
          moduleData={module}
          navigation={navigation}
          canShowSurveyTrigger={nextSteps.canShowSurveyPopup}
          canShowCertificateTrigger={nextSteps.canShowCertificate}
          onShare={askForLink}
          onOpenSurvey={nextSteps.openSurveyView}
          onOpenCertificate={nextSteps.openCertificateView}
          isLandscape={isLandscape}
        />
        {end.eSignDetails && (
          <SignatureStepView
            eSignDetails={end.eSignDetails}
            moduleType="SelfPacedModule"
            moduleId={moduleId}
            cancelOnPress={end.onSigningCancelled}
            onSave={end.onSigned}
          />
        )}
      </View>
    </AppView>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  list: { flex: 1 },
});
