import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { showAlert } from '../../core/notices';
import { isToldByAlert } from '../../core/requests/failures';
import { session } from '../../core/session/session';
import { showFailure } from '../../core/showFailure';
import { isEventOverScreens } from '../../ui/isEventOverScreens';
import { startRestartConfirmation } from '../../ui/useLeaveConfirmation';
import { loadable } from '../loadable';
import { navigationRef } from '../navigation/navigationRef';
import { registry } from '../registry';
import { useCodeOnDemand } from '../useCodeOnDemand';
import {
  afterPageMessage,
  currentEvent,
  isEventRunning,
  type LiveSessionState,
  noLiveSession,
  withTranslation,
} from './liveSessionState';
import { getJoinUrlRequest } from './requests';

// Loaded with the first live session, because most people never join one.
const loadControls = async () => (await import('./LiveSessionControls')).LiveSessionControls;

/** Keeps a live session running while the learner uses the rest of the app. */
export function LiveSessionOverlay() {
  const [state, setState] = useState<LiveSessionState>(noLiveSession);
  const change = (
    fields: Partial<LiveSessionState> | ((before: LiveSessionState) => Partial<LiveSessionState>),
  ) => setState((before) => ({ ...before, ...(typeof fields === 'function' ? fields(before) : fields) }));

  /** Grows whenever a session is joined or ended, so that replies to earlier requests are dropped. */
  const turn = useRef(0);

  const maximise = () => {
    change({ isMaximised: true, isPulsing: false });
    AppEvents.fire('liveClass:sendMaximizeQuorbiaMessage');
  };
  const toggleMicrophone = () => AppEvents.fire('liveClass:onmicclick', !state.isMicMuted);

  const askForMicrophone = (message: unknown) => {
    const { common, liveClass } = CurrentLanguage.Language;
    showAlert({
      message: liveClass.alert.enableMicAlertMsg,
      buttons: [
        {
          text: common.noText,
          onPress: () =>
            change({
              showMicIcon: false,
              isMicMuted: true,
              isWebCaptionsOn: Boolean(readRecord(message).isTranslationEnabled),
              isCaptionsOn: false,
            }),
        },
        {
          text: common.okayText,
          style: 'default',
          onPress: () => {
            change({ isMaximised: true });
            AppEvents.fire('liveClass:onAvEnabled');
            AppEvents.fire('liveClass:sendMaximizeQuorbiaMessage');
          },
        },
      ],
    });
  };
  const showMicrophoneOff = () => {
    const { common, liveClass } = CurrentLanguage.Language;
    const silent = { showMicIcon: false, isMicMuted: true, isWebCaptionsOn: false, isCaptionsOn: false };
    showAlert({
      message: liveClass.alert.micDisabledAlert,
      buttons: [{ text: common.okayText, onPress: () => change(silent) }],
    });
  };

  const close = () => {
    turn.current += 1;
    currentEvent.id = undefined;
    // Resets all values, because somebody else may join the next session.
    setState(noLiveSession);
  };

  useAppEvent('liveClass:joinQuorbiaSession', async ({ providerSessionId, userUdfFields }) => {
    // Somebody else may sign in without a logout before, and would speak in this person's name.
    session.getSessionEnd().addEventListener('abort', close);
    turn.current += 1;
    const own = turn.current;
    let failure: unknown;
    const reply = await getJoinUrlRequest(providerSessionId).catch((reason) => {
      failure = reason;
      return null;
    });
    if (own !== turn.current) return;
    const joinUrl = reply?.urlInfo?.presentUrl;
    if (!joinUrl) {
      // The event is over, or hasn't begun. An event that is already running continues.
      if (!isToldByAlert(failure)) showFailure(CurrentLanguage.Language.liveClass.alert.classNotOpened);
      return;
    }
    currentEvent.id = providerSessionId;
    // What the last event's page has said doesn't apply to another event.
    change((before) => ({
      ...(joinUrl !== before.joinUrl && noLiveSession),
      joinUrl,
      userUdfFields,
    }));
    // The session may already be open but minimised.
    maximise();
  });
  useAppEvent('liveClass:onmessage', (page) => {
    if (page.type === 'trainer_turnon_av') askForMicrophone(page.message);
    else if (page.type === 'trainer_turnoff_av') showMicrophoneOff();
    else change((before) => afterPageMessage(before, page));
  });
  useAppEvent('liveClass:hideQuorbiaIcon', close);
  useAppEvent('liveClass:minimizeQuorbia', ({ message }) => {
    const { isTranslationEnabled } = readRecord(message);
    change((before) => ({ isMaximised: false, ...withTranslation(before, isTranslationEnabled) }));
    AppEvents.fire('liveClass:sendMinimizeQuorbiaMessage');
  });
  useAppEvent('liveClass:makeRoom', () => {
    if (!state.isMaximised) return;
    change({ isMaximised: false });
    AppEvents.fire('liveClass:sendMinimizeQuorbiaMessage');
  });
  useAppEvent('liveClass:maximizeQuorbia', () => {
    const { common, liveClass, terms } = CurrentLanguage.Language;
    showAlert({
      title: fillTerms(terms.liveModule),
      message: fillTerms(liveClass.alert.classRoomModuleSessionBacktoQuorbia),
      buttons: [{ text: common.okayText, onPress: maximise }],
    });
  });
  useAppEvent('liveClass:setSpeechTranslation', (page) =>
    change({ translatedMessages: readRecords(readRecord(page.message).conversation) }),
  );
  useAppEvent('liveClass:shouldQuorbiaAnimate', (isPulsing) => change({ isPulsing }));
  useAppEvent('liveClass:setQuorbiaMicStatus', toggleMicrophone);

  const isRunning = Boolean(state.joinUrl);
  useEffect(() => {
    if (!isRunning) return;
    isEventRunning.set(true);
    // At home, a browser's Back leaves the app and would end the session: the browser asks first.
    const stopWarning = startRestartConfirmation();
    return () => {
      isEventRunning.set(false);
      stopWarning();
    };
  }, [isRunning]);

  // Without the controls, nobody could return to a minimised event: minimising it tries again.
  const LiveSessionControls = useCodeOnDemand(
    loadControls,
    isRunning && (state.isMaximised ? 'maximised' : 'minimised'),
  );

  const load = registry.overlays().liveSession;
  const isCovering = isRunning && state.isMaximised && Boolean(load);
  useEffect(() => {
    if (!isCovering) return;
    isEventOverScreens.set(true);
    return () => isEventOverScreens.set(false);
  }, [isCovering]);

  if (!state.joinUrl || !load) return null;
  const SessionView = loadable<any>(load);
  return (
    <>
      {LiveSessionControls && (
        <LiveSessionControls
          state={state}
          toggleCaptions={() => change((before) => ({ isCaptionsOn: !before.isCaptionsOn }))}
          maximise={maximise}
          toggleMicrophone={toggleMicrophone}
        />
      )}
      <View style={[styles.session, !state.isMaximised && styles.hidden]}>
        <SessionView
          key={state.joinUrl}
          isMaximised={state.isMaximised}
          quorbiaToken={state.joinUrl}
          isFromILT
          userUdfFields={state.userUdfFields}
          // Not the navigation of the joining screen: a link may have closed that screen since.
          navigation={navigationRef}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  session: { position: 'absolute', inset: 0, zIndex: 999 },
  hidden: { display: 'none' },
});
