import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { readNumber, readRecord } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { HTTP_STATUS_CODES } from '../../core/requests/statusCodes';
import type { LiveSession } from '../../live/LiveClassHelper';
import { isClassOfSession } from '../../live/runningClasses';
import { type AccessError, LearnerModule } from '../../models/module/LearnerModule';
import { appState } from '../../platform/appState';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { useInView } from '../../ui/useInView';
import { useNow } from '../../ui/useNow';
import { withOwnEnrolment } from '../ownEnrolments';
import { getSharedModule, type SharedModuleReply } from './requests';

const { NOT_ACCESSIBLE } = LearnerModule.accessabilityErrorCodes;
const { COMPLETED, NOT_ENROLLED, ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL } =
  LearnerModule.EnrollmentStatus;
const UNDER_WAY: readonly number[] = [ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL];
const MINUTE = 60_000;

/**
 * Whether this class should be running by now. No notification comes when an outside provider's class begins,
 * nor for any class in which the learner enrolled only shortly before.
 */
const isAwaited = (module: LearnerModule | undefined) =>
  module?.isLiveModule() && module.isDraft() && module.isSessionWithInScheduledDuration();

export interface ModuleDetails {
  module: LearnerModule;
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus: number;
  enrolledBatchId: number;
}

function readModuleDetails(reply: SharedModuleReply): ModuleDetails | null {
  const { moduleData } = reply;
  if (!moduleData) return null;
  const audience = readRecord(moduleData.audienceMeta);
  const enrollmentType = moduleData.audienceMeta ? audience.enrollmentType : moduleData.enrollmentType;
  const module = new LearnerModule({ ...moduleData, enrollmentType });
  module.isEnrolledInSkill = moduleData.isEnrolledInSkill ?? undefined;
  module.isEnrolledAlready ||= reply.isEnrolledAlready === true;
  module.isInWaitlist ||= reply.isInWaitlist === true;
  const isEnrolled = module.isEnrolledAlready || module.isInWaitlist;
  return {
    module,
    enrollStatus: isEnrolled ? COMPLETED : NOT_ENROLLED,
    enrolledBatchId: readNumber(audience.batchId, 0),
  };
}

/**
 * Keeps the shown enrolment if it is newer than the reply: if it is still under way, or succeeded after the
 * request was sent.
 */
function keepEnrolment(loaded: ModuleDetails, shown: ModuleDetails | undefined, statusWhenAsked?: number) {
  if (shown?.module.moduleId !== loaded.module.moduleId || loaded.enrollStatus === COMPLETED) return loaded;
  const { enrollStatus, enrolledBatchId, module } = shown;
  const isNewer =
    UNDER_WAY.includes(enrollStatus) || (enrollStatus === COMPLETED && statusWhenAsked !== COMPLETED);
  if (!isNewer) return loaded;
  loaded.module.isEnrolledAlready = module.isEnrolledAlready;
  return { ...loaded, enrollStatus, enrolledBatchId };
}

type Loaded = ModuleDetails & { refusal?: AccessError };

interface ModuleDetailsOptions {
  moduleId: number | string | undefined;
  isJourneyMode: boolean;
  navigation: Navigation;
}

/** Loads the module that the page shows, and keeps the status of the learner's enrolment. */
export function useModuleDetails({ moduleId, isJourneyMode, navigation }: ModuleDetailsOptions) {
  const [shownId, setShownId] = useState(moduleId);
  const held = useRef<Loaded | undefined>(undefined);
  const isRefusalTold = useRef(true);
  const isKnown = shownId !== undefined && shownId !== -1;
  const load = useLoad<Loaded | null>({
    key: ['moduleDetails', shownId, isJourneyMode],
    load: async () => {
      const statusWhenAsked = held.current?.enrollStatus;
      const reply = await getSharedModule(shownId!, isJourneyMode);
      if (reply.errorCode !== NOT_ACCESSIBLE) {
        const loaded = readModuleDetails(reply);
        return loaded && keepEnrolment(withOwnEnrolment(loaded), held.current, statusWhenAsked);
      }
      // A refused reload leaves the shown module in place. If none is shown yet, the load has failed.
      if (!held.current || held.current.module.moduleId !== Number(shownId)) {
        throw { ...reply, status: HTTP_STATUS_CODES.FORBIDDEN };
      }
      return { ...held.current, refusal: reply as AccessError };
    },
    isEnabled: isKnown,
  });
  const { data, error, refresh, setData } = load;
  useGone(load);
  useEffect(() => {
    if (data) held.current = data;
  }, [data]);

  const refused = error as AccessError | null;
  const refusal = data ? data.refusal : refused?.errorCode === NOT_ACCESSIBLE ? refused : undefined;
  // The message about a refusal leads back from this page, so it waits until the page is in front.
  const isInView = useInView();
  const lastRefusal = useRef<AccessError | undefined>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each refusal is shown once
  useEffect(() => {
    if (!isInView || lastRefusal.current === refusal) return;
    lastRefusal.current = refusal;
    if (refusal && (isRefusalTold.current || !data)) {
      LearnerModule.handleErrorCode({ data: refusal, navigation });
    }
  }, [refusal, isInView]);

  const reload = useCallback(
    (handleAccessError = false) => {
      isRefusalTold.current = handleAccessError;
      return refresh();
    },
    [refresh],
  );
  useAppEvent('refreshModuleDetailsView', (isForced, handleAccessError) => {
    if (isForced) void reload(handleAccessError);
  });
  useOnNotification('MODULE_DETAILS_VIEW', reload);
  const followClass = (sessions: LiveSession[]) => {
    const module = held.current?.module;
    if (module?.isLiveModule() && sessions.some((session) => isClassOfSession(module, session)))
      void reload();
  };
  useAppEvent('liveClass:started', followClass);
  useAppEvent('liveClass:ended', followClass);
  const minute = useNow(() =>
    isInView && appState.current() === 'active' && isAwaited(data?.module)
      ? Math.floor(Date.now() / MINUTE)
      : 0,
  );
  const hasClassBegun = useEffectEvent(async () => {
    const reply = await getSharedModule(shownId!, isJourneyMode, { suppressEvents: true });
    return readModuleDetails(reply)?.module.isDraft() === false;
  });
  // Nobody asked for this check: a failure isn't shown, and the page changes only once the class has begun.
  useEffect(() => {
    if (minute === 0) return;
    let isWanted = true;
    hasClassBegun().then(
      (hasBegun) => isWanted && hasBegun && void reload(),
      () => undefined,
    );
    return () => {
      isWanted = false;
    };
  }, [minute, reload]);

  const change = useCallback(
    (alter: (details: ModuleDetails) => ModuleDetails) => setData((loaded) => loaded && alter(loaded)),
    [setData],
  );
  // A card may have enrolled the learner while the page was open.
  useAppEvent('enrolledInModule', (enrolledId) =>
    change((shown) => {
      if (shown.module.moduleId !== enrolledId || shown.enrollStatus === COMPLETED) return shown;
      shown.module.isEnrolledAlready = true;
      return { ...shown, enrollStatus: COMPLETED };
    }),
  );

  return {
    /** The previous version while another one loads. */
    details: data ?? held.current,
    loadingState: isKnown ? load.loadingState : LoadingState.FETCHED_BUT_EMPTY,
    reload,
    retry: load.retry,
    error,
    change,
    showVersion: setShownId,
  };
}
