import { readRecord } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';

/** What the session's page says. It may be anything, and has to be looked at. */
interface PageMessage {
  type: string;
  message?: unknown;
}

declare module '../../core/events/events' {
  interface Events {
    'liveClass:joinQuorbiaSession': [
      session: { providerSessionId: number | string; navigation?: Navigation; userUdfFields?: any },
    ];
    'liveClass:hideQuorbiaIcon': [];
    'liveClass:minimizeQuorbia': [page: Partial<PageMessage>];
    'liveClass:maximizeQuorbia': [];
    /** A link or a notice opens a screen, which a session in full size would hide. */
    'liveClass:makeRoom': [];
    'liveClass:onmessage': [page: PageMessage];
    'liveClass:setSpeechTranslation': [page: Partial<PageMessage>];
    'liveClass:shouldQuorbiaAnimate': [isPulsing: boolean];
    'liveClass:setQuorbiaMicStatus': [];
    /** These four go on to the page. */
    'liveClass:onAvEnabled': [];
    'liveClass:onmicclick': [isMicrophoneOn: boolean];
    'liveClass:sendMaximizeQuorbiaMessage': [];
    'liveClass:sendMinimizeQuorbiaMessage': [];
  }
}

/** The live session that goes on over the app, full screen or as a floating button. */
export interface LiveSessionState {
  /** The session's page address; without one there is no session. */
  joinUrl: string | null;
  isMaximised: boolean;
  userUdfFields: any;
  navigation: Navigation | undefined;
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
  navigation: undefined,
  showMicIcon: false,
  isMicMuted: true,
  isPulsing: false,
  translatedMessages: [],
  isWebCaptionsOn: false,
  isCaptionsOn: true,
};

/** The live event that somebody is in, also while it is but a floating button. */
export const currentEvent: { id?: number | string } = {};

/** Captions come on by themselves when the page starts to translate, and stay as chosen otherwise. */
export function withTranslation(state: LiveSessionState, isTranslating: unknown): Partial<LiveSessionState> {
  const isWebCaptionsOn = Boolean(isTranslating);
  return {
    isWebCaptionsOn,
    isCaptionsOn: (!state.isWebCaptionsOn && isWebCaptionsOn) || state.isCaptionsOn,
  };
}

/** What a message of the session's page changes; the trainer's requests are asked of the learner first. */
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
