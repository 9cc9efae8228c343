import { AppHelper } from '../../core/AppHelper';
import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { AppEvents } from '../../core/events/AppEvents';
import { isNo } from '../../core/requests/failures';
import { forThisSession } from '../../core/requests/forThisSession';
import { logFailure } from '../../models/logFailure';
import { changeStoredModule } from '../../modules/downloads/offlineProgress';
import { ModuleActivitiesApi } from '../../modules/ModuleActivitiesApi';
import { awaitUsage } from '../analytics/usageUnderWay';
import type { OpenModule, SelectedModule } from '../module/openingOf';
import { rememberOwnProgress } from '../module/ownProgress';
import { wasReset } from '../moduleResets';
import { moduleEndSteps } from './moduleEndSteps';
import { afterSignatureCheck, arePointsMissing, type StoredEnd } from './moduleEnds';

interface FinishedModule {
  opening: OpenModule;
  selected: SelectedModule;
  end: StoredEnd;
  /** False once the list is covered or left, or the module was loaded again or reset: then nothing may be shown. */
  isCurrent: () => boolean;
  openPoints: () => void;
}

const POINTS_DELAY = 500;

export const sumOf = (points: Record<string, number>) =>
  Object.values(points).reduce((sum, value) => sum + (Number(value) || 0), 0);

/** A partner's course shows its end even without points. */
export const wereShown = (points: Record<string, number> | undefined, isHostedModule: boolean) =>
  points !== undefined && (isHostedModule || sumOf(points) > 0);

export function notifyCompleted({ module, isHostedModule }: OpenModule) {
  // The id of a partner's module may also belong to another module. Only some activities of a live or
  // classroom module are listed here, and they don't complete it.
  if (isHostedModule || module.isLiveModule() || module.isClassRoomModule()) return;
  AppEvents.fire('moduleCompleted', module.moduleId);
}

/** Returns the record if the learner has yet to sign it. */
async function loadSignature({ module, activities }: OpenModule) {
  // On a slow line, the learner may be back before the last usage has reached the server, which could then ask for no
  // signature, or refuse it.
  const listed = [...activities, ...module.getActivitiesVariantsInfo().flat()];
  await forThisSession(awaitUsage(...listed.map(({ activityId }) => activityId)));
  const step = await moduleEndSteps.signature?.();
  const record = await step?.isEsignRequired(module.moduleId);
  return record && isEmptyDate(record.signedOn) ? record : undefined;
}

/** The next replies and the copy on the device may be older than the completion, and would show the points again. */
function countAsCompleted({ module, isHostedModule }: OpenModule, selected: SelectedModule, points: object) {
  const completed = { isComplete: true, moduleCompletionPoints: points };
  Object.assign(module, completed);
  rememberOwnProgress({ ...selected, isHostedModule }, (loaded) => {
    Object.assign(loaded.module, completed);
  });
  if (isHostedModule || !AppHelper.getAppUser()?.allowOffline()) return;
  changeStoredModule(module.moduleId, (stored) => ({ ...stored, isComplete: true })).catch((failure) =>
    logFailure('ModuleCompletion', failure),
  );
}

/** Returns null if there is nothing to show. */
async function loadPoints({ module, isHostedModule }: OpenModule) {
  try {
    const points = await ModuleActivitiesApi.getPointsEarnedForModule(module.moduleId);
    return isHostedModule || sumOf(points) > 0 ? points : null;
  } catch (failure) {
    if (!isNo(failure)) throw failure;
    logFailure('ModuleCompletion', failure);
    return null;
  }
}

async function showPoints({ opening, selected, end, isCurrent, openPoints }: FinishedModule) {
  if (selected.fromOffline) return;
  const { module, isHostedModule } = opening;
  const canHavePoints = module.isSelfPaced() || isHostedModule;
  const points = canHavePoints ? await loadPoints(opening) : null;
  if (points) await new Promise((resolve) => setTimeout(resolve, POINTS_DELAY));
  if (!isCurrent()) return;
  if (points) {
    countAsCompleted(opening, selected, points);
    end.set({ step: 'done', points });
    openPoints();
    return;
  }
  // Until the server counts the module as completed, its points may still come.
  if (!module.isComplete && canHavePoints) return;
  end.set({ step: end.get()?.points ? 'nothing' : 'done', points: {} });
}

/** Shows what there is to sign. If there is nothing, the module counts as completed. */
async function checkSignature({ opening, end, isCurrent }: FinishedModule) {
  const before = end.get()?.step;
  const record = await loadSignature(opening);
  const now = end.get();
  if (record) {
    if (isCurrent()) end.set({ ...now, step: 'signing', record });
    return;
  }
  // If a coaching has reset the module in the meantime, reporting it would complete the coaching.
  if (!now || now.step !== before || wasReset(opening)) return;
  const next = afterSignatureCheck(now, wereShown(now.points, opening.isHostedModule));
  end.set(next);
  if (next !== now && !now.points) notifyCompleted(opening);
}

/**
 * Shows what the learner has yet to see of a module's end. If they leave in the meantime, it still reports the module as
 * completed.
 */
export async function finishModule(finished: FinishedModule) {
  const { end, isCurrent } = finished;
  if (end.get()?.step !== 'signed') await checkSignature(finished);
  if (arePointsMissing(end.get()) && isCurrent()) await showPoints(finished);
}
