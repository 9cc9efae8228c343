import { memo } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { readingColumn } from '../../ui/columns';
import { BuzzDataHelper } from '../BuzzDataHelper';
import { BuzzRowItem } from './BuzzRowItem';

export interface FeedActions {
  open(post: BuzzPostItem): void;
  showDeleteBuzzAlert(buzzPostId: number): void;
  addSkillTagInFilter(post: BuzzPostItem): void;
  setIsBuzzTooltipDisplayed(isDisplayed: boolean): void;
}

interface BuzzFeedRowProps {
  post: BuzzPostItem;
  /** Must stay the same object: a new one would render every row again. */
  actions: FeedActions;
  isInBuzzList: boolean;
  isDeleting: boolean;
  isBuzzTooltipDisplayed: boolean;
  navigation: Navigation;
}

const { SPECIFIC_CONTEXT, SPECIFIC_TEAM } = ShareTypes;

/** A post in the list. It renders again only when the post itself has changed. */
export const BuzzFeedRow = memo(function BuzzFeedRow({ post, actions, ...rest }: BuzzFeedRowProps) {
  const { buzzPostId, buzzPostShareType } = post;
  return (
    <View style={readingColumn}>
      <BuzzRowItem
        {...rest}
        rowData={post}
        isDraft={post.isDraft()}
        renderAttachmentAsThumbnail
        enableTagTouchable={buzzPostShareType === SPECIFIC_CONTEXT || buzzPostShareType === SPECIFIC_TEAM}
        copyUrlOnPress={() => BuzzDataHelper.getBuzzShareUrl(buzzPostId)}
        // A disabled button leaves its presses to the card: a second press on the bin would open the post.
        onPress={() => !rest.isDeleting && actions.open(post)}
        onPressSkillTag={() => actions.addSkillTagInFilter(post)}
        onDeleteAlert={actions.showDeleteBuzzAlert}
        setIsBuzzTooltipDisplayed={actions.setIsBuzzTooltipDisplayed}
      />
    </View>
  );
});
