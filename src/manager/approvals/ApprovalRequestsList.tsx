import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { isSamePage, type PageRequest, usePagedList } from '../../ui/lists/usePagedList';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { SearchInputView } from '../../ui/SearchInputView';
import type { ApprovalAction } from './ApprovalConstants';
import type { ApprovalListOptions, ApprovalPage, ApprovalRequest } from './ApprovalWorkflowAPIHelper';
import { LearnerRequestItem, type SetModalDetails } from './LearnerRequestItem';
import { requestKey } from './requestKey';

const LIMIT = 10;

type Answers = Record<string, ApprovalAction>;
/** Key for remembered answers: for a while, the server may still list answered requests as open. */
const PLACE = 'approvals';

interface ApprovalRequestsListProps {
  isLearner?: boolean;
  isHistory?: boolean;
  approvalRequestsApi: (options: ApprovalListOptions) => Promise<ApprovalPage>;
  setModalDetails: SetModalDetails;
  navigation: Navigation;
  /** Only the requests about this module or training. */
  filterEntityId?: number | string;
  /** Called when there is no request about `filterEntityId`. */
  onNothingFound?: () => void;
}

/** Requests for enrolments: the user's own, or those that wait for the user's answer. */
export function ApprovalRequestsList(props: ApprovalRequestsListProps) {
  const { isLearner = false, isHistory = false, approvalRequestsApi, setModalDetails, navigation } = props;
  const wantedId = Number(props.filterEntityId) || 0;
  const [searchText, setSearchText] = useState('');
  const [answers, setAnswers] = useState(() => withOwnWrites<Answers>(PLACE, {}));
  const answeredCount = useRef(0);
  const [isReady, setReady] = useState(false);

  const fetchPage = (offset: number) => approvalRequestsApi({ isLearner, offset, limit: LIMIT, searchText });

  /** The wanted request may be on any page. */
  const findWanted = async () => {
    let before: ApprovalRequest[] | undefined;
    for (let offset = 0; ; offset += LIMIT) {
      const { data, isTruncated } = await fetchPage(offset);
      const items = data.filter(({ entityId }) => Number(entityId) === wantedId);
      const isEnd = !isTruncated || data.length === 0 || isSamePage(data, before);
      if (items.length > 0 || isEnd) return { items, hasMore: false };
      before = data;
    }
  };

  const list = usePagedList<ApprovalRequest>({
    key: ['approvalRequests', isLearner, isHistory, wantedId, searchText],
    // The cursor is how many requests had been answered when the list began to load.
    loadPage: async ({ offset, cursor = answeredCount.current }: PageRequest) => {
      if (wantedId) return findWanted();
      // Requests answered since then have left the server's list, so the ones after them have moved up.
      const { data, isTruncated } = await fetchPage(offset - (answeredCount.current - cursor));
      return { items: data, hasMore: isTruncated, cursor };
    },
    getId: requestKey,
  });

  // Requests for external trainings are answered in the forms web app: reload after a visit there.
  useReloadOnFocus(list.refreshInPlace);

  const isNothingFound =
    wantedId !== 0 && searchText === '' && list.loadingState === LoadingState.FETCHED_BUT_EMPTY;
  const notifyNothingFound = useEffectEvent(() => props.onNothingFound?.());
  useEffect(() => {
    if (isNothingFound) notifyNothingFound();
  }, [isNothingFound]);
  if (!isReady && list.loadingState !== LoadingState.FETCHING) setReady(true);

  const keepAnswer = (request: ApprovalRequest, action: ApprovalAction) => {
    answeredCount.current += 1;
    const add = (held: Answers) => ({ ...held, [requestKey(request)]: action });
    setAnswers(add);
    rememberOwnWrite(PLACE, add);
  };

  const { module } = CurrentLanguage.Language;
  return (
    <View style={styles.tab}>
      {isReady && (
        <SearchInputView
          value={searchText}
          placeholderText={
            isLearner
              ? fillTerms(module.approvalApproverSearchPlaceholder)
              : module.approvalLearnerSearchPlaceholder
          }
          showLoadingMask
          onSubmit={setSearchText}
          onClear={() => setSearchText('')}
          containerStyle={styles.search}
          testID="approval-search"
        />
      )}
      <DataFetchAndDisplayPattern
        {...list}
        showFetchingMessage={() => <LoadingMask size={IndicatorSize.SMALL} />}
        showEmptyData={() => (
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.emptyApprovalList}
            width={EMPTY_VIEW_SVG_WIDTH}
            height={EMPTY_VIEW_SVG_HEIGHT}
            text={module.noRequests}
          />
        )}
        showData={() => (
          <List
            {...list}
            extraData={answers}
            onEndReachedThreshold={0.7}
            contentContainerStyle={styles.rows}
            keyExtractor={requestKey}
            renderItem={({ item }) => (
              <LearnerRequestItem
                module={item}
                isLearner={isLearner}
                isHistory={isHistory}
                navigation={navigation}
                setModalDetails={setModalDetails}
                answer={answers[requestKey(item)]}
                onAnswered={(action) => keepAnswer(item, action)}
              />
            )}
          />
        )}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  tab: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  search: { marginHorizontal: 16, marginVertical: 8, borderRadius: 8 },
  rows: { paddingBottom: 24 },
});
