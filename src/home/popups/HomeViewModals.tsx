import { useDrawerStatus } from '@react-navigation/drawer';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { isSameSession } from '../../live/running/runningClasses';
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

/** The kinds of which nobody could say whether they are due. */
const unanswered = new Set<PopupKind>();

async function look(kind: PopupKind, queue: PopupQueue) {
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
    findAgain: () => void look(kind, queue),
  });
  return (
    <BoxesStay value>
      <Popup forwardedRef={attach} navigation={host.navigation} {...props} />
    </BoxesStay>
  );
}

/** A class that is on keeps away what can wait, for as long as it lasts. */
function useLiveMarker(queue: PopupQueue) {
  useAppEvent('liveClass:liveClassAvailable', (isAvailable) => {
    if (!isAvailable) return;
    queue.add('LIVE');
    // On iOS no window opens while another one is still closing.
    if (PlatformHelper.isiOS()) afterInteractions(() => AppEvents.fire('liveClass:liveModuleStatusIOS'));
  });
  useAppEvent('liveClass:ended', (ended) => {
    const left = LiveClassHelper.getAllActiveSessions().filter(
      (session) => !ended.some((one) => isSameSession(one, session)),
    );
    if (left.length === 0) queue.remove('LIVE');
  });
}

/** One failed request must not let anybody past a consent: it is asked again when the home comes to the front. */
function useSecondLook(queue: PopupQueue, isFree: boolean) {
  useEffect(() => {
    if (!isFree) return;
    const lookAgain = () => {
      for (const kind of [...unanswered]) void look(kind, queue);
    };
    lookAgain();
    return appState.subscribe((state) => state === 'active' && lookAgain());
  }, [queue, isFree]);
}

/** Everything that can come due on the home screen, one at a time. */
export function HomeViewModals({ navigation }: ScreenProps) {
  const [queue] = useState(() => createPopupQueue({ order: getPopupOrder() }));
  const dispatch = useDispatch();
  const isDrawerClosed = useDrawerStatus() === 'closed';
  const isFree = useIsFocused() && isDrawerClosed;
  const drawn = queue.drawn.use();

  useEffect(() => {
    // A watcher that lost its connection never says that the class has ended.
    if (isFree && LiveClassHelper.getAllActiveSessions().length === 0) queue.remove('LIVE');
    queue.setFree(isFree);
  }, [queue, isFree]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each sign-in
  useEffect(() => {
    for (const kind of Object.keys(homePopups) as PopupKind[]) void look(kind, queue);
    if (isCoachingOffered()) void fetchCoachingList(navigation);
    return () => queue.setFree(false);
  }, []);

  const setNotificationModal = (notice: NotificationNotice) =>
    queue.add('PUSH_NOTIFICATION', [...(queue.dataOf('PUSH_NOTIFICATION') ?? []), notice]);
  useAppEvent('notification:invalid', () => setNotificationModal({ isInvalid: true }));
  useAppEvent('notification:pushNotificationModalOverlay', queue.stepAside);
  // The screen that a notice leads to waits until no box is open.
  useAppEvent('screen:makeRoom', queue.stepAside);
  useLiveMarker(queue);
  useSecondLook(queue, isFree);

  const host = { navigation, proceedLogout: () => proceedLogout(navigation, dispatch) };
  return (Object.keys(drawn) as PopupKind[]).map((kind) => (
    <HomePopupView key={kind} kind={kind} data={drawn[kind]} queue={queue} host={host} />
  ));
}
