/** Keys of module filters; most are also the module's field. */
export const ModuleFilterKeys = {
  STATUS: 'status',
  MODULE_STATUS: 'moduleStatus',
  SKILL_NAME: 'skillName',
  PUBLISH_DATE: 'publishDate',
  MODULE_DUE_DATE: 'moduleDueDate',
  PRIMARY_TAGS: 'primaryTags',
  SECONDARY_TAGS: 'secondaryTags',
  MODULE_TAGS_KEY: 'discoverabilityData.moduleTags',
  MODULE_TYPE: 'moduleType',
  COURSE_PROVIDER: 'moocCourseProviderName',
  PROGRAM_CATEGORYNAME: 'programCategoryName',
  ENROLLMENT_TYPE: 'enrollmentType',
  SKILL_FAMILY: 'programName',
} as const;

/** Facets of content items: of search replies, of a skill's items, and of a manager's analytics. */
export const ARTIFACT_FILTER_FACET_KEYS = {
  SKILL_ID: 'SKILL_ID',
  PROGRAM_ID: 'PROGRAM_ID',
  PARTNER_NAME: 'PARTNER_NAME',
  MODULE_TAGS: 'MODULE_TAGS',
  UDF_ASSOCIATIONS: 'UDF_ASSOCIATIONS',
  MODULE_DATES: 'MODULE_DATES',
  TYPE: 'type',
  SOURCE: 'source',
  KORVAL_SKILL_IDS: 'korval_skill_ids',
  PUBLISHED_DATE: 'published_date',
  PUBLISHED_ON: 'publishedOn',
  STATUS: 'statusArtefact',
  PROVIDERS: 'providers',
  TYPES: 'types',
  SKILLS: 'skills',
  COMPLETED_STATUS: 'completedStatus',
} as const;

/** Facet fields of the learning-content search, for opening it already filtered. */
export const NewSearchFilterKeys = {
  SKILL_ID: 'skill_ids',
  PROVIDER: 'provider_name.keyword',
} as const;
