import { DraggableView } from './DraggableView';
import { FloatingQuorbiaButton } from './FloatingQuorbiaButton';
import type { LiveSessionState } from './liveSessionState';
import { QuorbiaMessageWindow } from './QuorbiaMessageWindow';

interface LiveSessionControlsProps {
  state: LiveSessionState;
  toggleCaptions: () => void;
  maximise: () => void;
  toggleMicrophone: () => void;
}

/** Captions and buttons that float over the app during a live session. */
export function LiveSessionControls({ state, ...actions }: LiveSessionControlsProps) {
  const showsCaptions = !state.isMaximised && state.isWebCaptionsOn && state.isCaptionsOn;
  return (
    <>
      {showsCaptions && <QuorbiaMessageWindow translatedMessages={state.translatedMessages} />}
      <DraggableView>
        <FloatingQuorbiaButton
          isCaptionsOn={state.isCaptionsOn}
          shouldDisplayCaptionsIcon={state.isWebCaptionsOn}
          showMicIcon={state.showMicIcon}
          isMicMuted={state.isMicMuted}
          shouldQuorbiaAnimate={state.isPulsing}
          captionsIconOnPress={actions.toggleCaptions}
          quorbiaIconOnPress={actions.maximise}
          micOnPress={actions.toggleMicrophone}
        />
      </DraggableView>
    </>
  );
}
