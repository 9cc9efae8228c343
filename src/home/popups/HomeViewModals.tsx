import { useDrawerStatus } from '@react-navigation/drawer';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { isClassLeft } from '../../live/isClassLeft';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { logFailure } from '../../models/logFailure';
import { appState } from '../../platform/appState';
import { loadable } from '../../shell/loadable';
import type { ScreenProps } from '../../shell/registry';
import { proceedLogout } from '../../shell/session/proceedLogout';
import { BoxesStay } from '../../ui/dialogs/BoxesStay';
import { afterInteractions } from '../../ui/interactions';
import { fetchCoachingList, isCoachingOffered } from './fetchCoachingList';
import { homePopups, type PopupHost } from './homePopups';
import type { NotificationNotice } from './launchNotification';
import { getPopupOrder, type PopupKind } from './popupKinds';
import { createPopupQueue, type PopupHandle, type PopupQueue } from './popupQueue';

const isDue = (found: unknown) => (Array.isArray(found) ? found.length > 0 : Boolean(found));

/**
 * The kinds whose check has failed or is out of date. They are checked again when the home screen comes to the
 * front.
 */
const unanswered = new Set<PopupKind>();

async function checkPopup(kind: PopupKind, queue: PopupQueue) {
  unanswered.delete(kind);
  try {
    const found = await homePopups[kind]?.find();
    if (isDue(found)) queue.add(kind, found);
  } catch (failure) {
    unanswered.add(kind);
    logFailure('HomeViewModals', failure);
  }
}

interface HomePopupViewProps {
  kind: PopupKind;
  data: any;
  queue: PopupQueue;
  host: Pick<PopupHost, 'navigation' | 'proceedLogout'>;
}

function HomePopupView({ kind, data, queue, host }: HomePopupViewProps) {
  const attach = useCallback((handle: PopupHandle | null) => queue.attach(kind, handle), [kind, queue]);
  const popup = homePopups[kind];
  if (!popup) return null;
  const Popup = loadable<any>(popup.load, { isQuiet: true });
  const props = popup.getProps(data, {
    ...host,
    finish: () => queue.remove(kind),
    advance: () => queue.advance(kind),
    findAgain: () => void checkPopup(kind, queue),
  });
  return (
    <BoxesStay value>
      <Popup forwardedRef={attach} navigation={host.navigation} {...props} />
    </BoxesStay>
  );
}

/** While a live class is running, less urgent pop-ups wait. */
function useLiveMarker(queue: PopupQueue) {
  useAppEvent('liveClass:liveClassAvailable', (isAvailable) => {
    if (!isAvailable) return;
    queue.add('LIVE');
    // iOS opens no modal while another one is closing, so the offer to join the class waits for that.
    if (PlatformHelper.isiOS()) afterInteractions(() => AppEvents.fire('liveClass:liveModuleStatusIOS'));
  });
  useAppEvent('liveClass:ended', (ended) => {
    if (!isClassLeft(ended)) queue.remove('LIVE');
  });
}

/** A tapped notification may have led to a survey that the pop-up still waits to ask for. */
function useAnsweredSurveys(queue: PopupQueue) {
  useAppEvent('standaloneSurvey:refresh', () => {
    if (!queue.dataOf('MANDATORY_SURVEY')) return;
    queue.remove('MANDATORY_SURVEY');
    unanswered.add('MANDATORY_SURVEY');
  });
}

/**
 * Repeats the `unanswered` checks when the home screen comes to the front: a failed request must not let
 * anybody past the consent.
 */
function useFailedChecks(queue: PopupQueue, isFree: boolean) {
  useEffect(() => {
    if (!isFree) return;
    const checkAgain = () => {
      for (const kind of [...unanswered]) void checkPopup(kind, queue);
    };
    checkAgain();
    return appState.subscribe((state) => state === 'active' && checkAgain());
  }, [queue, isFree]);
}

/** Shows the pop-ups that are due on the home screen, one at a time. */
export function HomeViewModals({ navigation }: ScreenProps) {
  const [queue] = useState(() => createPopupQueue({ order: getPopupOrder() }));
  const dispatch = useDispatch();
  const isDrawerClosed = useDrawerStatus() === 'closed';
  const isFree = useIsFocused() && isDrawerClosed;
  const drawn = queue.drawn.use();

  useEffect(() => {
    // After a lost connection, the event for the end of the class may be missing: look at the sessions
    // themselves.
    if (isFree && LiveClassHelper.getAllActiveSessions().length === 0) queue.remove('LIVE');
    queue.setFree(isFree);
  }, [queue, isFree]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each sign-in
  useEffect(() => {
    for (const kind of Object.keys(homePopups) as PopupKind[]) void checkPopup(kind, queue);
    if (isCoachingOffered()) void fetchCoachingList(navigation);
    return () => queue.setFree(false);
  }, []);

  const setNotificationModal = (notice: NotificationNotice) =>
    queue.add('PUSH_NOTIFICATION', [...(queue.dataOf('PUSH_NOTIFICATION') ?? []), notice]);
  useAppEvent('notification:invalid', () =>
    // The notification centre closes at the same event: only then is it known which screen is in front.
    queueMicrotask(() => {
      if (navigation.isFocused()) setNotificationModal({ isInvalid: true });
      else showSnackbar({ text: CurrentLanguage.Language.mySkills.notificationInvalid });
    }),
  );
  useAppEvent('notification:pushNotificationModalOverlay', queue.stepAside);
  useAppEvent('homeviewmodals:stepAside', queue.stepAside);
  // A tapped notification opens its screen only when no pop-up is open.
  useAppEvent('screen:makeRoom', queue.stepAside);
  useLiveMarker(queue);
  useAnsweredSurveys(queue);
  useFailedChecks(queue, isFree);

  const host = { navigation, proceedLogout: () => proceedLogout(navigation, dispatch) };
  return (Object.keys(drawn) as PopupKind[]).map((kind) => (
    <HomePopupView key={kind} kind={kind} data={drawn[kind]} queue={queue} host={host} />
  ));
}
