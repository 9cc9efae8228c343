import { useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { thisMoment } from '../../core/dates/measuredTime';
import { AppEvents } from '../../core/events/AppEvents';
import type { Navigation } from '../../core/Navigation';
import { isNo } from '../../core/requests/failures';
import { forThisSession } from '../../core/requests/forThisSession';
import { logFailure } from '../../models/logFailure';
import { changeStoredModule } from '../../modules/downloads/offlineProgress';
import { ModuleActivitiesApi } from '../../modules/ModuleActivitiesApi';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useInView } from '../../ui/useInView';
import { awaitUsage } from '../analytics/usageUnderWay';
import { areMandatoryActivitiesCompleted } from '../module/activityStates';
import type { OpenModule, SelectedModule } from '../module/openingOf';
import { rememberOwnProgress } from '../module/ownProgress';
import { useBeforeReset } from '../module/useBeforeReset';
import { mayPrecedeReset } from '../moduleResets';
import { canShowCertificate, canShowSurveyPopup } from './completionRules';
import { moduleEndSteps, type SignatureRecord } from './moduleEndSteps';
import { openSurvey } from './openSurvey';

interface ModuleEndOptions {
  opening: OpenModule;
  selected: SelectedModule;
  isListOnShow: boolean;
  isHostedModule: boolean;
  isFromOfflineModule: boolean;
  navigation: Navigation;
  reload: () => void;
  /** Produces and shows the certificate. */
  handleCertificate: () => void;
}

const POINTS_DELAY = 500;

/**
 * Completed modules whose signature and points haven't been shown yet. If learners leave before that, both follow when
 * they open the module again.
 */
const missedEnds = new Set<string>();

const sumOf = (points: Record<string, number>) =>
  Object.values(points).reduce((sum, value) => sum + (Number(value) || 0), 0);

/**
 * What follows once a learner has done a module's mandatory activities: the signature first, then the points
 * with the survey and the certificate.
 */
