import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AttachmentDocument } from '../../media/viewers/AttachmentDocument';
import { AttachmentListView } from '../../media/viewers/AttachmentListView';
import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { timeFromNow } from '../../models/timeFromNow';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { CopyIconWithTooltip } from '../../ui/dialogs/CopyIconWithTooltip';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import { useNow } from '../../ui/useNow';
import { AppSharePreviewView } from '../AppSharePreviewView';
import { BuzzModuleDetails } from './BuzzModuleDetails';
import { BuzzPostBody } from './BuzzPostBody';
import { BuzzRowFooterComponent } from './BuzzRowFooterComponent';
import { openAuthor } from './openAuthor';

interface BuzzRowItemProps {
  rowData: BuzzPostItem;
  navigation: Navigation;
  /** Shows the whole text, and lets people download files. */
  showAll?: boolean;
  isDraft?: boolean;
  /** The post has a page of its own, outside the list. */
  isDetailedView?: boolean;
  /** The card itself takes no taps. */
  disabled?: boolean;
  onPress?: () => void;
  onDeleteAlert?: (buzzPostId: number) => void;
  enableTagTouchable?: boolean;
  onPressSkillTag?: () => void;
  /** Videos show as an icon that opens the post. */
  renderAttachmentAsThumbnail?: boolean;
  isInBuzzList?: boolean;
  /** The server is being asked to delete the post. */
  isDeleting?: boolean;
  copyUrlOnPress?: () => Promise<unknown>;
  /** False shows the hint at the copy icon. */
  isBuzzTooltipDisplayed?: boolean;
  setIsBuzzTooltipDisplayed?: (isDisplayed: boolean) => void;
}

const noop = () => undefined;
const copyNothing = () => Promise.reject(new Error('There is no link'));
const REACH = { top: 12, bottom: 12, left: 8, right: 8 };

function ShareTag(props: BuzzRowItemProps) {
  const { rowData, enableTagTouchable = false, isDetailedView = false } = props;
  const { contextName, buzzPostShareType } = rowData;
  if (!contextName || buzzPostShareType === ShareTypes.SPECIFIC_MODULE) return null;
  const { ACCENTCOLOR, INFO } = CurrentTheme.Theme;
  const color = enableTagTouchable ? ACCENTCOLOR : INFO;
  const isForAll = buzzPostShareType === ShareTypes.ALL && isDetailedView;
  return (
    <AppTag
      text={isForAll ? CurrentLanguage.Language.buzz.sharedWithEveryone : contextName}
      textType={TextType.XSNORMAL}
      textStyle={{ color }}
      ctrStyle={[styles.tag, { borderColor: color }]}
      disabled={!enableTagTouchable}
      onPress={props.onPressSkillTag}
      testID="buzz-share-tag"
    />
  );
}

function Actions(props: BuzzRowItemProps) {
  const { rowData, isDraft = false, disabled = false, onPress, onDeleteAlert } = props;
  const { buzz, common } = CurrentLanguage.Language;
  const { NEUTRALCOLOR } = CurrentTheme.Theme;
  const isOwn = String(rowData.createdBy) === String(AppHelper.getAppUser().userId);
  return (
    <View style={styles.actions}>
      {isDraft && (
        <AppImage
          fontIcon
          source={ImageAssets.editSVG}
          size={14}
          tintColor={NEUTRALCOLOR}
          touchBounds={REACH}
          onPress={onPress}
          accessibilityLabel={common.edit}
          testID="buzz-edit"
        />
      )}
      <CopyIconWithTooltip
        tooltipMessage={buzz.copyLinkMessage}
        isTooltipDisplayed={props.isBuzzTooltipDisplayed}
        setIsTooltipDisplayed={props.setIsBuzzTooltipDisplayed}
        copyUrlOnPress={props.copyUrlOnPress ?? copyNothing}
      />
      {isOwn && !disabled && (
        <AppImage
          fontIcon
          source={ImageAssets.trash}
          size={16}
          tintColor={NEUTRALCOLOR}
          touchBounds={REACH}
          onPress={() => onDeleteAlert?.(rowData.buzzPostId)}
          disabled={props.isDeleting}
          showSpinner={props.isDeleting}
          accessibilityLabel={common.deleteText}
          testID="buzz-delete"
        />
      )}
    </View>
  );
}

