import { useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useLoad } from '../../ui/lists/useLoad';
import { useReloadOnFocus } from '../../ui/lists/useReloadOnFocus';
import { AssessmentRequestSortKeys, type RequestOrder } from './AssessmentRequestSortKeys';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import { getAssessmentRequests } from './requests';
import { defaultSortPendingRequest } from './SkillAssessmentRequestHelper';

const PAGE_SIZE = 20;
const { REQUESTED_ON, ASC } = AssessmentRequestSortKeys;
const { IN_PROGRESS, NOT_STARTED, COMPLETED } = AssessmentRequestStatus;

/**
 * The requests of the manager's reportees, all or only the pending ones. The server has no paging: to load
 * more, the hook requests a longer list.
 */
export function useAssessmentRequests(isPending: boolean, order: RequestOrder | null) {
  const pageSize = useRef(PAGE_SIZE);
  const [isLoadingNextPage, setLoadingNextPage] = useState(false);
  const load = useLoad({
    key: ['assessmentRequests', AppHelper.getAppUser().userId, isPending, order],
    load: async () => {
      const size = pageSize.current;
      const rows = await getAssessmentRequests({
        pageSize: size,
        orderBy: isPending || order ? REQUESTED_ON : '',
        orderByType: order ?? ASC,
        assessmentStatuses: isPending
          ? ['', IN_PROGRESS, NOT_STARTED]
          : [IN_PROGRESS, NOT_STARTED, COMPLETED],
      });
      return {
        rows: isPending || order ? rows : defaultSortPendingRequest(rows),
        hasMore: rows.length >= size,
      };
    },
    isEmpty: ({ rows }) => rows.length === 0,
  });
  const { data, refresh } = load;

  useReloadOnFocus(refresh);

  const loadNextPage = async () => {
    if (!data?.hasMore || isLoadingNextPage) return;
    pageSize.current = data.rows.length + PAGE_SIZE;
    setLoadingNextPage(true);
    await refresh();
    setLoadingNextPage(false);
  };
  return {
    ...load,
    items: data?.rows ?? [],
    isRefreshing: load.isRefreshing && !isLoadingNextPage,
    isLoadingNextPage,
    loadNextPage,
  };
}
