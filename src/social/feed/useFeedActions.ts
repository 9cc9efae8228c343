import { useState } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { stopAskingAbout } from '../../ui/useDraft';
import { useLatest } from '../../ui/useLatest';
import { BuzzDataHelper } from '../BuzzDataHelper';
import type { FeedActions } from './BuzzFeedRow';
import type { useBuzzFeed } from './useBuzzFeed';
import { commentDrafts } from './write/commentDrafts';

interface FeedActionsOptions extends Pick<FeedActions, 'addSkillTagInFilter' | 'setIsBuzzTooltipDisplayed'> {
  posts: ReturnType<typeof useBuzzFeed>['posts'];
  typeMeta: string;
  isInsideSkill: boolean;
  navigation: Navigation;
}

/** What people do with the posts of a list. `editorParams` and `editorCallbacks` go to every post editor. */
export function useFeedActions(options: FeedActionsOptions) {
  const { posts, typeMeta, isInsideSkill, navigation } = options;
  const { setItems } = posts;
  /** Posts that the server is being asked to delete. */
  const [deletingIds, setDeletingIds] = useState<number[]>([]);
  const deleteBuzzPost = ({ buzzPostId }: { buzzPostId: number }) => {
    setItems((items) => items.filter((post) => post.buzzPostId !== buzzPostId));
    stopAskingAbout(commentDrafts.onPost(buzzPostId));
    fireRefreshEvents('deletedPost');
  };
  const editorCallbacks = { onDeleted: deleteBuzzPost };
  const editorParams = {
    hideTeamDropDown: isInsideSkill,
    hideSpecificUsersDropDown: false,
    restrictToMyUsers: false,
  };

  const openDraft = (buzzPost: BuzzPostItem) =>
    navigateToScreen(navigation, RouteNames.CREATE_BUZZ_VIEW, {
      ...editorParams,
      editBuzzPreReq: { buzzPostId: buzzPost.buzzPostId, buzzPost },
      buzzCreatePreReq: { typeMeta, ...editorCallbacks },
      hideDropDown: buzzPost.buzzPostShareType === ShareTypes.SPECIFIC_MODULE,
    });
  const openPost = (post: BuzzPostItem) => {
    const { buzzPostId, buzzPostContextId, isUnRead } = post;
    if (isUnRead) {
      const read = new BuzzPostItem({ ...post, isUnRead: false });
      setItems((items) => items.map((one) => (one === post ? read : one)));
    }
    navigateToScreen(navigation, RouteNames.BUZZ_VIEW, {
      isDeepLinking: false,
      buzzDetails: { buzzPostId, contextId: buzzPostContextId, programId: 0 },
      copyUrlOnPress: () => BuzzDataHelper.getBuzzShareUrl(buzzPostId),
    });
  };

  const actions: FeedActions = {
    open: (post) => (post.isDraft() ? openDraft(post) : openPost(post)),
    showDeleteBuzzAlert(buzzPostId) {
      const { buzz, common } = CurrentLanguage.Language;
      AppAlert.show({
        title: common.alert.deleteConfirmationText,
        message: fillTerms(buzz.alert.deleteBuzzText),
        isCancelable: true,
        positiveText: common.noText,
        negativeText: common.yesText,
        onNegative: async () => {
          setDeletingIds((ids) => [...ids, buzzPostId]);
          if (await BuzzDataHelper.deleteDraftBuzz(buzzPostId)) deleteBuzzPost({ buzzPostId });
          // The server may have deleted the post although the reply was lost: a second try would fail.
          else fireRefreshEvents('deletedPost');
          setDeletingIds((ids) => ids.filter((id) => id !== buzzPostId));
        },
      });
    },
    addSkillTagInFilter: options.addSkillTagInFilter,
    setIsBuzzTooltipDisplayed: options.setIsBuzzTooltipDisplayed,
  };
  const latest = useLatest(actions);
  // These functions never change: new ones would render every row again.
  const [rowActions] = useState<FeedActions>(() => ({
    open: (post) => latest.current.open(post),
    showDeleteBuzzAlert: (id) => latest.current.showDeleteBuzzAlert(id),
    addSkillTagInFilter: (post) => latest.current.addSkillTagInFilter(post),
    setIsBuzzTooltipDisplayed: (isDisplayed) => latest.current.setIsBuzzTooltipDisplayed(isDisplayed),
  }));
  return { rowActions, deletingIds, editorCallbacks, editorParams };
}
