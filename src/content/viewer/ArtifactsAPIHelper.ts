import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readNumber } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { withQuery } from '../../core/lib/withQuery';
import { expectReply } from '../../core/requests/expectReply';
import { rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { getJson, postJson } from '../../core/requests/request';
import { sendKeepalive } from '../../core/requests/sendKeepalive';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import type { ArtifactRecord } from '../../models/module/ArtifactModule';
import { buildSettings } from '../../platform/buildSettings';

type ItemId = number | string;

export interface ArtifactReview {
  userId: number;
  /** 1 to 5. */
  rating: number;
  comments?: string | null;
  /** In UTC. */
  reviewedOn: string;
  userName: string;
  userDisplayName: string;
  profilePic?: string | null;
}

export interface ArtifactReviews {
  results: ArtifactReview[];
  totalCount: number;
  averageOfRating: number;
}

interface TrackReply {
  analyticsId: number;
  isComplete: boolean;
}

interface PageOfItem {
  moduleId: ItemId;
  skip: number;
  defaultArtifactCount: number;
}

const PROBE_LIMIT = 5000;
/** Seconds before the end of a video that count as its end: the duration in its record is a rounded one. */
const END = 2;

const itemsUrl = (path: string, query: Record<string, unknown> = {}) =>
  AppHelper.getApiUrl(withQuery(`api/artifacts/${path}`, query));

const placeOf = (moduleId: ItemId) => `content item ${moduleId}`;

/**
 * Remembers where a video was left. The server may still send one of the positions from `before`, and the next
 * visit would save that as the newest. A video that was watched to its end starts from the beginning.
 */
export const rememberPosition = (moduleId: ItemId, before: number[], position: number) =>
  rememberOwnWrite<ArtifactRecord>(placeOf(moduleId), (held) => {
    if (!before.includes(readNumber(held.lastPlayedDuration, 0))) return held;
    const duration = readNumber(held.duration, 0) || Number.POSITIVE_INFINITY;
    return { ...held, lastPlayedDuration: position < duration - END ? position : 0 };
  });

/** The requests about articles, videos and podcasts. */
export const ArtifactsAPIHelper = {
  getArtifacts: async (
    { artifactId, viewSource }: { artifactId: ItemId; viewSource: string },
    clientSkillId: ItemId = '',
  ) =>
    withOwnWrites(
      placeOf(artifactId),
      await expectReply(
        getJson<ArtifactRecord | null>(
          itemsUrl(urlPart(artifactId), { view: true, viewSource, clientSkillId }),
        ),
      ),
    ),

  /** Reports the time spent on a visit. The reply to the first report has the id that later ones need. */
  trackArtifact: ({
    moduleId,
    artifactAnalyticsId = 0,
    timeSpentInSeconds,
    lastPlayedDuration = 0,
    isLeavingApp = false,
  }: {
    moduleId: ItemId;
    artifactAnalyticsId?: number;
    timeSpentInSeconds: number;
    lastPlayedDuration?: number;
    /** The browser may close the page before the reply arrives. */
    isLeavingApp?: boolean;
  }) => {
    const serviceUrl = itemsUrl(`${urlPart(moduleId)}/track`, {
      analyticsId: artifactAnalyticsId,
      timeSpent: timeSpentInSeconds,
      lastPlayedDuration,
    });
    return expectReply<TrackReply>(
      isLeavingApp
        ? sendKeepalive({ serviceUrl }).then((text) => parseJson<TrackReply>(text) ?? null)
        : getJson(serviceUrl),
    );
  },

  getArtifactsRatingAndComments: ({ moduleId, skip, defaultArtifactCount }: PageOfItem) =>
    getJson<ArtifactReviews | null>(
      itemsUrl(`${urlPart(moduleId)}/reviews`, { skip, limit: defaultArtifactCount }),
    ),

  getSimilarArtifact: ({ moduleId, skip, defaultArtifactCount }: PageOfItem) =>
    expectReply(
      getJson<{ results: ArtifactRecord[]; count: number } | null>(
        itemsUrl(`${urlPart(moduleId)}/similar`, { skip, limit: defaultArtifactCount }),
      ),
    ),

  getSharableLinkForArtifact: (artifactId: ItemId, artifactType: string, artifactName: string) =>
    getJson<string>(itemsUrl('getSharableLinkForArtifact/', { artifactId, artifactType, artifactName })),

  addArtifactRatingAndComments: async (review: { artifactId: ItemId; rating: number; comments: string }) =>
    throwIfRefused(await postJson(itemsUrl('addreviews'), review)),

  /** Rejects if YouTube can't be reached. `no-cors` hides the reply from the app, but any reply is enough. */
  checkIsYoutubePlayable: async () => {
    // Without a host, the request would go to the app's own server, which always replies.
    if (!buildSettings.YOUTUBE_URL) throw new Error('No address for YouTube');
    const abort = new AbortController();
    const timer = setTimeout(() => abort.abort(), PROBE_LIMIT);
    try {
      const address = `${buildSettings.YOUTUBE_URL.replace(/\/$/, '')}/iframe_api`;
      await fetch(address, { mode: 'no-cors', signal: abort.signal });
    } finally {
      clearTimeout(timer);
    }
  },
};
