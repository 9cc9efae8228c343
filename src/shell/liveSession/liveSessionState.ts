import { readRecord } from '../../core/lib/readValues';
import { observable } from '../../ui/observable';

/** A message from the session's web page. Its content can be anything and has to be checked. */
interface PageMessage {
  type: string;
  message?: unknown;
}

declare module '../../core/events/events' {
  interface Events {
    'liveClass:joinQuorbiaSession': [session: { providerSessionId: number | string; userUdfFields?: any }];
    'liveClass:hideQuorbiaIcon': [];
    'liveClass:minimizeQuorbia': [page: Partial<PageMessage>];
    'liveClass:maximizeQuorbia': [];
    /** A link or a notification opens a screen, which a session in full size would hide: it is minimised. */
    'liveClass:makeRoom': [];
    'liveClass:onmessage': [page: PageMessage];
    'liveClass:setSpeechTranslation': [page: Partial<PageMessage>];
    'liveClass:shouldQuorbiaAnimate': [isPulsing: boolean];
    'liveClass:setQuorbiaMicStatus': [];
    /** This event and the next three are passed on to the session's page. */
    'liveClass:onAvEnabled': [];
    'liveClass:onmicclick': [isMicrophoneOn: boolean];
    'liveClass:sendMaximizeQuorbiaMessage': [];
    'liveClass:sendMinimizeQuorbiaMessage': [];
  }
}

/** The live session that runs over the app, in full size or as a floating button. */
export interface LiveSessionState {
  /** The address of the session's page; null when there is no session. */
  joinUrl: string | null;
  isMaximised: boolean;
  userUdfFields: any;
  showMicIcon: boolean;
  isMicMuted: boolean;
  isPulsing: boolean;
  translatedMessages: any[];
  isWebCaptionsOn: boolean;
  isCaptionsOn: boolean;
}

export const noLiveSession: LiveSessionState = {
  joinUrl: null,
  isMaximised: false,
  userUdfFields: undefined,
  showMicIcon: false,
  isMicMuted: true,
  isPulsing: false,
  translatedMessages: [],
  isWebCaptionsOn: false,
  isCaptionsOn: true,
};

/** The live event that the user has joined, even while its session is minimised. */
export const currentEvent: { id?: number | string } = {};

/** Whether a live event is running, in full size or minimised. `isEventOverScreens` ignores minimised ones. */
export const isEventRunning = observable(false);

/** Turns captions on when the page starts to translate; otherwise they stay as the learner has set them. */
export function withTranslation(state: LiveSessionState, isTranslating: unknown): Partial<LiveSessionState> {
  const isWebCaptionsOn = Boolean(isTranslating);
  return {
    isWebCaptionsOn,
    isCaptionsOn: (!state.isWebCaptionsOn && isWebCaptionsOn) || state.isCaptionsOn,
  };
}

/** What a message from the session's page changes, apart from what the trainer asks of the learner. */
export function afterPageMessage(state: LiveSessionState, page: PageMessage): Partial<LiveSessionState> {
  const message = readRecord(page.message);
  switch (page.type) {
    case 'quorbia_joinsession':
      return { showMicIcon: message.avEnabled, isMicMuted: message.micStatus };
    case 'mic_status':
      return { isMicMuted: message.micStatus };
    case 'quorbia_notify':
      return { isPulsing: true };
    case 'quorbia_common_data':
      return withTranslation(state, message.isTranslationEnabled);
    default:
      return {};
  }
}
