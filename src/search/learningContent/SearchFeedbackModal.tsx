import { type ComponentRef, type Ref, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { FormScroll } from '../../ui/FormScroll';
import { afterInteractions } from '../../ui/interactions';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { GifAssets } from '../../ui/pictures/GifAssets';
import { Touchable } from '../../ui/Touchable';
import { useCorrectedSend } from '../../ui/useCorrectedSend';
import { useDraft } from '../../ui/useDraft';
import { submitFeedback } from './requests';

const MAX_LENGTH = 120;

interface ThumbProps {
  isUp: boolean;
  isChosen: boolean;
  onPress: () => void;
}

function Thumb({ isUp, isChosen, onPress }: ThumbProps) {
  const { common } = CurrentLanguage.Language;
  const name = isUp ? 'thumbsUp' : 'thumbsDown';
  return (
    <Touchable
      onPress={onPress}
      accessibilityRole="radio"
      aria-checked={isChosen}
      accessibilityLabel={isUp ? common.yesText : common.noText}
      testID={isUp ? 'thumbs-up-button' : 'thumbs-down-button'}
      style={styles.thumb}
    >
      <AppSVG source={isChosen ? `${name}Colored` : name} width={32} height={32} />
    </Touchable>
  );
}

interface SearchFeedbackModalProps {
  ref: Ref<ModalBoxHandle>;
  /** Called once the server has the feedback. */
  isSubmitted?: () => void;
}

/** Asks whether a search was helpful. The typed comment is kept until the server has it. */
export function SearchFeedbackModal({ ref, isSubmitted }: SearchFeedbackModalProps) {
  const { text: comment, write: setComment } = useDraft('search feedback');
  const [isHelpful, setHelpful] = useState<boolean | null>(null);
  const [isSending, setSending] = useState(false);
  const box = useOwnBox(ref);
  const { Theme } = CurrentTheme;
  const { common, learningContent } = CurrentLanguage.Language;

  const confirm = async () => {
    setSending(true);
    try {
      await submitFeedback({ isHelpful: isHelpful === true, comments: comment });
      setComment('');
      setHelpful(null);
      isSubmitted?.();
      box.current?.close();
      afterInteractions(() =>
        showSnackbar({
          text: learningContent.feedbackSubmmitedAlert,
          backgroundColor: Theme.NEUTRALCOLOR,
        }),
      );
    } catch {
      showSnackbar({ text: common.alert.somethingWentWrong, backgroundColor: Theme.WARNING });
    }
    setSending(false);
  };
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const confirmCorrected = useCorrectedSend(field, () => void confirm());

  return (
    <AppModalBox
      ref={box}
      backButtonClose
      animationDuration={250}
      backdropColor="rgba(0, 0, 0, 0.45)"
      backdropOpacity={0.2}
      style={styles.box}
    >
      <View style={styles.top}>
        <AnimationPlayer autoPlay loop source={GifAssets.SearchFeedback} style={styles.picture} />
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={14}
          accessibilityLabel={common.closeText}
          onPress={() => box.current?.close()}
          containerStyle={styles.close}
        />
      </View>
      <FormScroll bounces={false} contentContainerStyle={styles.form}>
        <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.question}>
          {learningContent.isSearchHelpful}
        </AppText>
        <View style={styles.thumbs} accessibilityRole="radiogroup">
          <Thumb isUp isChosen={isHelpful === true} onPress={() => setHelpful(true)} />
          <Thumb isUp={false} isChosen={isHelpful === false} onPress={() => setHelpful(false)} />
        </View>
        <AppText type={TextType.SMEDIUM}>{common.feedbackInputLabel}</AppText>
        <AppTextInput
          ref={field}
          multiline
          value={comment}
          onChangeText={setComment}
          maxLength={MAX_LENGTH}
          placeholder={common.searchFeedbackPlaceholder}
          placeholderTextColor={Theme.COOLGREYTHREE}
          accessibilityLabel={common.feedbackInputLabel}
          style={styles.input}
        />
        <AppText type={TextType.XSNORMAL} style={styles.counter}>
          {`\u2066${comment.length} / ${MAX_LENGTH}\u2069`}
        </AppText>
        <AppButton
          buttonNeutral
          title={common.confirm}
          showSpinner={isSending}
          disabled={isSending || isHelpful === null || comment.trim() === ''}
          onPress={confirmCorrected}
        />
      </FormScroll>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '80%', maxWidth: 420, maxHeight: '96%', padding: 16, gap: 8 },
  // On small phones the picture shrinks first, so that nothing has to be scrolled.
  top: { flexShrink: 100, minHeight: 40, alignItems: 'center' },
  picture: { flexShrink: 1, width: 230, height: 180, maxWidth: '100%' },
  close: { position: 'absolute', top: 0, end: 0 },
  form: { gap: 8 },
  question: { textAlign: 'center' },
  thumbs: { flexDirection: 'row', justifyContent: 'center', gap: 24 },
  thumb: { padding: 6, borderRadius: 22 },
  input: {
    height: 130,
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    color: Theme.TEXTCOLOR,
    textAlignVertical: 'top',
    outlineColor: Theme.PRIMARYCOLOR,
  },
  counter: { textAlign: 'right', color: Theme.COOLGREYTHREE },
});
