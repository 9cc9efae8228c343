/** The kinds of post; the server knows them by these numbers. */
export const BuzzTypes = { NORMAL: 1, IDEA: 2, BLOG: 3 } as const;

/** The names of the feed's tabs. Each shows one kind of post. */
export const BuzzTypesTabNames = { NORMAL: 'DefaultBuzz', IDEA: 'IdeaBuzz', BLOG: 'BlogBuzz' } as const;

/** A kind of post as the organisation has set it up. */
export interface BuzzPostType {
  buzzPostTypeId: number;
  typeName: string;
  /** JSON text with the settings of the type. */
  typeMeta: string;
}
