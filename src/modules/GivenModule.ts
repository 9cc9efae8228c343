/** A module as the screen before hands it to the module's page, which loads it anew: often no more than its id. */
export interface GivenModule {
  moduleId?: number | string;
  moduleType?: number;
  name?: string;
  moduleName?: string;
  moduleImageUrl?: string;
  moocModuleId?: number;
  moocPartnerId?: number | string;
  batchInfo?: { batchId?: number } | null;
  /** The card that led here was a recommendation. */
  recommended?: boolean;
  recommendationCategory?: string | null;
  // Where a recommendation stood whose link was followed.
  viewSource?: string | null;
  categoryId?: string | null;
}