function Header(props: BuzzRowItemProps) {
  const { rowData, navigation, isDraft = false } = props;
  const { authorName, authorProfileImage, businessRoleName, contextName, createdBy, createdOn } = rowData;
  const time = useNow(() => timeFromNow(createdOn));
  const showProfile = openAuthor(navigation, {
    userId: Number(createdBy),
    userFullName: authorName,
    userImage: authorProfileImage,
  });
  const name = AppHelper.capitalizeFirstLetter(authorName);
  return (
    <View style={[styles.header, { marginTop: contextName ? 15 : 5 }]}>
      <Touchable onPress={showProfile} disabled={!showProfile} noFeedback accessibilityLabel={name}>
        <UserProfileImage
          invert
          size={50}
          textType={TextType.BOLD}
          name={authorName}
          profileImage={rowData.getThumbnailUrl()}
        />
      </Touchable>
      <View style={styles.about}>
        <AppText type={TextType.SBOLD} numberOfLines={1} style={styles.name}>
          {name}
        </AppText>
        {businessRoleName !== '' && (
          <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.detail}>
            {AppHelper.capitalizeFirstLetter(businessRoleName)}
          </AppText>
        )}
        {!isDraft && (
          <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.detail}>
            {time}
          </AppText>
        )}
        <ShareTag {...props} />
      </View>
      <Actions {...props} />
    </View>
  );
}

/** One post of the feed, as a card in the list and whole on its own page. */
export const BuzzRowItem = memo(function BuzzRowItem(props: BuzzRowItemProps) {
  const { rowData, navigation, showAll = false, disabled = false, onPress = noop } = props;
  const { buzzPostContent, buzzPostShareType, attachments, isUnRead } = rowData;
  const { actionContext, contextId, contextMeta } = rowData.getBuzzPostMetaData();
  const hasModuleBanner = buzzPostShareType === ShareTypes.SPECIFIC_MODULE && !contextMeta?.moduleType;
  const cardState = isUnRead && !showAll ? styles.unread : styles.raised;
  const card = {
    style: [styles.card, cardState, showAll && styles.whole],
    testID: `buzz-post-${rowData.buzzPostId}`,
  };
  const content = (
    <>
      <Header {...props} />
      {hasModuleBanner && <BuzzModuleDetails buzzPost={rowData} />}
      {buzzPostContent !== '' && (
        <View style={styles.body}>
          <BuzzPostBody
            content={buzzPostContent}
            showAll={showAll}
            isInBuzzList={props.isInBuzzList ?? false}
          />
        </View>
      )}
      {attachments.length > 0 && (
        <AttachmentListView
          showOnlyPriority
          attachments={attachments}
          apiUrl={AttachmentDocument.DocumentAPIURL.BUZZ}
          downloadAPI="buzz"
          showDownload={showAll}
          renderAttachmentAsThumbnail={props.renderAttachmentAsThumbnail}
          onAttachmentThumbnailPress={onPress}
          navigation={navigation}
          containerStyle={styles.attachments}
        />
      )}
      {actionContext ? (
        <AppSharePreviewView
          title={contextMeta?.title}
          description={contextMeta?.description}
          thumbnail={contextMeta?.thumbnail}
          actionContext={actionContext}
          contextId={contextId}
          viewSource="buzz"
          navigation={navigation}
          containerStyle={styles.shared}
        />
      ) : null}
      <BuzzRowFooterComponent rowData={rowData} />
    </>
  );
  // Not a disabled `Touchable`: screen readers would treat everything inside it as disabled.
  if (disabled) return <View {...card}>{content}</View>;
  return (
    <Touchable {...card} rippleInForeground onPress={onPress}>
      {content}
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { marginHorizontal: 10, marginVertical: 5, borderRadius: 12, android: { overflow: 'hidden' } },
  whole: { borderRadius: 5 },
  unread: { backgroundColor: Theme.UNREAD_BACKGROUND_COLOR },
  raised: {
    backgroundColor: Theme.WHITE,
    elevation: 3,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
  },
  header: { flexDirection: 'row', gap: 10, paddingHorizontal: 15, marginBottom: 10 },
  about: { flex: 1, gap: 1 },
  name: { color: Theme.TEXTCOLOR },
  detail: { color: Theme.NEUTRALCOLOR },
  tag: { marginTop: 4, paddingVertical: 3, borderWidth: 0.5, backgroundColor: Theme.TRANSPARENT },
  actions: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 18, height: 24 },
  body: { paddingHorizontal: 15, paddingVertical: 8 },
  attachments: {
    width: '100%',
    height: 'auto',
    aspectRatio: 16 / 9,
    marginVertical: 8,
    backgroundColor: Theme.COMMENT_BACKGROUND,
  },
  shared: { marginHorizontal: 15, marginVertical: 10 },
});
