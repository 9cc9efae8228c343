/** How the coach rates a skill: as a strength of the reportee, or as an opportunity to improve. */
export const COACHING_SKILL_CLASSIFICATION = { STRENGTH: 'strength', OPPORTUNITY: 'opportunity' } as const;

/** Whether modules that the reportee has begun are reset. Sent as `resetModuleProgress`. */
export const SELECTED_ACTION = { RESET: true, SKIP: false } as const;

/** What a manager did about a KPI result. */
export const ACTION_TYPE = { COACHING: 1 } as const;
