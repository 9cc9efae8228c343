import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { AppText, TextType } from '../../../ui/AppText';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { useLoad } from '../../../ui/lists/useLoad';
import { raisedCard } from '../../../ui/raisedCard';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { Touchable } from '../../../ui/Touchable';
import type { CoachingSession } from '../../CoachingAPIHelper';
import { CoachingHistoryPlaceholder } from './CoachingHistoryPlaceholder';
import { coachingDateText, isBySkills } from './coachingProgress';
import { fetchCoachings } from './fetchCoachings';

const Separator = () => <View style={styles.separator} />;

/** All coachings that somebody has received. */
export function CoachingHistoryView({ navigation, route }: ScreenProps<'COACHING_HISTORY_VIEW'>) {
  const reporteeItem = route.params?.reporteeItem;
  const userId = reporteeItem?.userId || AppHelper.getAppUser().userId;
  const history = useLoad({
    key: ['coachingHistory', userId],
    load: () => fetchCoachings(userId),
  });
  const open = (coachingData: CoachingSession) =>
    navigateToScreen(
      navigation,
      isBySkills(coachingData) ? RouteNames.COACHING_HISTORY_DETAILED_VIEW : RouteNames.COACHING_DETAILS_VIEW,
      { coachingData, reporteeItem, isFromCoachingHistory: true },
    );
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration />
      <DataFetchAndDisplayPattern
        {...history}
        showFetchingMessage={() => <CoachingHistoryPlaceholder />}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.moduleEmptyVIEW}
            width={40}
            height={40}
            text={CurrentLanguage.Language.coach.coachingHistoryEmptyText}
            ctrStyle={styles.empty}
          />
        )}
        showData={() => (
          <List
            items={history.data ?? []}
            keyExtractor={({ coachingId }) => String(coachingId)}
            ItemSeparatorComponent={Separator}
            contentContainerStyle={styles.list}
            renderItem={({ item }) => (
              <Touchable onPress={() => open(item)} style={styles.row}>
                {item.coachUserName ? (
                  <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.coach}>
                    {`By ${item.coachUserName}`}
                  </AppText>
                ) : null}
                <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.date}>
                  {coachingDateText(item.coachingDate)}
                </AppText>
              </Touchable>
            )}
          />
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  empty: { backgroundColor: Theme.WHITE },
  list: { padding: 16 },
  separator: { height: 10 },
  row: {
    ...raisedCard,
    minHeight: 80,
    justifyContent: 'center',
    gap: 6,
    padding: 12,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: Theme.BORDER4,
  },
  coach: { color: Theme.TEXTCOLORFIVE },
  date: { color: Theme.GREY10 },
});
