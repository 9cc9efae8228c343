import { useEffect, useRef, useState } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { logFailure } from '../../models/logFailure';
import { mayEnroll } from '../../models/module/enrolment';
import { LearnerModule } from '../../models/module/LearnerModule';
import { costsCoins } from '../../profile/useWalletBalance';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { RouteKey } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import type { ParamsOf } from '../../shell/routes';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { enrolments } from '../enrolmentRequests';
import { leaveModule } from '../headers';
import { showSomethingWentWrong } from './enrolmentFailure';
import type { ModuleDetailsContext, OnEnrolled, OpenedBatch } from './ModuleDetailsViewContext';
import type { ModuleTabsHandle } from './ModulePageTabs';
import { openModule } from './openModule';
import { useEnrolment } from './useEnrolment';
import { useModuleDetails } from './useModuleDetails';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, COMPLETED } = LearnerModule.EnrollmentStatus;

/** The enrolment type of a journey that somebody else chose for the learner. */
const PUSHED_JOURNEY = 1;

interface Purchase {
  batchId?: number;
  onEnrolled?: OnEnrolled;
}

/** The state and the actions of a module's page, which itself only renders them. */
export function useModulePage(props: ScreenProps<'MODULE_DETAILS_VIEW'>) {
  const { navigation, route } = props;
  const params: Partial<ParamsOf<'MODULE_DETAILS_VIEW'>> = route.params ?? {};
  const { isJourneyMode = false, journeyEnrollmentType = 0, isFromNotification = false } = params;
  const givenModule = params.moduleData ?? {};
  const page = useModuleDetails({ moduleId: givenModule.moduleId, isJourneyMode, navigation });
  const { details, reload, change } = page;

  const tabs = useRef<ModuleTabsHandle>(null);
  const costModal = useRef<ModalBoxHandle>(null);
  const purchase = useRef<Purchase | null>(null);
  const [isBusy, setBusy] = useState(false);
  const [openBatch, setOpenBatch] = useState(false);
  const [isRefreshBatchTab, setRefreshBatchTab] = useState(false);
  // Each version has its own languages.
  const [languages, setLanguages] = useState({ moduleId: 0, count: 0 });
  const [initialEnrolledBatchId, setInitialBatch] = useState<number | undefined>(
    givenModule.batchInfo?.batchId || undefined,
  );
  if (details && initialEnrolledBatchId === undefined) setInitialBatch(details.enrolledBatchId);

  const module = details?.module;
  useEffect(() => {
    if (module) setRefreshBatchTab(true);
  }, [module]);

  const open = async (batch?: OpenedBatch) => {
    if (!module) return;
    const onGoBack = () => {
      if (isFromNotification || params.isFromNewSearch) void reload();
    };
    try {
      await openModule({ module, givenModule, navigation, batch, onGoBack });
    } catch (failure) {
      logFailure('ModuleDetailsView', failure);
      if (navigation.isFocused()) showSomethingWentWrong();
    }
  };

  const enrolment = useEnrolment({
    details,
    change,
    reload,
    isPushedJourney: isJourneyMode && journeyEnrollmentType === PUSHED_JOURNEY,
    initialEnrolledBatchId: initialEnrolledBatchId ?? 0,
    leave: () => closeOwnScreen(navigation),
    // Not if the learner has opened another screen in the meantime.
    open: () => navigation.isFocused() && void open(),
    showActivities: () => tabs.current?.show('MODULE_DETAILS_ACTIVITIES'),
    onEnrolledInModule: params.navigationCallBackFn,
    recommendation: givenModule.recommended
      ? { category: givenModule.recommendationCategory ?? null }
      : undefined,
  });
  const { batchToEnroll, setBatchToEnroll, enroll } = enrolment;
  useAppEvent('refreshBatchStatus', (batchId) => {
    setBatchToEnroll(batchId);
    change((held) => ({ ...held, enrolledBatchId: batchId }));
  });

  const isPriced = module !== undefined && costsCoins(module);
  const buyOrEnroll = (batchId?: number, onEnrolled?: OnEnrolled) => {
    if (!isPriced) {
      void enroll(batchId, onEnrolled);
      return;
    }
    purchase.current = { batchId, onEnrolled };
    costModal.current?.open();
  };
  const buyViaWallet = () => {
    const wanted = purchase.current;
    // The dialog takes a moment to close: a second press must not pay again.
    purchase.current = null;
    if (wanted) void enroll(wanted.batchId, wanted.onEnrolled);
  };

  const showBatches = () => tabs.current?.show('MODULE_DETAILS_BATCHES');

  const enrollInBatch = async ({ batchId, batchName }: OpenedBatch, onEnrolled?: OnEnrolled) => {
    if (!module) return;
    // The organisation's own check is for other modules: it may not know any classes.
    const isAllowed = await mayEnroll(module, { batchId, batchName, isCheckAsked: false });
    if (isAllowed) buyOrEnroll(batchId, onEnrolled);
  };

  const pressEnroll = async () => {
    if (!details || isBusy) return;
    const { module: current, enrollStatus } = details;
    setBusy(true);
    // An enrolled learner needs no approval, so the module opens even if the service for approvals fails.
    if (enrollStatus === COMPLETED) await open();
    else if (current.isClassRoomModule()) showBatches();
    else if (enrollStatus === NOT_ENROLLED) {
      const isAllowed = await enrolments.during(current.moduleId, () => mayEnroll(current));
      if (isAllowed) buyOrEnroll();
    }
    setBusy(false);
  };

  /** The tab that is open when the tabs are built. */
  const getInitialRouteName = (): RouteKey => {
    if (!module?.isClassRoomModule()) {
      const isOpen = module?.isSelfPaced() && module.isEnrolledAlready;
      return isOpen ? 'MODULE_DETAILS_ACTIVITIES' : 'MODULE_DETAILS_DESCRIPTION';
    }
    if (batchToEnroll !== 0 && batchToEnroll !== initialEnrolledBatchId) return 'MODULE_DETAILS_BATCHES';
    if (openBatch) return 'MODULE_DETAILS_BATCHES';
    return params.isFromQuorbia ? 'MODULE_DETAILS_ACTIVITIES' : 'MODULE_DETAILS_DESCRIPTION';
  };

  const context: ModuleDetailsContext | undefined = details && {
    moduleData: details.module,
    enrollStatus: enrolment.isSending ? ENROLLING_ON_SERVER : details.enrollStatus,
    enrollToModule: enrollInBatch,
    enrollToNewSkill: (batchId, onEnrolled) => enrollInBatch({ batchId }, onEnrolled),
    enrolledBatchId: details.enrolledBatchId,
    initialEnrolledBatchId: initialEnrolledBatchId ?? 0,
    batchToEnroll,
    isExploreView: true,
    isFromNotification,
    onBatchesLoad: () => setOpenBatch(true),
    openModule: (batch) => void open(batch),
    isRefreshBatchTab,
    setRefreshBatchTab,
    onUpdateLanguagesCountForActivities: (listed) =>
      setLanguages({ moduleId: details.module.moduleId, count: listed.filter(Boolean).length }),
    isJourneyMode,
    journeyEnrollmentType,
  };

  return {
    ...page,
    context,
    givenModule,
    isBusy,
    openBatch,
    languagesCount: languages.moduleId === module?.moduleId ? languages.count : 0,
    tabs,
    costModal,
    isPriced,
    buyViaWallet,
    pressEnroll: () => void pressEnroll(),
    getInitialRouteName,
    leave: () => leaveModule(props),
  };
}
