/** The two kinds of things that the new search finds; an artifact is a single content item. */
export const LearningContentType = { Artifact: 'artifact', Module: 'module' } as const;

/** The `userStatus` of what the learner has finished. */
export const COMPLETED = 2;

export interface LearningContentItem {
  id: number | string;
  /** One of `LearningContentType`. */
  type: string;
  name: string;
  imageUrl?: string;
  providerImageUrl?: string;
  skills?: { id?: number; name: string }[];
  /** Seconds. */
  duration?: number;
  enrollments?: number;
  /** Nothing for what the learner has not taken up. */
  userStatus?: number | null;
  /** The skill under which a content item opens. */
  skillId?: number;
}
