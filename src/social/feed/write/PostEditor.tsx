import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { forThisSession } from '../../../core/requests/forThisSession';
import { showFailure, showFailureBriefly } from '../../../core/showFailure';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Utilities } from '../../../core/utilities/Utilities';
import { AttachmentDocument } from '../../../media/viewers/AttachmentDocument';
import { AttachmentListView } from '../../../media/viewers/AttachmentListView';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import { AppButton } from '../../../ui/AppButton';
import { AppKeyboardAvoidingView } from '../../../ui/AppKeyboardAvoidingView';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { readingColumn } from '../../../ui/columns';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { PIIDataProtectionInfo } from '../../../ui/dialogs/PIIDataProtectionInfo';
import { Snackbar } from '../../../ui/dialogs/Snackbar';
import { FormScroll } from '../../../ui/FormScroll';
import { AppImage } from '../../../ui/pictures/AppImage';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { Touchable } from '../../../ui/Touchable';
import { useIsMounted } from '../../../ui/useIsMounted';
import { useRestartConfirmation } from '../../../ui/useLeaveConfirmation';
import { useSidePadding } from '../../../ui/useSidePadding';
import { AppSharePreviewView } from '../../AppSharePreviewView';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { fetchDraft } from '../requests';
import { AudiencePicker } from './AudiencePicker';
import { isComplete } from './audience';
import { isInappropriate } from './isInappropriate';
import type { EditorParams, EditorStart } from './loadEditor';
import { PostConfirmation } from './PostConfirmation';
import { saveBuzzPost } from './saveBuzzPost';
import { showPostedMessage } from './showPostedMessage';
import { useClose } from './useClose';
import { usePostAttachments } from './usePostAttachments';
import { WritingField } from './WritingField';

interface PostEditorProps {
  start: EditorStart;
  params: EditorParams;
  navigation: Navigation;
  /** Keeps the unfinished post until the editor is opened again; null forgets it. */
  keep: (post: BuzzPostItem | null) => void;
}

const { DRAFT, PUBLISHED } = BuzzPostItem.BuzzPostStatus;
const ROW = 39;
const FOOTER = 60;
/** How long a new post that is given up stays open while the server hasn't replied, in milliseconds. */
const PATIENCE = 3000;

const pause = () => new Promise<void>((resolve) => setTimeout(resolve, PATIENCE));

