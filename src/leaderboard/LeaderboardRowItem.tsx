import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { SimpleFileHelper } from '../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppTag } from '../ui/AppTag';
import { AppText, TextType } from '../ui/AppText';
import { UserProfileImage } from '../ui/pictures/UserProfileImage';
import { raisedCard } from '../ui/raisedCard';
import { Touchable } from '../ui/Touchable';
import type { RankedUser } from './requests';
import { ScoreTag } from './ScoreTag';

export const ITEM_HEIGHT = 80;
/** Ranks above this one are written smaller, to fit into the badge. */
const LAST_LARGE_RANK = 100;

export const thumbnailOf = ({ userImage }: Pick<RankedUser, 'userImage'>) =>
  userImage ? SimpleFileHelper.getThumbnailUrl(userImage) : undefined;

interface LeaderboardRowItemProps {
  user: RankedUser;
  /** False for the signed-in person's own row below the list. */
  isList?: boolean;
  onPress: (user: RankedUser) => void;
  onRankPress?: (text: string) => void;
  disabled?: boolean;
}

/** A person's place in the ranking. The signed-in person's own row stands out. */
export const LeaderboardRowItem = memo(function LeaderboardRowItem(props: LeaderboardRowItemProps) {
  const { user, isList = false, onPress, onRankPress, disabled = false } = props;
  const { userFullName, userRank, userScore } = user;
  const isOwn = user.userId === AppHelper.getAppUser().userId;
  const showRank = () =>
    onRankPress?.(
      fillTerms(CurrentLanguage.Language.leaderBoard.userRankMessage, { userFullName, userRank }),
    );
  return (
    <Touchable
      onPress={() => onPress(user)}
      disabled={disabled}
      // One control for screen readers: the badge has nothing new for them.
      accessible
      testID={isList ? `leaderboard-user-${user.userId}` : 'leaderboard-own-standing'}
      style={[styles.row, isOwn && styles.own, isOwn && isList && styles.apart, !isList && styles.floating]}
    >
      <AppTag
        text={userRank || '-'}
        textType={(userRank ?? 0) > LAST_LARGE_RANK ? TextType.XSMEDIUM : TextType.SMEDIUM}
        textStyle={isOwn ? styles.ownRankText : styles.rankText}
        ctrStyle={[styles.rank, isOwn && styles.onCard]}
        disabled={typeof userRank !== 'number'}
        onPress={showRank}
      />
      <UserProfileImage
        name={userFullName}
        profileImage={thumbnailOf(user)}
        size={40}
        textType={TextType.BOLD}
      />
      <View style={styles.name}>
        <AppText type={TextType.BOLD} numberOfLines={1} style={isOwn && styles.ownName}>
          {userFullName}
        </AppText>
      </View>
      <ScoreTag score={userScore} isOnCard={isOwn} />
    </Touchable>
  );
});

const { Theme } = CurrentTheme;
const ownRank = AppHelper.isThubend() ? Theme.PRIMARYCOLOR : Theme.ACCENTCOLOR;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: ITEM_HEIGHT,
    paddingHorizontal: 16,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  own: { ...raisedCard, backgroundColor: Theme.LEADER_BOARD_CURRENT_USER_COLOR || Theme.ACCENTCOLOR },
  apart: { height: ITEM_HEIGHT - 12, marginVertical: 6, marginHorizontal: 8, paddingHorizontal: 8 },
  floating: { height: 60, marginHorizontal: 8, marginVertical: 8, paddingHorizontal: 8 },
  rank: {
    minWidth: 25,
    height: 25,
    paddingVertical: 0,
    paddingHorizontal: 4,
    alignSelf: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.ACCENTCOLOR,
  },
  onCard: { backgroundColor: Theme.WHITE },
  rankText: { color: AppHelper.isThubend() ? Theme.PRIMARYCOLOR : Theme.WHITE },
  ownRankText: { color: ownRank },
  name: { flex: 1 },
  ownName: { color: Theme.LEADER_BOARD_CURRENT_USER_NAME_COLOR || Theme.WHITE },
});
