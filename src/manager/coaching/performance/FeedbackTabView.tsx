import { useFocusEffect } from '@react-navigation/native';
import { type ComponentRef, use, useCallback, useRef } from 'react';
import { type TextInput, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { FilePickerHandle } from '../../../media/pickers/FilePickerView';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppTextInput } from '../../../ui/AppTextInput';
import { FormScroll } from '../../../ui/FormScroll';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { AttachmentThumbnailListView } from '../AttachmentThumbnailListView';
import { CoachingFilePicker } from '../CoachingFilePicker';
import { RemoveFileConfirmation, type RemoveFileHandle } from '../RemoveFileConfirmation';
import { PerformanceCoachingContext } from './PerformanceCoachingContext';

/** What the coach has to say, in writing and in recordings, and the button that sends it all. */
export function FeedbackTabView({ navigation }: { navigation: Navigation }) {
  const coaching = use(PerformanceCoachingContext);
  const { feedbackText, setFeedbackText, attachmentFiles, setAttachmentFiles } = coaching;
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const picker = useRef<FilePickerHandle>(null);
  const question = useRef<RemoveFileHandle>(null);
  useFocusEffect(
    useCallback(() => {
      const field = input.current;
      field?.focus();
      return () => field?.blur();
    }, []),
  );

  const { activity, coach } = CurrentLanguage.Language;
  const media = coach.creation;
  const ways = [
    {
      icon: ImageAssets.addAudio,
      size: 40,
      label: media.sayIt,
      open: () => picker.current?.openAudioRecordingModal(),
    },
    { icon: ImageAssets.addVideo, size: 40, label: media.captureIt, open: () => picker.current?.openVideo() },
    {
      icon: ImageAssets.attachmentSVG,
      size: 35,
      label: media.anyAttachment,
      open: () => picker.current?.openPhotosAndVideos(),
    },
  ];
  return (
    <View style={styles.page}>
      <FormScroll contentContainerStyle={styles.content}>
        <AppText type={TextType.SEMIBOLD} style={styles.title}>
          {coach.addWrittenReview}
        </AppText>
        <AppTextInput
          ref={input}
          multiline
          autoCorrect
          maxLength={3000}
          value={feedbackText}
          onChangeText={setFeedbackText}
          placeholder={coach.feedBackPlaceholder}
          placeholderTextColor={Theme.TEXTCOLORFOURTEEN}
          accessibilityLabel={coach.addWrittenReview}
          testID="coaching-review"
          style={styles.input}
        />
        <AppText type={TextType.SEMIBOLD} style={styles.title}>
          {coach.addVideoOrAudioReview}
        </AppText>
        <View style={styles.ways}>
          {ways.map(({ icon, size, label, open }) => (
            <Touchable
              key={icon}
              accessibilityLabel={label}
              onPress={open}
              style={styles.way}
              testID={`coaching-${icon}`}
            >
              <AppImage fontIcon renderOnlyIcon source={icon} size={size} tintColor={Theme.GREY10} />
            </Touchable>
          ))}
        </View>
        {attachmentFiles.length > 0 && (
          <AttachmentThumbnailListView
            showClose
            attachmentFiles={attachmentFiles}
            onPressClose={(file) => question.current?.ask(file)}
            onPressAttachment={(index) =>
              navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
                attachmentDetails: { attachments: attachmentFiles, isLocalFile: true, index },
              })
            }
          />
        )}
        <AppButton
          buttonNeutral
          title={activity.quiz.submit}
          disabled={coaching.disableSubmitButton}
          onPress={() => coaching.addCoaching(true)}
          testID="coaching-submit"
        />
      </FormScroll>
      <CoachingFilePicker
        ref={picker}
        onUploaded={(file) => setAttachmentFiles([...attachmentFiles, file])}
      />
      <RemoveFileConfirmation
        ref={question}
        attachmentFiles={attachmentFiles}
        setAttachmentFiles={setAttachmentFiles}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  content: { gap: 16, padding: 24, paddingBottom: 40 },
  title: { color: Theme.BLACK },
  input: {
    minHeight: 200,
    maxHeight: 300,
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER5,
    color: Theme.BLACK,
    textAlignVertical: 'top',
  },
  ways: { flexDirection: 'row', gap: 16 },
  way: {
    flex: 1,
    height: 65,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: 8,
    borderColor: Theme.BORDER5,
  },
});
