import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ScreenProps } from '../../shell/registry';
import { useLazyBox } from '../../shell/useLazyBox';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppDropdownButton } from '../../ui/AppDropdownButton';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { useLoadOn } from '../../ui/lists/useLoadOn';
import { usePagedList } from '../../ui/lists/usePagedList';
import { SearchInputView } from '../../ui/SearchInputView';
import {
  type EnrollableReportee,
  getAvailableManagerTypes,
  getMyReporteesToEnroll,
  type ManagerType,
  REPORTEES_ON_A_PAGE,
} from '../ReporteeEnrollmentAPIHelper';
import { EnrollReporteeCard } from './EnrollReporteeCard';
import { getReporteeEnrolment } from './getReporteeEnrolment';
import { filterReportees, mapFilters } from './reporteeFields';
import { useReporteeEnrolment } from './useReporteeEnrolment';

/** About what a large window holds: while a filter leaves fewer cards, further pages are loaded. */
const ENOUGH_CARDS = 6;

const keyOf = ({ userId }: EnrollableReportee) => String(userId);
const waiting = () => <LoadingMask size={IndicatorSize.SMALL} />;
const nobody = () => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.emptyReportees}
    width={300}
    height={140}
    text={CurrentLanguage.Language.module.noReporteesFound}
  />
);

interface ReporteesProps extends ScreenProps<'ENROLL_REPORTEES_TO_MODULE'> {
  managerTypeId: number;
  enrolment: ReturnType<typeof useReporteeEnrolment>;
}

/** The reportees of one manager type, with their own search and filters. */
function Reportees({ navigation, route, managerTypeId, enrolment }: ReporteesProps) {
  const { moduleData, batch } = route.params!;
  const { moduleId } = moduleData;
  const batchId = batch?.batchId ?? 0;
  const list = usePagedList<EnrollableReportee>({
    key: ['reporteesToEnroll', AppHelper.getAppUser().userId, moduleId, batchId, managerTypeId],
    loadPage: ({ page }) => getMyReporteesToEnroll(moduleId, batchId, managerTypeId, page),
    getId: keyOf,
  });
  const { busyUserId, enroll, unEnroll } = enrolment;

  const [searchText, setSearchText] = useState('');
  const [applied, setApplied] = useState<FilterCategory[] | null>(null);
  const found = useMemo(() => mapFilters(list.items.slice(0, REPORTEES_ON_A_PAGE)), [list.items]);
  const categories = applied ?? found;
  const shown = useMemo(
    () => filterReportees(list.items, searchText, categories),
    [list.items, searchText, categories],
  );
  const isLoadingOn = useLoadOn(list, list.items.length > 0 && shown.length < ENOUGH_CARDS);

  const panel = useLazyBox();
  const hasFilters = categories.length > 0;
  useEffect(() => {
    navigation.setParams({ toggleFilter: hasFilters ? panel.open : undefined });
  }, [navigation, hasFilters, panel.open]);
  const cardList = useRef<ListRef<EnrollableReportee>>(null);
  const showFirst = () => cardList.current?.scrollToOffset({ offset: 0, animated: true });
  const onFilterApply = (chosen: FilterCategory[]) => {
    setApplied(chosen);
    panel.close();
    showFirst();
  };
  const search = (text: string) => {
    setSearchText(text);
    showFirst();
  };

  const change = async (work: typeof enroll, reportee: EnrollableReportee) => {
    // The server may have done this anyway, and would refuse a second try: load the current state.
    if (!(await work(reportee))) void list.refreshInPlace();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: `enroll` and `unEnroll` do the same each time
  const draw = useCallback(
    ({ item }: { item: EnrollableReportee }) => {
      const state = getReporteeEnrolment(item, moduleData, batch);
      return (
        <EnrollReporteeCard
          reportee={item}
          enrolment={state}
          isBusy={busyUserId === item.userId}
          isDisabled={busyUserId !== null}
          onPress={() => void change(state.action === 'enroll' ? enroll : unEnroll, item)}
        />
      );
    },
    [moduleData, batch, busyUserId],
  );
  const cards = () => {
    if (shown.length === 0 && isLoadingOn) return waiting();
    if (shown.length === 0 && list.hasNextPageFailed) return <LoadFailureView retry={list.retryNextPage} />;
    if (shown.length === 0) return nobody();
    return (
      <List
        areRowsReused
        {...list}
        ref={cardList}
        items={shown}
        keyExtractor={keyOf}
        renderItem={draw}
        onEndReachedThreshold={0.5}
      />
    );
  };
  return (
    <>
      <SearchInputView
        value={searchText}
        placeholderText={CurrentLanguage.Language.module.searchByUser}
        showLoadingMask
        onSubmit={search}
        onClear={() => search('')}
        containerStyle={styles.search}
        testID="reportee-search"
      />
      <View style={styles.cards}>
        <DataFetchAndDisplayPattern
          {...list}
          showFetchingMessage={waiting}
          showEmptyData={nobody}
          showData={cards}
        />
      </View>
      {panel.isNeeded && (
        <AppTwoLevelFilters
          forwardedRef={panel.ref}
          categories={categories}
          multiSelectOptionEnabled
          canChangeExternally
          onCancel={panel.close}
          onApply={onFilterApply}
          onReset={onFilterApply}
        />
      )}
    </>
  );
}

/** A manager enrols reportees in a module or in one batch of it. */
export function EnrollReporteesToModule(props: ScreenProps<'ENROLL_REPORTEES_TO_MODULE'>) {
  const types = useLoad<ManagerType[]>({
    key: ['managerTypesToEnroll', AppHelper.getAppUser().userId],
    load: getAvailableManagerTypes,
  });
  const [position, setPosition] = useState(0);
  // Not part of `Reportees`, so that a running enrolment continues when another manager type is chosen.
  const enrolment = useReporteeEnrolment({ ...props.route.params!, navigation: props.navigation });
  const dropdown = useRef<ModalBoxHandle>(null);

  const reportees = () => {
    const { managerTypeId, managerTypeName } = types.data![position];
    return (
      <>
        <AppDropdownButton
          text={managerTypeName}
          canRenderGradient={false}
          canUppercaseText={false}
          arrowColor={CurrentTheme.Theme.NEUTRALCOLOR}
          onPress={() => dropdown.current?.open()}
          containerStyle={styles.type}
          innerContainerStyle={styles.typeBox}
          textStyle={styles.typeText}
        />
        <Reportees key={managerTypeId} {...props} managerTypeId={managerTypeId} enrolment={enrolment} />
        <AppDropdown
          modalRef={dropdown}
          data={types.data!}
          displayValueKey="managerTypeName"
          idValueKey="managerTypeId"
          activeIndex={position}
          onItemSelect={(_, index) => {
            dropdown.current?.close();
            setPosition(index);
          }}
        />
      </>
    );
  };
  return (
    <View style={styles.screen}>
      <DataFetchAndDisplayPattern
        {...types}
        showFetchingMessage={waiting}
        showEmptyData={nobody}
        showData={reportees}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  type: { alignSelf: 'center', width: '60%', height: 36, marginTop: 12 },
  typeBox: { borderWidth: 1, borderColor: Theme.SILVER, backgroundColor: Theme.WHITE },
  typeText: { color: Theme.TEXTCOLOR },
  search: { height: 44, marginHorizontal: 16, marginVertical: 12, borderRadius: 8 },
  cards: { flex: 1 },
});
