import { useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import type { SortOrder } from '../../ui/filters/sortKeys';
import { useOwedReload } from '../../ui/lists/useOwedReload';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { BuzzDataHelper } from '../BuzzDataHelper';
import { BuzzFilterHelper } from './BuzzFilterHelper';
import { type BuzzRights, takeRights } from './buzzRights';
import type { FeedFilter } from './feedFilters';

const PAGE = 10;

interface FeedQuery {
  contextId: number;
  buzzType: number;
  isModuleLevel: boolean;
  filter: FeedFilter;
  sortBy: number;
  order?: SortOrder;
  scrollToTop: () => void;
  isAtTop: () => boolean;
}

const isOwn = ({ createdBy }: BuzzPostItem) => String(createdBy) === String(AppHelper.getAppUser().userId);

/** Hides other people's drafts. */
export const filterDrafts = (posts: BuzzPostItem[]) => posts.filter((post) => !post.isDraft() || isOwn(post));

const getId = ({ buzzPostId }: BuzzPostItem) => buzzPostId;

/** The posts of one feed, page by page, and what the reader may do in it. */
export function useBuzzFeed({ contextId, buzzType, isModuleLevel, filter, ...options }: FeedQuery) {
  const { sortBy, order, scrollToTop, isAtTop } = options;
  const { contextIds, shareType, dateFilterType, relevanceFilters } = filter;
  const [rights, setRights] = useState<BuzzRights | null>(null);
  const tracker = useTrackLoadingTime();
  const isLogged = useRef(false);

  const query = {
    contextIds,
    buzzType,
    shareType,
    sortType: BuzzFilterHelper.getSelectedSortOption(sortBy, order),
    dateFilterType,
    relevanceFilters,
    isDraftIncluded: true,
    isModuleLevel,
  };
  const ask = async (skipCount: number) => {
    const { STUDENT, LEARNER } = AppHelper.UserContexts;
    const { buzzDataInstance, buzzData, serviceUrl } = await BuzzDataHelper.getBuzzPost({
      programId: 0,
      userContext: AppHelper.getAppUser().isK12Segment() ? STUDENT : LEARNER,
      contextId,
      takeCount: PAGE,
      skipCount,
      latestBuzzId: 0,
      ...query,
    });
    if (!isLogged.current) {
      isLogged.current = true;
      tracker.endTrackLoadingTime({
        module: 'LANDING PAGE',
        logSender: 'Riru Widget',
        logText: 'Riru Widget Loaded',
        additionalData: { serviceUrl },
      });
    }
    setRights(takeRights(buzzData.userSkillRoleInfo));
    return buzzDataInstance;
  };

  const posts = usePagedList<BuzzPostItem>({
    key: ['buzzPosts', contextId, query],
    getId,
    async loadPage({ cursor = { offset: 0, listed: [] } }) {
      // Skip pages that hold only other people's drafts, or posts that are listed already: new ones move them down.
      const listed: BuzzPostItem['buzzPostId'][] = cursor.listed;
      let firstBefore: BuzzPostItem['buzzPostId'] | undefined;
      for (let skipCount: number = cursor.offset; ; skipCount += PAGE) {
        const sent = await ask(skipCount);
        const items = filterDrafts(sent);
        // Some servers know only one page, and send it for every request.
        const isEnd = sent.length === 0 || getId(sent[0]) === firstBefore;
        firstBefore = sent[0]?.buzzPostId;
        const ids = items.map(getId);
        if (isEnd || ids.some((id) => !listed.includes(id))) {
          return {
            items,
            hasMore: !isEnd,
            cursor: { offset: skipCount + PAGE, listed: [...listed, ...ids] },
          };
        }
      }
    },
  });
  useAppEvent('feed:counted', ({ buzzPostId, ...counted }) => {
    const { viewCount, textReplyCount, audioReplyCount, videoReplyCount } = counted;
    // The user has just read the post.
    const counts = { viewCount, textReplyCount, audioReplyCount, videoReplyCount, isUnRead: false };
    posts.setItems((items) =>
      items.map((post) => (post.buzzPostId === buzzPostId ? new BuzzPostItem({ ...post, ...counts }) : post)),
    );
  });
  useAppEvent('ownUserChanged', () => {
    const user = AppHelper.getAppUser();
    const author = { authorName: user.getFullName(), authorProfileImage: user.getUserProfileImage() };
    posts.setItems((items) =>
      items.map((post) => (isOwn(post) ? new BuzzPostItem({ ...post, ...author }) : post)),
    );
  });
  // New posts would move whoever reads further down: these people get them once they are back at the top.
  const [isReaderAtTop, setReaderAtTop] = useState(true);
  /** Call this whenever the reader scrolls. */
  const showNews = () => setReaderAtTop(isAtTop());
  const hasNewPost = useRef(false);
  useAppEvent('feed:published', () => {
    hasNewPost.current = true;
  });
  // This event comes with `refreshFeed`, and both reloads share the first request. So this one comes first: it asks for
  // a single page.
  useRefreshEvents(['feed:published'], async () => {
    // This is called again after a lost connection: by then, people may be reading further down.
    if (!hasNewPost.current) return;
    hasNewPost.current = false;
    await posts.refresh();
    // Show the user their new post, which is at the top.
    scrollToTop();
  });
  const noteOutdated = useOwedReload(posts.refreshInPlace, {
    mayLoad: isReaderAtTop,
    cancel: posts.cancelRefresh,
  });
  const reload = (isOwnChange: boolean) => {
    // A new filter leads to the top without a scroll.
    showNews();
    noteOutdated(isOwnChange);
  };
  useAppEvent('feed:announced', () => reload(false));
  // What people have changed themselves is shown at once, wherever they are reading.
  useAppEvent('refreshFeed', () => reload(true));
  return { posts, rights, showNews };
}
