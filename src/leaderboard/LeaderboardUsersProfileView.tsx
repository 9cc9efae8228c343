import { View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { readRecords } from '../core/lib/readValues';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { ScreenProps } from '../shell/registry';
import { AppTag } from '../ui/AppTag';
import { AppText, TextType } from '../ui/AppText';
import { DataFetchAndDisplayPattern } from '../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../ui/lists/List';
import { Bar, RoundBar } from '../ui/lists/placeholders/Bar';
import { useLoad } from '../ui/lists/useLoad';
import { UserProfileImage } from '../ui/pictures/UserProfileImage';
import { progressProps } from '../ui/progressProps';
import { thumbnailOf } from './LeaderboardRowItem';
import { getUserDetails } from './requests';
import { ScoreTag } from './ScoreTag';

type Person = NonNullable<ScreenProps<'LEADERBOARD_USERS_PROFILE_VIEW'>['route']['params']>;

const PICTURE = 80;

function UserCard({ person }: { person: Person }) {
  const { userFullName = '', userImage = '', userRank, userScore } = person;
  return (
    <View style={styles.card}>
      <View>
        <UserProfileImage name={userFullName} profileImage={thumbnailOf({ userImage })} size={PICTURE} />
        {userRank ? <AppTag text={userRank} textType={TextType.SSEMIBOLD} ctrStyle={styles.rank} /> : null}
      </View>
      <View style={styles.name}>
        <AppText type={TextType.MBOLD} numberOfLines={2}>
          {userFullName}
        </AppText>
        {userScore ? (
          <View style={styles.score}>
            <ScoreTag score={userScore} />
          </View>
        ) : null}
      </View>
    </View>
  );
}

const LeaderboardUsersProfilePlaceholder = () => (
  <View {...progressProps()}>
    <View style={styles.card}>
      <RoundBar size={PICTURE} />
      <Bar width={200} height={30} />
    </View>
    {[1, 2, 3, 4, 5, 6, 7, 8].map((row) => (
      <View key={row} style={styles.row}>
        <Bar width={100} height={20} />
        <Bar width={150} height={20} />
      </View>
    ))}
  </View>
);

const Separator = () => <View style={styles.separator} />;

/** What everybody may see of a colleague. */
export function LeaderboardUsersProfileView({ route }: ScreenProps<'LEADERBOARD_USERS_PROFILE_VIEW'>) {
  const person = route.params ?? { userId: AppHelper.getAppUser().userId };
  const load = useLoad({
    key: ['publicProfile', person.userId],
    load: () => getUserDetails(person.userId),
  });
  const { userName, organizationalMetaDataFields } = load.data ?? {};
  const rows = [
    { fieldName: CurrentLanguage.Language.profile.userId, fieldValue: userName ?? '' },
    ...readRecords(organizationalMetaDataFields),
  ];
  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={() => <LeaderboardUsersProfilePlaceholder />}
        showData={() => (
          <List
            items={rows}
            keyExtractor={({ fieldName }, index) => `${fieldName}-${index}`}
            ListHeaderComponent={<UserCard person={person} />}
            ItemSeparatorComponent={Separator}
            renderItem={({ item: { fieldName, fieldValue, listItemValue } }) => (
              <View style={styles.row}>
                <AppText type={TextType.SBOLD} numberOfLines={1}>
                  {fieldName}
                </AppText>
                <AppText type={TextType.MEDIUM} numberOfLines={2} style={styles.value}>
                  {listItemValue || fieldValue || '-'}
                </AppText>
              </View>
            )}
          />
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 20,
    padding: 20,
    marginBottom: 8,
    backgroundColor: Theme.WHITE,
  },
  rank: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    minWidth: 25,
    height: 25,
    paddingVertical: 0,
    paddingHorizontal: 4,
    justifyContent: 'center',
    backgroundColor: Theme.ACCENTCOLOR,
  },
  name: { width: '60%', gap: 8 },
  score: { alignSelf: 'flex-start' },
  row: { gap: 4, paddingHorizontal: 20, paddingVertical: 12 },
  value: { color: Theme.TEXTCOLORTWO },
  separator: { height: 1, marginHorizontal: 20, backgroundColor: Theme.BORDER2 },
});
