/** The live session that goes on over the app, full screen or as a floating button. */
export interface LiveSessionState {
  /** The session's page address; without one there is no session. */
  joinUrl: string | null;
  isMaximised: boolean;
  userUdfFields: any;
  navigation: any;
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

/** Captions come on by themselves when the page starts to translate, and stay as chosen otherwise. */
export function withTranslation(state: LiveSessionState, isTranslating: unknown): Partial<LiveSessionState> {
  const isWebCaptionsOn = Boolean(isTranslating);
  return {
    isWebCaptionsOn,
    isCaptionsOn: (!state.isWebCaptionsOn && isWebCaptionsOn) || state.isCaptionsOn,
  };
}

/** What a message of the session's page changes; the trainer's requests are asked of the learner first. */
export function afterPageMessage(
  state: LiveSessionState,
  { type, message = {} }: { type: string; message?: any },
): Partial<LiveSessionState> {
  switch (type) {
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
