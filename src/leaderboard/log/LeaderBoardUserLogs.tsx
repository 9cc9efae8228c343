import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { LeaderBoardLog } from './LeaderBoardLog';
import { LeaderBoardLogItemView } from './LeaderBoardLogItemView';
import { LogPlaceholder } from './LogPlaceholder';
import { getLeaderboardLog, PAGE_SIZE } from './requests';

/** What has earned the signed-in person points. */
export function LeaderBoardUserLogs() {
  const { items, ...load } = usePagedList({
    key: ['leaderboardLog', AppHelper.getAppUser().userId],
    loadPage: ({ offset }) => getLeaderboardLog(offset),
    pageSize: PAGE_SIZE,
  });
  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={LogPlaceholder}
        showData={() => (
          <List
            {...load}
            items={items}
            // Two events may have the same date.
            keyExtractor={({ eventDate }, index) => `${eventDate}-${index}`}
            contentContainerStyle={styles.content}
            renderItem={({ item }) => {
              const log = new LeaderBoardLog(item);
              return log.hasPoints ? (
                <LeaderBoardLogItemView
                  pointsText={log.getPointsText()}
                  descriptionText={log.getEventDescriptionText()}
                  completedDateText={log.getCompletedDateText()}
                />
              ) : null;
            }}
          />
        )}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  content: { paddingBottom: 16 },
});
