import { useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useInView } from '../../ui/useInView';
import { areMandatoryActivitiesCompleted } from '../module/activityStates';
import type { OpenModule, SelectedModule } from '../module/openingOf';
import { wasReset } from '../moduleResets';
import { finishModule, notifyCompleted, sumOf, wereShown } from './finishModule';
import { afterProgress, isOwed, moduleEndAt } from './moduleEnds';

interface ModuleEndOptions {
  opening: OpenModule;
  selected: SelectedModule;
  isListOnShow: boolean;
}

/**
 * What follows once a learner has done a module's mandatory activities. It begins each time that the list comes to the
 * front, and continues where it was.
 */
export function useModuleEnd({ opening, selected, isListOnShow }: ModuleEndOptions) {
  const { module, isHostedModule, isLaunched } = opening;
  const { dbPointer, userId } = AppHelper.getAppUser();
  const stored = moduleEndAt([dbPointer, userId, isHostedModule, isLaunched, module.moduleId].join());
  const pointsSheet = useRef<ModalBoxHandle>(null);
  const lastRun = useRef({ isCurrent: () => false as boolean, hasEnded: Promise.resolve() });
  const [restarts, restart] = useReducer((count: number) => count + 1, 0);

  // After a reset, the module's old progress must not end it again.
  const isReset = wasReset(opening);
  const isDone = !isReset && areMandatoryActivitiesCompleted(opening);
  // Partners' courses are never reset. But without a connection, they are loaded from a copy without their completion.
  const wasEndShown = isHostedModule && stored.get()?.points !== undefined;
  const isComplete = !isReset && (module.isComplete === true || wasEndShown);
  const end = afterProgress(stored.use(), { isDone, isComplete });
  useEffect(
    () => stored.set(afterProgress(stored.get(), { isDone, isComplete })),
    [stored, isDone, isComplete],
  );
  useEffect(
    () => () => {
      if (!isOwed(stored.get())) stored.set(undefined);
    },
    [stored],
  );
  // Later replies may come without the points that were shown.
  if (end.points && sumOf(module.moduleCompletionPoints) === 0) module.moduleCompletionPoints = end.points;

  const start = useEffectEvent((isOnShow: () => boolean) => {
    const isCurrent = () => isOnShow() && !wasReset(opening);
    const openPoints = () => pointsSheet.current?.open();
    const run = finishModule({ opening, selected, end: stored, isCurrent, openPoints });
    const hasEnded = run.catch((failure) => logFailure('ModuleCompletion', failure));
    lastRun.current = { isCurrent, hasEnded };
  });
  // Another module or a notification may be open over the list.
  const isDue = useInView() && isListOnShow && isDone && end.step !== 'nothing';
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for each reply, too
  useEffect(() => {
    if (!isDue) return;
    let isOnShow = true;
    start(() => isOnShow);
    return () => {
      isOnShow = false;
    };
  }, [isDue, opening, restarts]);

  // The server may have been asked before it had the progress that has just arrived. But let the run under way finish:
  // otherwise, nothing would be shown while progress keeps arriving.
  useRefreshEvents(['refreshCompletedModules'], async () => {
    const { isCurrent, hasEnded } = lastRun.current;
    if (!isCurrent()) return;
    await hasEnded;
    if (isCurrent() && isOwed(stored.get())) restart();
  });

  const isToSign = end.step === 'signing' || end.step === 'unsigned';
  const isUnknown = end.step === 'learning' || end.step === 'signature';
  return {
    isEsignCompleted: isUnknown ? isComplete : !isToSign,
    eSignDetails: end.step === 'signing' ? end.record : undefined,
    pointsSheet,
    onSigned: () => {
      if (wasReset(opening)) return;
      const points = stored.get()?.points;
      // If a module had no points so far, they may come with the signature.
      stored.set(wereShown(points, isHostedModule) ? { step: 'nothing', points } : { step: 'signed' });
      if (!points) notifyCompleted(opening);
      restart();
    },
    /** The sheet also closes after a signature. */
    onSigningCancelled: () => {
      const now = stored.get();
      if (now?.step === 'signing') stored.set({ ...now, step: 'unsigned' });
    },
  };
}