export function useModuleEnd({
  opening,
  selected,
  isListOnShow,
  isHostedModule,
  isFromOfflineModule,
  navigation,
  reload,
  handleCertificate,
}: ModuleEndOptions) {
  const { module } = opening;
  const { dbPointer, userId } = AppHelper.getAppUser();
  const place = [dbPointer, userId, isHostedModule, module.moduleId].join();
  const [hasEnded] = useState(() => module.isComplete === true && !missedEnds.has(place));
  const wasComplete = useRef(hasEnded);
  const [isEsignCompleted, setIsEsignCompleted] = useState(module.isComplete === true);
  const [eSignDetails, setESignDetails] = useState<SignatureRecord | null>(null);
  const [isTakenNow, setIsTakenNow] = useState(false);
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const pointsSheet = useRef<ModalBoxHandle>(null);
  const shownPoints = useRef<Record<string, number> | null>(null);
  /** After a gap in the connection, the server may not know yet that the module is completed. */
  const arePointsMissing = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Another module or a notification may be open over the list.
  const isInFront = useInView() && isListOnShow;
  /** Whether the list has stayed in front, and the module hasn't been loaded again. */
  const isListCurrent = useRef<() => boolean>(() => false);

  const noteMissed = () => {
    // After the points, the learner may only have opened an activity again.
    if (!shownPoints.current) missedEnds.add(place);
  };
  /** Without a connection, the module opens from its copy, which may be older than its completion. */
  const completeCopy = () => {
    if (isHostedModule || !AppHelper.getAppUser()?.allowOffline()) return;
    changeStoredModule(module.moduleId, (stored) => ({ ...stored, isComplete: true })).catch((failure) =>
      logFailure('ModuleCompletion', failure),
    );
  };
  /** Until the server counts the module as completed, its points may still come. */
  const endWithoutPoints = () => {
    if (module.isComplete) missedEnds.delete(place);
  };
  const showPoints = async (isCurrent: () => boolean) => {
    const hasPoints = module.isSelfPaced() || isHostedModule;
    if (hasPoints) noteMissed();
    else missedEnds.delete(place);
    if (!hasPoints || isFromOfflineModule || shownPoints.current) return;
    const points = await ModuleActivitiesApi.getPointsEarnedForModule(module.moduleId);
    // This runs again when the learner returns to the list, and for a module that was reloaded.
    if (!isCurrent()) return;
    module.moduleCompletionPoints = points;
    redraw();
    arePointsMissing.current = sumOf(points) === 0;
    if (arePointsMissing.current) endWithoutPoints();
    if (shownPoints.current || (!isHostedModule && arePointsMissing.current)) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      shownPoints.current = points;
      missedEnds.delete(place);
      pointsSheet.current?.open();
      // Otherwise, the points would be shown again the next time that the module opens.
      completeCopy();
      rememberOwnProgress({ ...selected, isHostedModule }, (loaded) => {
        loaded.module.isComplete = true;
      });
    }, POINTS_DELAY);
  };

  const notifyCompleted = () => {
    // The id of a partner's module may also belong to another module. Only some activities of a live or
    // classroom module are listed here, and they don't complete it.
    if (isHostedModule || module.isLiveModule() || module.isClassRoomModule()) return;
    AppEvents.fire('moduleCompleted', module.moduleId);
  };

  const finish = async (isCurrent: () => boolean, isReported = false) => {
    const begun = thisMoment();
    noteMissed();
    // On a slow line, the learner may be back before the last usage has reached the server, which could then ask for no
    // signature, or refuse it.
    const listed = [...opening.activities, ...module.getActivitiesVariantsInfo().flat()];
    await forThisSession(awaitUsage(...listed.map(({ activityId }) => activityId)));
    const step = await moduleEndSteps.signature?.();
    const record = (await step?.isEsignRequired(module.moduleId)) ?? false;
    const isToSign = record && isEmptyDate(record.signedOn);
    // If a coaching has reset the module in the meantime, this would complete the coaching.
    if (!isToSign && !isReported && !mayPrecedeReset(module.moduleId, begun, 0)) notifyCompleted();
    if (!isCurrent()) return;
    if (isToSign) {
      // Whoever doesn't sign now isn't asked again at the next opening.
      missedEnds.delete(place);
      setIsEsignCompleted(false);
      setESignDetails(record);
      return;
    }
    setIsEsignCompleted(true);
    await showPoints(isCurrent);
  };

  const lastRun = useRef(Promise.resolve());
  const run = (step: typeof showPoints, isCurrent: () => boolean) => {
    lastRun.current = step(isCurrent).catch((failure) => {
      logFailure('ModuleCompletion', failure);
      if (isNo(failure)) endWithoutPoints();
      // Otherwise, this runs again anyway, unless the module has been reset in the meantime.
      if (isCurrent()) arePointsMissing.current = true;
    });
  };

  const beforeReset = useBeforeReset(module, isHostedModule);
  const finishOnce = useEffectEvent((isCurrent: () => boolean) => {
    arePointsMissing.current = false;
    // After a reset, the module's old progress must not end it again.
    if (beforeReset.current === module) return;
    if (beforeReset.current) {
      beforeReset.current = null;
      wasComplete.current = false;
      shownPoints.current = null;
      setESignDetails(null);
      setIsEsignCompleted(false);
      setIsTakenNow(false);
    }
    // The module may have been loaded again, from a reply that is older than the points on show.
    if (shownPoints.current && sumOf(module.moduleCompletionPoints) === 0) {
      module.moduleCompletionPoints = shownPoints.current;
      redraw();
    }
    if (!wasComplete.current && areMandatoryActivitiesCompleted(opening)) run(finish, isCurrent);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for each reply and each return to the list
  useEffect(() => {
    if (!isInFront) return;
    let isCurrent = true;
    isListCurrent.current = () => isCurrent;
    finishOnce(isListCurrent.current);
    return () => {
      isCurrent = false;
      clearTimeout(timer.current);
    };
  }, [isInFront, opening]);
  const askAgain = useEffectEvent(() => {
    const isCurrent = isListCurrent.current;
    // Whatever is missing while another page covers the list is loaded when the learner returns to it.
    if (!arePointsMissing.current || beforeReset.current || !isCurrent()) return;
    arePointsMissing.current = false;
    // While the points are missing, the server may not know either that there is something to sign. But don't report the
    // module as completed again: an open coaching would reload, which can fire this event again.
    run(() => finish(isCurrent, isEsignCompleted), isCurrent);
  });
  // The server may be counting the points without the progress that has just reached it.
  useRefreshEvents(['refreshCompletedModules'], () => lastRun.current.then(askAgain));

  useEffect(() => {
    const canAsk = module.isSelfPaced() && module.getMetaInformation().isSurveyEnabled === true;
    if (!canAsk || !moduleEndSteps.evaluation()) return;
    ModuleActivitiesApi.getAvailableEvaluationDetail(module).then(
      ({ evaluationId, evaluationRunId, evaluationName }) => {
        Object.assign(module, { evaluationId, evaluationRunId, evaluationName });
        redraw();
      },
      // For a module without an evaluation, the request rejects with nothing.
      (failure) => failure && logFailure('ModuleCompletion', failure),
    );
  }, [module]);

  const end = { ...opening, isTakenNow };
  const hasCertificate = isListOnShow && canShowCertificate(end);
  const openCertificateView = () => {
    setIsTakenNow(true);
    handleCertificate();
  };
  const onSurveyComplete = () => {
    setIsTakenNow(true);
    if (canShowCertificate({ ...end, isTakenNow: true })) handleCertificate();
  };

  return {
    canShowSurveyPopup: isListOnShow && canShowSurveyPopup(end),
    canShowCertificate: hasCertificate,
    isEsignCompleted,
    eSignDetails,
    pointsSheet,
    openCertificateView,
    openSurveyView: () =>
      void openSurvey({ navigation, module, hasCertificate, onCompleted: onSurveyComplete, reload }),
    onSigned: () => {
      notifyCompleted();
      setESignDetails(null);
      setIsEsignCompleted(true);
      run(showPoints, isListCurrent.current);
    },
    onSigningCancelled: () => setESignDetails(null),
  };
}
