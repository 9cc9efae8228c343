/** The two kinds of results of the new search. An artifact is a single content item. */
export const LearningContentType = { Artifact: 'artifact', Module: 'module' } as const;

/** The `userStatus` of an item that the learner has completed. */
export const COMPLETED = 2;

export interface LearningContentItem {
  id: number | string;
  /** One of `LearningContentType`. */
  type: string;
  name: string;
  imageUrl?: string;
  providerImageUrl?: string;
  skills?: { id?: number; name: string }[];
  /** In seconds. */
  duration?: number;
  enrollments?: number;
  /** Not set if the learner is not enrolled. */
  userStatus?: number | null;
  /** The skill that a content item is opened for. */
  skillId?: number;
}
