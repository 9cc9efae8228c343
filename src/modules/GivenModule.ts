/** A module as other screens pass it to the module's page, which loads it again. Often only the id is set. */
export interface GivenModule {
  moduleId?: number | string;
  moduleType?: number;
  name?: string;
  moduleName?: string;
  moduleImageUrl?: string;
  moocModuleId?: number;
  moocPartnerId?: number | string;
  batchInfo?: { batchId?: number } | null;
  /** Whether the learner came from a card in a list of recommendations. */
  recommended?: boolean;
  recommendationCategory?: string | null;
  // Set by links to recommended modules: where the recommendation was shown.
  viewSource?: string | null;
  categoryId?: string | null;
}
