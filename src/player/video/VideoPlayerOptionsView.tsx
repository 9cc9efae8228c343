import { type RefObject, useRef, useState } from 'react';
import { Easing, ScrollView, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { StreamQuality } from '../../media/players/streamQuality';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { useLater } from '../../ui/useLater';
import type { PlaybackSpeed } from './playbackSpeeds';

interface VideoPlayerOptionsViewProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  availableAdaptiveStreams: StreamQuality[];
  availablePlayBackSpeeds: PlaybackSpeed[];
  canShowAdaptiveStreamingControls?: boolean;
  canShowPlaybackSpeedControls: boolean;
  canShowDownload: boolean;
  canShowInfo?: boolean;
  onChangeVideoQuality: (quality: StreamQuality) => void;
  onChangePlaybackSpeed: (speed: PlaybackSpeed) => void;
  onPressDownload?: () => void;
  onPressInfo?: () => void;
  selectedPlaybackSpeed?: PlaybackSpeed;
  selectedVideoQuality?: StreamQuality;
}

interface Value {
  label: string;
  choose: () => void;
}

interface Option {
  id: number;
  display: string;
  icon: string;
  show?: boolean;
  values?: Value[];
  selected?: string;
  onPress?: () => void;
}

const NONE = -1;
const BETWEEN_SHEETS = 400;
const ROW = 70;
const VALUE_ROW = 50;

const sheetProps: Partial<ModalBoxProps> = {
  position: 'bottom',
  animationDuration: 250,
  easing: Easing.elastic(0.5),
  swipeToClose: true,
  backdropPressToClose: true,
  backButtonClose: true,
  backdropColor: CurrentTheme.Theme.BLACK,
  backdropOpacity: 0.2,
};

function optionsOf(props: VideoPlayerOptionsViewProps): Option[] {
  const { common, video } = CurrentLanguage.Language;
  return [
    {
      id: 0,
      display: video.quality,
      icon: ImageAssets.videoQuality,
      show: props.canShowAdaptiveStreamingControls,
      values: props.availableAdaptiveStreams.map((quality) => ({
        label: quality.label,
        choose: () => props.onChangeVideoQuality(quality),
      })),
      selected: props.selectedVideoQuality?.label,
    },
    {
      id: 1,
      display: video.playbackSpeed,
      icon: ImageAssets.playBackSpeed,
      show: props.canShowPlaybackSpeedControls,
      values: props.availablePlayBackSpeeds.map((speed) => ({
        label: speed.label,
        choose: () => props.onChangePlaybackSpeed(speed),
      })),
      selected: props.selectedPlaybackSpeed?.label,
    },
    {
      id: 2,
      display: video.download,
      icon: ImageAssets.downloadSVG,
      show: props.canShowDownload,
      onPress: props.onPressDownload,
    },
    {
      id: 3,
      display: common.infoText,
      icon: ImageAssets.information,
      show: props.canShowInfo,
      onPress: props.onPressInfo,
    },
  ];
}

/** The video's options. An option with several values opens a second sheet to choose one. */
export function VideoPlayerOptionsView(props: VideoPlayerOptionsViewProps) {
  const { forwardedRef } = props;
  const valuesSheet = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const [selectedOptionId, setSelectedOptionId] = useState(NONE);
  const { top, bottom } = useInsets();
  const { height } = useWindowDimensions();

  const options = optionsOf(props);
  const shown = options.filter(({ show }) => show);
  if (shown.length === 0) return null;
  const { values = [], selected } = options[selectedOptionId] ?? {};

  const press = ({ id, values: choices, onPress }: Option) => {
    if (!choices) return onPress?.();
    setSelectedOptionId(id);
    forwardedRef.current?.close();
    later(() => valuesSheet.current?.open(), BETWEEN_SHEETS);
  };
  const room = { maxHeight: height - top - bottom };
  const { TEXTCOLORFIVE } = CurrentTheme.Theme;
  return (
    <>
      <AppModalBox {...sheetProps} ref={forwardedRef} style={[styles.sheet, { paddingBottom: bottom }]}>
        <ScrollView bounces={false} style={room}>
          {shown.map((option, index) => (
            <Touchable
              key={option.id}
              onPress={() => press(option)}
              testID={`video-option-${option.id}`}
              style={[styles.row, index > 0 && styles.next]}
            >
              <AppImage fontIcon renderOnlyIcon source={option.icon} size={24} tintColor={TEXTCOLORFIVE} />
              <AppText type={TextType.SEMIBOLD} style={styles.text}>
                {option.display}
              </AppText>
              {Boolean(option.selected) && (
                <>
                  <View style={styles.dot} />
                  <AppText style={styles.text}>{option.selected}</AppText>
                </>
              )}
            </Touchable>
          ))}
        </ScrollView>
      </AppModalBox>
      {selectedOptionId !== NONE && (
        <AppModalBox
          {...sheetProps}
          ref={valuesSheet}
          onClosed={() => setSelectedOptionId(NONE)}
          style={[styles.sheet, { paddingBottom: bottom }]}
        >
          <ScrollView bounces={false} showsVerticalScrollIndicator={false} style={room}>
            {values.map(({ label, choose }, index) => (
              <Touchable
                key={label}
                onPress={() => {
                  valuesSheet.current?.close();
                  choose();
                }}
                accessibilityRole="radio"
                aria-checked={label === selected}
                testID={`video-value-${index}`}
                style={[styles.value, index > 0 && styles.next]}
              >
                <AppText type={label === selected ? TextType.SEMIBOLD : TextType.NORMAL} style={styles.text}>
                  {label}
                </AppText>
                {label === selected && (
                  <AppImage
                    fontIcon
                    renderOnlyIcon
                    source={ImageAssets.tickSVG}
                    size={16}
                    tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
                  />
                )}
              </Touchable>
            ))}
          </ScrollView>
        </AppModalBox>
      )}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { width: '100%', maxWidth: 500, overflow: 'hidden', backgroundColor: Theme.WHITE },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: ROW, paddingHorizontal: 20 },
  value: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: VALUE_ROW,
    paddingHorizontal: 20,
  },
  next: { borderTopWidth: 1, borderTopColor: Theme.BORDER },
  text: { color: Theme.TEXTCOLORFIVE },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: Theme.TEXTCOLORFIVE },
});
