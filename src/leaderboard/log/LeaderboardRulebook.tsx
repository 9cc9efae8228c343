import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { getLeaderboardConfiguration } from '../filters';
import { LeaderBoardLogItemView } from './LeaderBoardLogItemView';
import { LogPlaceholder } from './LogPlaceholder';
import { getLeaderboardPointDefinitions } from './requests';
import { getRuleBookRows } from './ruleBookRows';

/** The rule book: how many points each event earns. */
export function LeaderboardRulebook() {
  const load = useLoad({ key: ['leaderboardRules'], load: getLeaderboardPointDefinitions });
  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={LogPlaceholder}
        showData={() => (
          <List
            items={getRuleBookRows(load.data ?? [], getLeaderboardConfiguration().pointsTable)}
            keyExtractor={({ eventName }) => eventName}
            contentContainerStyle={styles.content}
            renderItem={({ item: { eventName, ...texts } }) => <LeaderBoardLogItemView {...texts} />}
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
