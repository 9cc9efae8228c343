import { useEffect, useState } from 'react';
import { windowSize } from '../../core/device/windowSize';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { Touchable } from '../../ui/Touchable';
import { AUTO_QUALITY, type StreamQuality } from './streamQuality';

interface AdaptiveStreamingControlModalProps {
  /** Address of the stream's master playlist, which lists the qualities. */
  videoUrl: string;
  setModalRef: (box: ModalBoxHandle | null) => void;
  /** Called with the chosen quality; it also has to close the box. */
  onChangeVideoQuality: (quality: StreamQuality) => void;
  /** Top edge of the quality label on the screen: the list opens just above it. */
  adaptiveControlPageY: number;
}

/** Lists the qualities in which a video stream can be played. */
export function AdaptiveStreamingControlModal(props: AdaptiveStreamingControlModalProps) {
  const { videoUrl, onChangeVideoQuality, adaptiveControlPageY } = props;
  const [qualities, setQualities] = useState([AUTO_QUALITY]);

  useEffect(() => {
    let isCurrent = true;
    SimpleFileHelper.getAvailableAdaptiveStreams(videoUrl).then(
      (streams) => isCurrent && setQualities([AUTO_QUALITY, ...streams]),
      // Without the playlist only "Auto" is offered: the player still chooses a quality itself.
      () => isCurrent && setQualities([AUTO_QUALITY]),
    );
    return () => {
      isCurrent = false;
    };
  }, [videoUrl]);

  return (
    <AppModalBox
      ref={props.setModalRef}
      position="bottom"
      backdrop={false}
      backdropPressToClose
      backButtonClose
      swipeToClose={false}
      animationDuration={150}
      style={[styles.box, { bottom: Math.abs(windowSize.height - adaptiveControlPageY) }]}
    >
      {qualities.map((quality, index) => (
        <Touchable
          key={index}
          style={[styles.row, index > 0 && styles.next]}
          onPress={() => onChangeVideoQuality(quality)}
        >
          <AppText type={TextType.STHIN} numberOfLines={1} style={styles.label}>
            {quality.label}
          </AppText>
        </Touchable>
      ))}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    alignSelf: 'center',
    width: 100,
    paddingBottom: 0,
    overflow: 'hidden',
    backgroundColor: Theme.BLACK,
    borderWidth: 1,
    borderColor: Theme.WHITE,
    borderRadius: 10,
  },
  row: { height: 35, alignItems: 'center', justifyContent: 'center' },
  next: { borderTopWidth: 1, borderTopColor: Theme.GREY },
  label: { color: Theme.WHITE },
});
