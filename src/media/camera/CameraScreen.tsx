import { __iconData as SwitchCamera } from 'lucide-react-native/icons/switch-camera';
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import type { MediaOptions, PickedFile } from '../../platform/pickers';
import { AppText } from '../../ui/AppText';
import { AppModalBox } from '../../ui/dialogs/AppModalBox';
import { BoxesStay } from '../../ui/dialogs/BoxesStay';
import { GlyphIcon } from '../../ui/icons/GlyphIcon';
import { holdInteractions } from '../../ui/interactions';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';

export interface OwnCameraProps {
  options: MediaOptions;
  /** Called with the photo or video, or with null when the user cancels. */
  onEnd: (file: PickedFile | null) => void;
  onError: (error: unknown) => void;
}

interface CameraScreenProps {
  /** The camera's picture. */
  children: ReactNode;
  isVideo?: boolean;
  /** The length of the video so far; null while none is being recorded. */
  seconds?: number | null;
  isReady: boolean;
  onShutter: () => void;
  /** Changes between the front and the back camera. Without it, there is no button for that. */
  onTurn?: () => void;
  onClose: () => void;
}

/** The app's own camera screen, for one photo or video. */
export function CameraScreen(props: CameraScreenProps) {
  const { children, isVideo = false, seconds = null, isReady, onShutter, onTurn, onClose } = props;
  const { top, bottom } = useInsets();
  const isRecording = seconds !== null;
  const { common } = CurrentLanguage.Language;
  // A tapped notification must not delete the video: its screen opens once the recording has ended.
  useEffect(() => (isRecording ? holdInteractions() : undefined), [isRecording]);
  return (
    <BoxesStay value={isRecording}>
      <AppModalBox
        startOpen
        backButtonClose
        swipeToClose={false}
        backdropPressToClose={false}
        onClosed={onClose}
        style={styles.screen}
      >
        {children}
        <View style={[styles.controls, { paddingBottom: bottom + 16 }]}>
          {isVideo && (
            <AppText accessibilityRole="timer" style={styles.time}>
              {Utilities.formatToTimeString((seconds ?? 0) * 1000)}
            </AppText>
          )}
          <Touchable
            onPress={onShutter}
            disabled={!isReady}
            testID="browser-camera-shutter"
            accessibilityLabel={
              isRecording ? common.doneText : isVideo ? common.videoText : common.cameraText
            }
            style={styles.shutter}
          >
            <View style={[styles.button, isVideo && styles.record, isRecording && styles.stop]} />
          </Touchable>
        </View>
        {onTurn && (
          <Touchable
            onPress={onTurn}
            accessibilityLabel={common.otherCameraText}
            style={[styles.corner, { top: top + 10, start: 10 }]}
          >
            <GlyphIcon drawing={SwitchCamera} size={24} color={CurrentTheme.Theme.WHITE} />
          </Touchable>
        )}
        <Touchable
          onPress={onClose}
          accessibilityLabel={common.closeText}
          style={[styles.corner, { top: top + 10, end: 10 }]}
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.cancelSVG}
            size={20}
            tintColor={CurrentTheme.Theme.WHITE}
          />
        </Touchable>
      </AppModalBox>
    </BoxesStay>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: {
    width: '100%',
    height: '100%',
    borderRadius: 0,
    overflow: 'hidden',
    backgroundColor: Theme.BLACK,
  },
  controls: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    alignItems: 'center',
    gap: 8,
    paddingTop: 16,
    // A dark strip keeps the white controls visible on a white picture.
    backgroundColor: Theme.SCAN_BACKGROUND,
  },
  time: { color: Theme.WHITE, fontVariant: ['tabular-nums'] },
  shutter: {
    width: 72,
    height: 72,
    borderRadius: 36,
    borderWidth: 4,
    borderColor: Theme.WHITE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  button: { width: 56, height: 56, borderRadius: 28, backgroundColor: Theme.WHITE },
  record: { backgroundColor: Theme.ALERT },
  stop: { width: 28, height: 28, borderRadius: 6 },
  corner: {
    position: 'absolute',
    width: 50,
    height: 50,
    borderRadius: 25,
    backgroundColor: Theme.SCAN_BACKGROUND,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
