import { memo } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { ColorHelper } from '../core/theme/ColorHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppTag } from '../ui/AppTag';
import { AppText, TextType } from '../ui/AppText';
import { UserProfileImage } from '../ui/pictures/UserProfileImage';
import { Touchable } from '../ui/Touchable';
import { hasLargeTexts } from '../ui/textScale';
import { thumbnailOf } from './LeaderboardRowItem';
import type { RankedUser } from './requests';
import { ScoreTag } from './ScoreTag';

/** The height of the podium's step for each rank, from 1. */
const STEPS = [44, 44, 28, 16];
/** In windows lower than this the podium is smaller, so that the points can be seen without scrolling. */
const LOW_WINDOW = 600;

interface LeaderboardTopUsersViewProps {
  /** In the order in which they stand: the second, the first, the third. */
  users: RankedUser[];
  onPress: (user: RankedUser) => void;
  disabled?: boolean;
}

/** The best three on their podium. */
export const LeaderboardTopUsersView = memo(function LeaderboardTopUsersView({
  users,
  onPress,
  disabled = false,
}: LeaderboardTopUsersViewProps) {
  const { height } = useWindowDimensions();
  if (users.length === 0) return null;
  const scale = height < LOW_WINDOW && !hasLargeTexts() ? 0.7 : 1;
  return (
    <View style={[styles.podium, { paddingTop: 20 * scale }]}>
      {users.map((user) => {
        const { userId, userFullName, userRank, userScore } = user;
        return (
          <Touchable
            key={userId}
            onPress={() => onPress(user)}
            disabled={disabled}
            testID={`leaderboard-top-${userRank}`}
            style={styles.column}
          >
            <View>
              <UserProfileImage
                name={userFullName}
                profileImage={thumbnailOf(user)}
                size={(userRank === 1 ? 90 : 70) * scale}
              />
              <AppTag
                text={userRank ?? '-'}
                textType={TextType.SBOLD}
                textStyle={styles.rankText}
                ctrStyle={styles.rank}
              />
            </View>
            <AppText type={TextType.SBOLD} numberOfLines={2} style={styles.name}>
              {userFullName}
            </AppText>
            <ScoreTag score={userScore} />
            <View style={[styles.step, { height: (STEPS[userRank ?? 3] ?? 16) * scale }]} />
          </Touchable>
        );
      })}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  podium: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingHorizontal: 12,
    borderBottomWidth: 1,
    borderColor: Theme.BORDER2,
  },
  column: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 3 },
  rank: {
    position: 'absolute',
    bottom: 0,
    end: -2,
    minWidth: 26,
    height: 26,
    paddingVertical: 0,
    paddingHorizontal: 4,
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: Theme.BACKGROUNDCOLOR,
    backgroundColor: Theme.ACCENTCOLOR,
  },
  rankText: { color: AppHelper.isThubend() ? Theme.PRIMARYCOLOR : Theme.WHITE },
  name: { minHeight: 36, textAlign: 'center' },
  step: {
    alignSelf: 'stretch',
    marginTop: 6,
    borderTopStartRadius: 8,
    borderTopEndRadius: 8,
    backgroundColor: ColorHelper(Theme.ACCENTCOLOR).alpha(0.25).css(),
  },
});
