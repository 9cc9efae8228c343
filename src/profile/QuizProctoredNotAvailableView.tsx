import type { Ref } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { SvgAssets } from '../core/theme/SvgAssets';
import { AppText, TextType } from '../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { BoxButton } from '../ui/dialogs/BoxButton';
import { useOwnBox } from '../ui/dialogs/useOwnBox';
import { AppImage } from '../ui/pictures/AppImage';
import { SVGView } from '../ui/pictures/SVGView';
import { textScale } from '../ui/textScale';

interface QuizProctoredNotAvailableViewProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called when the learner closes the box. */
  onClose: () => void;
  /** Called when the learner wants to take the photo. The caller has to close the box. */
  onBegin?: () => void;
}

/** The height that the box needs with its picture. */
const WITH_PICTURE = 380;

/** Says that proctored quizzes need a photo of the learner, and leads to taking it. */
export function QuizProctoredNotAvailableView(props: QuizProctoredNotAvailableViewProps) {
  const { forwardedRef, onClose, onBegin } = props;
  const box = useOwnBox(forwardedRef);
  // Only its buttons close the box, so they have to stay in view on a phone in landscape.
  const maxHeight = useWindowDimensions().height * 0.9;
  const minHeight = Math.min(420, maxHeight);
  const { activity, common } = CurrentLanguage.Language;
  const { proctoredNotAvailableTitle, verifyTitle, verifyDescription } = activity.quiz;
  return (
    <AppModalBox
      ref={box}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={[styles.box, { minHeight, maxHeight }]}
    >
      <View style={styles.header}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
          {proctoredNotAvailableTitle}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={16}
          tintColor={CurrentTheme.Theme.BLACK}
          onPress={() => {
            box.current?.close();
            onClose();
          }}
          containerStyle={styles.close}
          accessibilityLabel={common.closeText}
          testID="face-prompt-close"
        />
      </View>
      <View style={styles.content}>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.reason}>
          {maxHeight >= WITH_PICTURE * textScale() && (
            <SVGView source={SvgAssets.proctoredNotAvailable} width={180} height={140} />
          )}
          <AppText type={TextType.LSEMIBOLD} style={styles.question}>
            {verifyTitle}
          </AppText>
          <AppText style={styles.description}>{verifyDescription}</AppText>
        </ScrollView>
        <View style={styles.buttons}>
          <BoxButton title={common.begin} onPress={() => onBegin?.()} testID="face-prompt-begin" />
        </View>
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: 300, justifyContent: 'flex-start' },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 50, paddingStart: 16 },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  close: { width: 44, height: 50, alignItems: 'center', justifyContent: 'center' },
  content: { flexGrow: 1, flexShrink: 1, justifyContent: 'center', gap: 12, padding: 16 },
  scroll: { flexGrow: 0 },
  reason: { alignItems: 'center', gap: 12 },
  question: { textAlign: 'center', color: Theme.TEXTCOLOR },
  description: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  buttons: { flexDirection: 'row', alignSelf: 'center', marginTop: 8 },
});
