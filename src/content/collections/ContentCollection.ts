/** The learner's progress in a collection or in one of its items. */
const Status = { NOT_STARTED: 0, IN_PROGRESS: 1, COMPLETED: 2 } as const;

/** The type of a collection's item; an artefact is a single content item. */
const ENTITY_TYPE = { MODULE: 1, ARTEFACT: 2 } as const;

export const ContentCollection = { Status, ENTITY_TYPE };

/** A set of modules and content items that somebody has put together. */
export interface ContentCollection {
  id: number | string;
  name: string;
  /** Plain text or HTML. */
  description: string;
  /** One of `ContentCollection.Status`. */
  status: number;
  completionPercentage: number;
  /** Addresses of the items' pictures. */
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
  /** The learner is not allowed to open the item. */
  isRestricted: boolean;
  isPublished: boolean;
  isEnrolled: boolean;
  providerImageUrl?: string;
  /** JSON text. */
  providerMetaData?: string;
  skillId?: number;
  /** JSON text; says whether the item is locked after its due date. */
  metaData?: string;
  /** The learner's own due date, once they are enrolled. */
  dueDate?: string;
  /** The due date that is the same for everybody. */
  moduleDueDate?: string;
}

export interface CollectionDetail extends ContentCollection {
  learningItems: CollectionItem[];
}
