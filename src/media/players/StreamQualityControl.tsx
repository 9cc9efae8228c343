import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { type StyleProp, useWindowDimensions, type View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { Touchable } from '../../ui/Touchable';
import { AdaptiveStreamingControlModal } from './AdaptiveStreamingControlModal';
import type { StreamQuality } from './streamQuality';

interface StreamQualityControlProps {
  url: string;
  quality: StreamQuality;
  onChange: (quality: StreamQuality) => void;
  style?: StyleProp<ViewStyle>;
}

/** Shows the quality in which a stream plays. A tap opens a list of the others. */
export function StreamQualityControl({ url, quality, onChange, style }: StreamQualityControlProps) {
  const label = useRef<ComponentRef<typeof View>>(null);
  const list = useRef<ModalBoxHandle | null>(null);
  const [top, setTop] = useState(0);

  // Measured at each press: the label moves when the list around the player scrolls.
  const open = () =>
    label.current?.measureInWindow((_x, y) => {
      setTop(y);
      list.current?.open();
    });
  const { width, height } = useWindowDimensions();
  // When the window turns, the label moves away from its open list.
  // biome-ignore lint/correctness/useExhaustiveDependencies: closes the list when one of the two changes
  useEffect(() => () => list.current?.close(), [width, height]);
  const choose = (chosen: StreamQuality) => {
    if (chosen.label !== quality.label) onChange(chosen);
    list.current?.close();
  };

  return (
    <>
      <Touchable ref={label} onPress={open} hitSlop={{ top: 6, bottom: 6 }} style={[styles.area, style]}>
        <AppText type={TextType.STHIN} style={{ color: CurrentTheme.Theme.WHITE }}>
          {quality.label}
        </AppText>
      </Touchable>
      <AdaptiveStreamingControlModal
        videoUrl={url}
        setModalRef={(box) => {
          list.current = box;
        }}
        onChangeVideoQuality={choose}
        adaptiveControlPageY={top}
      />
    </>
  );
}

const styles = AppStyleSheet.create({
  area: { width: 100, minHeight: 32, alignItems: 'center', justifyContent: 'center' },
});
