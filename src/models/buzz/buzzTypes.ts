export const BuzzPostStatus = { DRAFT: 1, PUBLISHED: 2 } as const;

/** Who sees a post. */
export const ShareTypes = {
  NO_TYPE: 0,
  SPECIFIC_PROGRAM: 1,
  SPECIFIC_AUDIENCE: 2,
  SPECIFIC_CONTEXT: 3,
  SPECIFIC_TEAM: 4,
  ALL: 5,
  SPECIFIC: 6,
  SPECIFIC_MODULE: 7,
} as const;

export const BuzzPostContextTypes = { SPECIFIC: 0, SKILL: 1, COURSE: 2, BATCH: 3, TEAM: 4 } as const;

/** What a post shares. */
export const BuzzPostActionContextTypes = { ARTIFACT: 1, MODULE: 2 } as const;

export const RelevanceFilters = { POSTED_BY_ME: 1, POSTED_BY_OTHERS: 2, COMMENTED_BY_ME: 3 } as const;

/** Why a post does not open. */
export const BuzzErrorTypes = { NOT_AVAILABLE: 1, NOT_ACCESSIBLE: 2 } as const;

/** A learning item that is shared in a post or a message. */
interface SharedItem {
  actionContext: number;
  contextId: number | string;
  actionUrl: string;
  contextMeta: {
    artifactType?: string;
    moduleType?: number;
    title: string;
    description: string;
    thumbnail: string;
    sourceImageUrl?: string | null;
  };
}

export interface ShareData {
  postContent: string;
  metaData: SharedItem;
}
