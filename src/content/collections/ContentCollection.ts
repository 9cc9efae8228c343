/** The learner's progress in a collection or in one of its items. */
const Status = { NOT_STARTED: 0, IN_PROGRESS: 1, COMPLETED: 2 } as const;

/** What an item of a collection is; an artefact is a single content item. */
const ENTITY_TYPE = { MODULE: 1, ARTEFACT: 2 } as const;

export const ContentCollection = { Status, ENTITY_TYPE };

/** Modules and content items that somebody has put together. */
export interface ContentCollection {
  id: number | string;
  name: string;
  /** Plain text or HTML. */
  description: string;
  /** One of `ContentCollection.Status`. */
  status: number;
  completionPercentage: number;
  /** Pictures of the items. */
  contentImages: string[];
  contentCount: number;
  enrolledUsersCount: number;
  authorId: number;
  authorName: string;
  /** JSON text; `moocPartnerId` is the partner that the collection comes from. */
  metaData: string;
}

export interface CollectionItem {
  id: number | string;
  /** One of `ContentCollection.ENTITY_TYPE`. */
  entityType: number;
  name: string;
  imageUrl: string;
  /** Minutes for a module, seconds for a content item; 0 for no limit. */
  learningHours: number;
  enrolledUsersCount: number;
  /** One of `ContentCollection.Status`. */
  completionStatus: number;
  /** The learner may not open it. */
  isRestricted: boolean;
  isPublished: boolean;
  isEnrolled: boolean;
  providerImageUrl?: string;
  /** JSON text. */
  providerMetaData?: string;
  skillId?: number;
  /** JSON text; tells whether a due date locks people out. */
  metaData?: string;
  /** The enrolled learner's own. */
  dueDate?: string;
  /** The same for everybody. */
  moduleDueDate?: string;
}

export interface CollectionDetail extends ContentCollection {
  learningItems: CollectionItem[];
}
