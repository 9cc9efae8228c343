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
  /** The stream's master playlist. */
  videoUrl: string;
  setModalRef: (box: ModalBoxHandle | null) => void;
  /** The box does not close by itself. */
  onChangeVideoQuality: (quality: StreamQuality) => void;
  /** How far down the screen the owner's label begins: the list stands on it. */
  adaptiveControlPageY: number;
}

/** The picture sizes of an adaptive stream to choose from. */
export function AdaptiveStreamingControlModal(props: AdaptiveStreamingControlModalProps) {
  const { videoUrl, onChangeVideoQuality, adaptiveControlPageY } = props;
  const [qualities, setQualities] = useState([AUTO_QUALITY]);

  useEffect(() => {
    let isCurrent = true;
    SimpleFileHelper.getAvailableAdaptiveStreams(videoUrl).then(
      (streams) => isCurrent && setQualities([AUTO_QUALITY, ...streams]),
      // The player adapts by itself all the same.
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