export function PostEditor({ start, params, navigation, keep }: PostEditorProps) {
  const { post, shareTypes, isKept } = start;
  const { buzzCreatePreReq, hideDropDown = false } = params;
  const isNewPost = !params.editBuzzPreReq?.buzzPostId;
  const [buzzPostContent, setBuzzPostContent] = useState(post.buzzPostContent);
  const [audience, setAudience] = useState(start.audience);
  const [canSendEmailNotification, setCanSendEmailNotification] = useState(post.copyInMail);
  const [isCreatingBuzz, setCreatingBuzz] = useState(false);
  const attachments = usePostAttachments(post);
  const { postAttachments, sheet } = attachments;
  const confirmation = useRef<ModalBoxHandle>(null);
  const { contextMeta } = post.getBuzzPostMetaData();
  const hasText = buzzPostContent.trim() !== '';
  const isEmpty = !hasText && postAttachments.length === 0;
  const hasChanged = buzzPostContent !== post.buzzPostContent || postAttachments !== post.attachments;
  /** Nothing was changed here: saving could overwrite what another device has saved in this draft. */
  const isAsStored =
    !isKept && !hasChanged && audience === start.audience && canSendEmailNotification === post.copyInMail;
  useRestartConfirmation(!isEmpty && (isKept || hasChanged));
  const { buzz, common, share } = CurrentLanguage.Language;

  const keepWritten = () => {
    const { shareType, contextId, audiences } = audience;
    const written = {
      ...post,
      buzzPostContent,
      buzzPostShareType: shareType ?? undefined,
      buzzPostContextId: contextId,
      audiences,
      attachments: postAttachments,
      copyInMail: canSendEmailNotification,
    };
    keep(isEmpty ? null : new BuzzPostItem(written));
  };
  /** The post is being saved or deleted: closing the screen must not keep it as unfinished. */
  const isHandedOver = useRef(false);
  /** The reply may have got lost: this editor itself may have published the post. */
  const hasTriedToPublish = useRef(false);
  const isMounted = useIsMounted();
  const end = useEffectEvent(() => {
    if (!isHandedOver.current) keepWritten();
  });
  // A link or a push notification may close the screen without a question.
  useEffect(() => () => end(), []);

  /** Checks whether the draft was published or deleted on another device since it was opened. */
  const checkDraft = async () => {
    // If this fails, so does the request that follows, and that one shows an error.
    const stored = isNewPost ? null : await fetchDraft(post);
    return { isStored: stored !== null, isOut: Number(stored?.status) === PUBLISHED };
  };

  const save = async (status: number): Promise<'saved' | 'failed' | 'published elsewhere'> => {
    const isForDraft = status === DRAFT;
    if (isForDraft || !hasTriedToPublish.current) {
      const { isStored, isOut } = await checkDraft();
      if (isOut) return 'published elsewhere';
      if (isForDraft && isStored && isAsStored) return 'saved';
    }
    if (!isForDraft) hasTriedToPublish.current = true;
    const reply = await saveBuzzPost({
      post,
      begunWith: start.begunWith,
      status,
      buzzPostContent,
      audience,
      attachments: postAttachments,
      copyInMail: canSendEmailNotification,
    }).catch(() => null);
    if (reply) return 'saved';
    // Only the reply may have got lost.
    start.begunWith.push(Utilities.sanitizeForXSS(buzzPostContent));
    return 'failed';
  };

  const createBuzzPost = async (status: number) => {
    if (hasText && isInappropriate(buzzPostContent)) {
      AppAlert.show({
        title: common.alert.warningText,
        message: buzz.alert.messageContainAppropriateLanguageText,
      });
      return;
    }
    setCreatingBuzz(true);
    isHandedOver.current = true;
    // An editor that opens while this is being sent must not begin with an earlier version of it.
    keep(null);
    const outcome = await save(status);
    setCreatingBuzz(false);
    const { draftIsPublished, draftNotSaved } = buzz.alert;
    if (outcome !== 'saved') {
      isHandedOver.current = false;
      if (!isMounted.current) keepWritten();
      const problem = status === DRAFT ? draftNotSaved : buzz.errorWhilePublishing;
      showFailure(outcome === 'published elsewhere' ? draftIsPublished : problem);
      return;
    }
    // Hide the failure of an earlier try, which asks to try again.
    for (const text of [draftNotSaved, buzz.errorWhilePublishing]) Snackbar.withdraw(text);
    // The post is stored: if something fails in other screens from here on, publishing hasn't failed.
    confirmation.current?.close();
    closeOwnScreen(navigation);
    if (status === PUBLISHED && params.showBuzzPostedMessage) showPostedMessage();
    fireRefreshEvents(status === PUBLISHED ? 'publishedPost' : 'savedPost');
  };

  const onDeleteDraftBuzz = async (isIgnored = false) => {
    setCreatingBuzz(true);
    isHandedOver.current = true;
    const { buzzPostId } = post;
    const { isOut } = await checkDraft();
    let hasLeft = false;
    const deletion = isOut ? null : BuzzDataHelper.deleteDraftBuzz(buzzPostId, isIgnored, () => hasLeft);
    // A draft of the feed waits for the reply: its author could open it again, and lose what they write in it.
    const isDeleted = await (isNewPost ? forThisSession(Promise.race([deletion, pause()])) : deletion);
    setCreatingBuzz(false);
    if (isDeleted === false) {
      isHandedOver.current = false;
      return;
    }
    keep(null);
    if (isDeleted && !isNewPost) buzzCreatePreReq?.onDeleted?.({ buzzPostId });
    hasLeft = true;
    closeOwnScreen(navigation);
    if (isDeleted === undefined) {
      // The feed may have loaded the post before it was deleted.
      await deletion;
      fireRefreshEvents('announcedPost');
    }
    // Another device may have published or deleted the draft: reload the feed, which may still show it.
    else if (!isDeleted) fireRefreshEvents('savedPost');
  };

  const isBusy = isCreatingBuzz || attachments.isAttaching;
  const onClose = () => {
    if (isBusy) return;
    Keyboard.dismiss();
    if (isEmpty && !contextMeta) {
      void onDeleteDraftBuzz(true);
      return;
    }
    AppAlert.show({
      title: common.alert.closeConfirmationText,
      message: fillTerms(buzz.alert.saveDraft),
      positiveText: buzz.saveAsDraftText,
      onPositive: () => void createBuzzPost(DRAFT),
      negativeText: common.cancelText,
      neutralText: common.closeText,
      onNeutral: () => void onDeleteDraftBuzz(),
    });
  };
  useClose(navigation, onClose);

  const onPressPost = () => {
    Keyboard.dismiss();
    if (!hasText) showFailureBriefly(buzz.alert.youNeedToTypeText);
    else if (!isComplete(audience)) showFailureBriefly(share.selectOptionToShare);
    else confirmation.current?.open();
  };

  const canPost = hideDropDown || shareTypes.length > 0;
  const user = AppHelper.getAppUser();
  const sources = [
    { id: 'files', icon: ImageAssets.attachmentSVG, label: common.filesText, open: 'open' },
    { id: 'camera', icon: ImageAssets.cameraSVG, label: common.cameraText, open: 'openCamera' },
    { id: 'video', icon: ImageAssets.videoSVG, label: common.videoText, open: 'openVideo' },
    { id: 'audio', icon: ImageAssets.micSVG, label: common.audioText, open: 'openAudio' },
  ] as const;
  return (
    <AppKeyboardAvoidingView style={[styles.screen, useSidePadding()]}>
      <View style={readingColumn}>
        <PIIDataProtectionInfo containerStyle={styles.notice} />
      </View>
      <FormScroll contentContainerStyle={styles.page}>
        <View style={styles.author}>
          <UserProfileImage
            invert
            name={user.getFullName()}
            profileImage={user.getThumbnailUrl()}
            size={50}
          />
          <AppText type={TextType.BOLD} numberOfLines={1} style={styles.name}>
            {user.getFullName()}
          </AppText>
        </View>
        {!hideDropDown && canPost && (
          <AudiencePicker
            audience={audience}
            onChange={setAudience}
            shareTypes={shareTypes}
            lists={start}
            params={params}
            navigation={navigation}
          />
        )}
        <WritingField
          autoFocus
          // The field is as high as its text. If it could scroll, iPhones would scroll it, and not the page.
          scrollEnabled={false}
          value={buzzPostContent}
          onChangeText={setBuzzPostContent}
          editable={!isCreatingBuzz}
          placeholder={buzz.createPlaceholderText}
          style={styles.text}
          testID="post-text"
        />
        {contextMeta && (
          <AppSharePreviewView
            title={contextMeta.title}
            description={contextMeta.description}
            thumbnail={contextMeta.thumbnail}
          />
        )}
        {postAttachments.length > 0 && (
          <View style={{ height: ROW * Math.min(postAttachments.length, 3.5) }}>
            <AttachmentListView
              showDownload
              showDelete
              attachments={postAttachments}
              apiUrl={AttachmentDocument.DocumentAPIURL.BUZZ}
              downloadIconSize={20}
              maxWidth="100%"
              navigation={navigation}
              onAttachmentDeleteSelected={attachments.showDeleteAttachmentPopup}
            />
          </View>
        )}
      </FormScroll>
      {canPost ? (
        <BottomBar isBare isLast style={styles.footer}>
          {sources.map(({ id, icon, label, open }) => (
            <AppImage
              key={id}
              fontIcon
              source={icon}
              size={22}
              tintColor={CurrentTheme.Theme.NEUTRALCOLOR}
              disabled={isBusy}
              accessibilityLabel={label}
              onPress={() => sheet.current?.[open]()}
              containerStyle={styles.source}
              testID={`post-add-${id}`}
            />
          ))}
          <View style={styles.space} />
          <AppButton
            buttonNeutral
            title={buzz.post}
            disabled={isBusy}
            showSpinner={isCreatingBuzz}
            onPress={onPressPost}
            containerStyle={styles.post}
            testID="post-publish"
          />
        </BottomBar>
      ) : (
        <Touchable onPress={() => navigation.goBack()} style={styles.footer} testID="post-unavailable">
          <AppText style={styles.unavailable}>{common.alert.notYetAvailableInAppText}</AppText>
        </Touchable>
      )}
      {attachments.view}
      <PostConfirmation
        ref={confirmation}
        isCreatingBuzz={isCreatingBuzz}
        canSendEmailNotification={canSendEmailNotification}
        onToggleEmail={() => setCanSendEmailNotification(!canSendEmailNotification)}
        onCancel={() => confirmation.current?.close()}
        onProceed={() => void createBuzzPost(PUBLISHED)}
      />
    </AppKeyboardAvoidingView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  notice: { margin: 10 },
  page: { ...readingColumn, flexGrow: 1, gap: 16, padding: 16 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  text: { flexGrow: 1, minHeight: 120 },
  footer: {
    ...readingColumn,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: FOOTER,
    paddingHorizontal: 8,
    borderTopWidth: 1,
    borderColor: Theme.BORDER2,
  },
  source: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  space: { flex: 1 },
  post: { minWidth: 96, marginEnd: 8, elevation: 0, shadowOpacity: 0 },
  unavailable: { flex: 1, padding: 12, textAlign: 'center', color: Theme.TEXTCOLORTWO },
});
