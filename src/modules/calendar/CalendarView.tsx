import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { getAllProviders } from '../../models/module/requests';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import {
  DataFetchAndDisplayPattern,
  LoadFailureView,
  LoadingState,
} from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { Touchable } from '../../ui/Touchable';
import { useToday } from '../../ui/useToday';
import type { CalendarFilterOption } from './CalendarEntry';
import { CalendarFilters } from './CalendarFilters';
import { buildCalendarFilters, ENROLLED, getUserIdsFromSelectedFilters, UPCOMING } from './calendarFilters';
import { createCalendar } from './createCalendar';
import { dayKey, monthOf } from './days';
import { LearnerModulesCalendarView } from './LearnerModulesCalendarView';
import { LearnerModulesListView } from './LearnerModulesListView';
import {
  getModulesForCalendar,
  getMyReporteesForCalendar,
  getUpcomingModulesForCalendar,
  type ManagerType,
} from './requests';

export const views = { CALENDAR_VIEW: 'calendar', LIST_VIEW: 'list' } as const;

/** Everybody can choose between two calendars. Managers get more choices once their people have loaded. */
function useFilterChoices(managerTypes: ManagerType[] | undefined) {
  const { userId, hasReportees } = AppHelper.getAppUser();
  const people = useLoad({
    key: ['calendarReportees', userId],
    load: getMyReporteesForCalendar,
    isEnabled: hasReportees === true,
  });
  const choices = useMemo(
    () => buildCalendarFilters(managerTypes ?? [], people.data ?? []),
    [managerTypes, people.data],
  );
  const hasFailed = people.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  return { ...choices, retryPeople: hasFailed ? people.retry : undefined };
}

/** The user's own calendar, the modules that are open to enrolment, or the calendar of a manager's people. */
export function CalendarView({ navigation, route }: ScreenProps<'CALENDAR_VIEW'>) {
  const today = useToday();
  const [date, setDate] = useState(today);
  const [lastToday, setLastToday] = useState(today);
  if (today !== lastToday) {
    setLastToday(today);
    if (date === lastToday) setDate(today);
  }
  const [mainId, setMainId] = useState(ENROLLED);
  const [subId, setSubId] = useState('');
  const [managerTypes, setManagerTypes] = useState<ManagerType[]>();
  const [hasOpened, setOpened] = useState(false);
  const { main, sub, retryPeople } = useFilterChoices(managerTypes);
  const subOptions = sub[mainId];
  const selectedSubFilter = subOptions?.find(({ id }) => id === subId);
  const isUpcoming = mainId === UPCOMING;

  const { currentView = views.CALENDAR_VIEW } = route.params ?? {};
  const handleSwitch = useEffectEvent(() =>
    navigation.setParams({
      currentView: currentView === views.LIST_VIEW ? views.CALENDAR_VIEW : views.LIST_VIEW,
    }),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: sets up the header once
  useEffect(() => {
    navigation.setParams({ handleSwitch: () => handleSwitch(), currentView: views.CALENDAR_VIEW, views });
    void getAllProviders().catch(() => []);
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the two ids stand for the options
  const calendar = useMemo(() => {
    if (isUpcoming) return createCalendar(getUpcomingModulesForCalendar, true);
    const userIds = getUserIdsFromSelectedFilters(subOptions, selectedSubFilter);
    return createCalendar(async (range) => {
      const loaded = await getModulesForCalendar(range, { userIds, isOwn: mainId === ENROLLED });
      setManagerTypes((held) => held ?? loaded.managerTypes);
      return loaded;
    });
  }, [mainId, subId]);
  const { days, isLoaded, months, isLoading, hasFailed } = calendar.use();
  const month = monthOf(date);
  const isThere = isUpcoming ? isLoaded : months.has(month);
  const load = () => {
    void calendar.show(month);
    void retryPeople?.();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: `load` is a new function at each render
  useEffect(load, [calendar, month]);
  useRefreshEvents(['refreshTodo', 'refreshLearners'], () => calendar.refresh(month));
  if (isLoaded && !hasOpened) setOpened(true);

  const returnToThisMonth = () => month !== monthOf() && setDate(dayKey());
  const onMainFilterChange = ({ id }: CalendarFilterOption) => {
    setMainId(id);
    setSubId(id === mainId ? subId : (sub[id]?.[0].id ?? ''));
    returnToThisMonth();
  };

  const texts = CurrentLanguage.Language.calendar;
  const loadingText = fillTerms(isUpcoming ? texts.loadingUpcomingModules : texts.loadingCalendarModules);
  const waiting =
    hasFailed && !isLoading ? <LoadFailureView retry={load} /> : <LoadingMask text={loadingText} />;
  const Mode = currentView === views.LIST_VIEW ? LearnerModulesListView : LearnerModulesCalendarView;

  const showData = () => (
    <View style={styles.page}>
      <CalendarFilters
        mainOptions={main}
        subOptionsMap={sub}
        selectedMainFilter={main.find(({ id }) => id === mainId)}
        selectedSubFilter={selectedSubFilter}
        onMainFilterChange={onMainFilterChange}
        onSubFilterChange={({ id }) => setSubId(id)}
      />
      <Mode
        modules={days}
        date={date}
        onDateChange={setDate}
        navigation={navigation}
        showUserFullName={selectedSubFilter?.isAllReportees}
        waiting={isThere ? undefined : waiting}
      />
      {isThere && isLoading && (
        <View style={styles.line}>
          <LoadingMask
            animate={false}
            size={IndicatorSize.SMALL}
            color={Theme.WHITE}
            style={styles.spinner}
          />
          <AppText type={TextType.SNORMAL} style={styles.lineText}>
            {loadingText}
          </AppText>
        </View>
      )}
      {isThere && hasFailed && !isLoading && (
        <Touchable onPress={load} style={styles.line}>
          <AppText type={TextType.SNORMAL} style={styles.lineText}>
            {texts.loadingFailed}
          </AppText>
          <AppText type={TextType.SBOLD} style={styles.lineText}>
            {CurrentLanguage.Language.common.tryAgainText}
          </AppText>
        </Touchable>
      )}
    </View>
  );
  const failed = hasFailed && !isLoading ? LoadingState.OFFLINE_NOT_AVAILABLE : LoadingState.FETCHING;
  return (
    <DataFetchAndDisplayPattern
      loadingState={hasOpened ? LoadingState.FETCHED_AND_AVAILABLE : failed}
      retry={load}
      showData={showData}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 16,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  lineText: { color: Theme.WHITE },
  spinner: { flex: 0, backgroundColor: Theme.TRANSPARENT },
});
