import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { BottomBar } from '../../ui/BottomBar';
import { AppImage } from '../../ui/pictures/AppImage';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';
import { LiveModuleViewDimensions } from './LiveModuleViewDimensions';

interface FloatingToolbarProps {
  /** There is a microphone button at all. */
  showUnMuteButton: boolean;
  /** The microphone is on. */
  showMuteButton: boolean;
  /** The microphone is being switched on. */
  isAudioStarting: boolean;
  /** The instructor has switched all microphones off. */
  disableMic: boolean;
  showReconnectIcon: boolean;
  onSendRaiseHand: () => void;
  onPublishAudio: () => void;
  onunPublishAudio: () => void;
  onReconnect: () => void;
  onExitClass: () => void;
}

interface RoundButtonProps {
  icon: any;
  label: string;
  testID: string;
  onPress: () => void;
  isBusy?: boolean;
  isEnd?: boolean;
}

function RoundButton({ icon, label, testID, onPress, isBusy, isEnd }: RoundButtonProps) {
  return (
    <Touchable
      onPress={onPress}
      disabled={isBusy}
      accessibilityRole="button"
      accessibilityLabel={label}
      testID={testID}
      style={[styles.button, isEnd && styles.end]}
    >
      {isBusy ? (
        <Spinner color={Theme.PRIMARYCOLOR} />
      ) : (
        <AppImage fontIcon source={icon} size={24} tintColor={isEnd ? Theme.WHITE : Theme.TEXTCOLOR} />
      )}
    </Touchable>
  );
}

/** What a learner can do in a class: raise a hand, speak, reconnect, leave. */
export function FloatingToolbar(props: FloatingToolbarProps) {
  const { showMuteButton, disableMic } = props;
  const { liveClass } = CurrentLanguage.Language;

  const pressMicrophone = () => {
    if (showMuteButton) props.onunPublishAudio();
    else if (disableMic) {
      showSnackbar({
        text: liveClass.alert.allMicsDisabled,
        backgroundColor: CurrentTheme.Theme.HEADERCOLOR,
      });
    } else props.onPublishAudio();
  };

  return (
    <BottomBar isBare style={styles.row} accessibilityRole="toolbar">
      <RoundButton
        icon={ImageAssets.raiseHand}
        label={liveClass.raiseHand}
        testID="class-raise-hand"
        onPress={props.onSendRaiseHand}
      />
      {props.showUnMuteButton && (
        <RoundButton
          icon={showMuteButton ? ImageAssets.micSVG : ImageAssets.minMuteSVG}
          label={showMuteButton ? liveClass.turnMicrophoneOff : liveClass.turnMicrophoneOn}
          testID="class-microphone"
          isBusy={props.isAudioStarting}
          onPress={pressMicrophone}
        />
      )}
      {props.showReconnectIcon && (
        <RoundButton
          icon={ImageAssets.replaySVG}
          label={liveClass.reconnect}
          testID="class-reconnect"
          onPress={props.onReconnect}
        />
      )}
      <RoundButton
        isEnd
        icon={ImageAssets.endSession}
        label={liveClass.leaveClass}
        testID="class-leave"
        onPress={props.onExitClass}
      />
    </BottomBar>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    height: LiveModuleViewDimensions.toolBarHeight,
    backgroundColor: Theme.WHITE,
  },
  button: {
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    borderWidth: 1,
    borderColor: Theme.BORDER,
    backgroundColor: Theme.WHITE,
  },
  end: { borderColor: Theme.ENDCLASS, backgroundColor: Theme.ENDCLASS },
});
