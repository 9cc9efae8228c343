import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { OJTType } from '../../models/evaluationKinds';
import { pushScreen } from '../../shell/navigation/NavigationHelper';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { Touchable } from '../../ui/Touchable';
import { type OJT, OJTAPIHelper } from '../OJTAPIHelper';
import { OJTStatus } from '../ojtVocabulary';
import { OJTDetailsModal } from './OJTDetailsModal';
import type { OJTTabItem } from './OJTHelper';
import { OJTListItem } from './OJTListItem';
import { OtpItem } from './OtpItem';
import type { StatusOption } from './ojtLooks';
import { useLiveCode } from './useLiveCode';

const PAGE = 10;

interface OJTListViewProps {
  ojtTabItem: OJTTabItem;
  /** The navigation of the screen, not of the tab. */
  navigation: Navigation;
  searchText: string;
  status: StatusOption;
  onClickHistory: (type: string) => void;
  isHistory: boolean;
  /** The training whose details are unfolded at first. */
  ojtIdToExpand?: number | string;
}

const keyOf = ({ id, evaluationId, evaluateeId }: OJT) => `${id}/${evaluationId}/${evaluateeId}`;

const { NOT_STARTED, IN_PROGRESS, OBSERVATION, CONCLUDED, READY_REATTEMPT, COMPLETED } = OJTStatus;
const ENDED: OJTStatus[] = [OBSERVATION, CONCLUDED, COMPLETED];

