/** What a reportee's skill is to the coach. */
export const COACHING_SKILL_CLASSIFICATION = { STRENGTH: 'strength', OPPORTUNITY: 'opportunity' } as const;

/** What happens to modules that the reportee has taken up already; also `resetModuleProgress` of the coaching. */
export const SELECTED_ACTION = { RESET: true, SKIP: false } as const;

/** What was done about a KPI result. */
export const ACTION_TYPE = { COACHING: 1 } as const;
