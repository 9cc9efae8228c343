import type { Ref } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CommonStyles } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { SvgAssets } from '../core/theme/SvgAssets';
import { AppText, TextType } from '../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { AppImage } from '../ui/pictures/AppImage';
import { SVGView } from '../ui/pictures/SVGView';

interface JourneyCompletionPointsModalProps {
  forwardRef: Ref<ModalBoxHandle>;
  journey: { journeyName?: string; points?: number };
  onClose: () => void;
}

/** Congratulates on a finished journey and shows the points that it gave. */
export function JourneyCompletionPointsModal({
  forwardRef,
  journey: { journeyName = '', points = 0 },
  onClose,
}: JourneyCompletionPointsModalProps) {
  const window = useWindowDimensions();
  const { common, ojt } = CurrentLanguage.Language;
  return (
    <AppModalBox ref={forwardRef} style={[styles.box, { maxHeight: window.height * 0.9 }]}>
      <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
        {ojt.congratulationsText}
      </AppText>
      <AppImage
        source={ImageAssets.cancelSVG}
        fontIcon
        size={15}
        tintColor={CurrentTheme.Theme.BLACK}
        accessibilityLabel={common.closeText}
        testID="journey-points-close"
        onPress={onClose}
        containerStyle={[CommonStyles.topBarButtonContainer, styles.close]}
      />
      <View style={styles.points}>
        <SVGView source={SvgAssets.points} width={32} height={32} />
        <AppText type={TextType.XXXLBOLD} style={styles.white}>
          {`\u200e+${points}`}
        </AppText>
        <AppText type={TextType.BOLD} style={styles.white}>
          {points > 1 ? common.point_n : common.point}
        </AppText>
      </View>
      <AppText style={styles.sentence}>{ojt.youHaveSuccessfullyCompleted}</AppText>
      <AppText type={TextType.BOLD} style={styles.name} testID="name">
        {`“${journeyName}”`}
      </AppText>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    alignItems: 'center',
    width: '80%',
    maxWidth: 480,
    paddingVertical: 20,
    paddingHorizontal: 16,
    borderRadius: 12,
  },
  title: { marginHorizontal: 32, marginBottom: 16, color: Theme.BLACK, textAlign: 'center' },
  close: { position: 'absolute', top: 8, end: 4 },
  points: {
    width: 144,
    height: 144,
    borderRadius: 72,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  white: { color: Theme.WHITE },
  sentence: { marginTop: 16, color: Theme.TEXTCOLOR, textAlign: 'center' },
  name: { marginTop: 4, color: Theme.TEXTCOLOR, textAlign: 'center' },
});