/** The trainings that somebody takes, or those that they conduct, with all actions for them. */
export function OJTListView(props: OJTListViewProps) {
  const { ojtTabItem, navigation, searchText, status, isHistory, ojtIdToExpand } = props;
  const { type } = ojtTabItem;
  const box = useRef<ModalBoxHandle>(null);
  const [selected, setSelected] = useState<OJT>();
  const [isBusy, setBusy] = useState(false);

  const wanted = status.value === OJTStatus.SHOW_ALL ? '' : status.value;
  const list = usePagedList<OJT>({
    key: ['ojts', type, searchText, wanted],
    loadPage: async ({ offset }) => {
      const { data, isTruncated } = await OJTAPIHelper.ojtList(type, offset, PAGE, searchText, wanted);
      return { items: data, hasMore: isTruncated };
    },
    getId: keyOf,
  });
  const hasCode = type === OJTType.TAKE && !isHistory;
  const code = useLiveCode(hasCode, list.refreshInPlace);
  useAppEvent('refreshOjtList', list.refreshInPlace);
  useOnNotification('OJT_TAB_VIEW', list.refresh);
  // A session may have begun or ended though its reply was lost: reload on each visit.
  useReloadOnFocus(list.refreshInPlace);

  useEffect(() => {
    if (selected) box.current?.open();
  }, [selected]);
  const listed = selected && list.items.find((one) => keyOf(one) === keyOf(selected));
  const hasEnded = listed !== undefined && ENDED.includes(listed.status);
  // The box would go on offering to start a training that has ended on another device.
  useEffect(() => {
    if (hasEnded) box.current?.close();
  }, [hasEnded]);

  const refreshAll = () => {
    void list.refresh();
    void code.refresh();
  };

  const whileBusy = async (work: () => Promise<unknown>, onDone: () => void) => {
    setBusy(true);
    try {
      await work();
      // The inbox counts these trainings, too, and has to reload.
      fireRefreshEvents('endedTraining');
      onDone();
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);
      // The server may have done this anyway, and would refuse a second try: load the current state.
      void list.refreshInPlace();
    } finally {
      setBusy(false);
    }
  };
  const showDone = (text: string) =>
    showSnackbar({ text: fillTerms(text), backgroundColor: CurrentTheme.Theme.SUCCESS });

  const reset = (ojt: OJT) =>
    whileBusy(
      () => OJTAPIHelper.resetOjt(ojt.id, ojt.evaluationId, ojt.evaluateeId, ojt.attemptCount ?? 0),
      () => {
        if (ojt.status === OBSERVATION || ojt.status === CONCLUDED) {
          showDone(CurrentLanguage.Language.ojt.ojtResetSuccessfully);
        } else if (navigation.isFocused()) setSelected({ ...ojt, completionProgress: 0 });
      },
    );
  const askToReset = (ojt: OJT) => {
    const { common, ojt: texts } = CurrentLanguage.Language;
    AppAlert.show({
      title: `${texts.reEvaluate}?`,
      message: fillTerms(texts.reEvaluateQuestion),
      positiveText: common.cancelText,
      negativeText: texts.reEvaluate,
      onNegative: () => void reset(ojt),
      isCancelable: true,
    });
  };
  const complete = ({ evaluationId, evaluateeId }: OJT) =>
    whileBusy(
      () => OJTAPIHelper.markOjtAsComplete(evaluationId, evaluateeId),
      () => showDone(CurrentLanguage.Language.ojt.ojtMarkedAsCompleted),
    );
  const viewLastResponse = (ojt: OJT) =>
    navigation.isFocused() &&
    pushScreen(navigation, RouteNames.OJT_WEB_VIEW, {
      postMessageType: 'OJT_CHECK_LIST_HISTORY',
      ojt,
      fromHistory: true,
    });

  const nextSteps: { [Status in OJTStatus]?: (ojt: OJT) => void } = {
    [NOT_STARTED]: setSelected,
    [IN_PROGRESS]: setSelected,
    [OBSERVATION]: askToReset,
    [READY_REATTEMPT]: reset,
    [CONCLUDED]: complete,
    [COMPLETED]: viewLastResponse,
  };

  const { common, explore, ojt: texts } = CurrentLanguage.Language;
  const isNarrowed = searchText !== '' || (!isHistory && wanted !== '');
  const emptyText = isHistory ? texts.ojtHistoryEmptyText : texts.ojtEmptyText;
  return (
    <View style={styles.tab}>
      {!isHistory && (
        <View style={styles.header}>
          {hasCode && code.data ? <OtpItem verificationData={code.data} /> : <View style={styles.space} />}
          <Touchable
            accessibilityLabel={texts.history}
            onPress={() => props.onClickHistory(type)}
            testID={`ojt-history-${type}`}
            style={styles.history}
          >
            <AppText type={TextType.SEMIBOLD} style={styles.historyText}>
              {texts.history}
            </AppText>
          </Touchable>
        </View>
      )}
      <DataFetchAndDisplayPattern
        {...list}
        refresh={refreshAll}
        showFetchingMessage={() => <LoadingMask text={common.fetchingView.loadingText} />}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.ojtEmptyView}
            width={EMPTY_VIEW_SVG_WIDTH}
            height={EMPTY_VIEW_SVG_HEIGHT}
            text={fillTerms(isNarrowed ? explore.emptyView.searchResultsNotAvailable : emptyText)}
          />
        )}
        showData={() => (
          <List
            {...list}
            refresh={refreshAll}
            onEndReachedThreshold={0.7}
            contentContainerStyle={styles.rows}
            keyExtractor={keyOf}
            renderItem={({ item }) => (
              <OJTListItem
                ojtItem={item}
                ojtType={type}
                onPressItem={(ojt) => nextSteps[ojt.status]?.(ojt)}
                onReset={askToReset}
                navigateToViewLastResponse={viewLastResponse}
                shouldCollapse={item.id !== ojtIdToExpand}
              />
            )}
          />
        )}
      />
      {selected && (
        <OJTDetailsModal
          forwardedRef={box}
          ojt={selected}
          onClose={() => setSelected(undefined)}
          onFailed={() => void list.refreshInPlace()}
          navigation={navigation}
        />
      )}
      {isBusy && <LoadingMask style={styles.cover} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tab: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  space: { flex: 1 },
  history: { minHeight: 44, justifyContent: 'center' },
  historyText: { color: Theme.PRIMARYCOLOR },
  rows: { paddingTop: 6, paddingBottom: 16 },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
});
