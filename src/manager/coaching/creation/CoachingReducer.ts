import type { CoachingModuleMapping, CoachingRecord, CoachingSession } from '../../CoachingAPIHelper';
import type { CoachingFile } from '../CoachingFilePicker';
import type { PickedModule } from '../modules/pickedModules';

export interface CoachingState {
  strength: string | undefined;
  opportunity: string | undefined;
  feedback: string | undefined;
  /** The coach confirms that they have also talked with the person. */
  isChecked: boolean;
  attachmentFiles: CoachingFile[];
  fileToRemove: CoachingFile;
  showLoadingMask: boolean;
  /** Only who coaches whom; once the server has created the coaching, the whole record. */
  coachingData: CoachingSession | CoachingRecord;
  resetModuleProgress: boolean;
  /** Id of the coaching reason, not an index. */
  activeCoachingTypeIndex: number;
  /** The modules that belong to the metrics. */
  moduleMapping: CoachingModuleMapping[];
  primaryCoachingSets: PickedModule[];
  /** The modules that the coach has added. */
  trainerAddedCoachingSets: PickedModule[];
  /** Ids of the modules that a saved coaching came with. */
  preExistingModules: number[];
}

interface Payloads {
  addStrength: string;
  addOpportunity: string;
  addFeedback: string;
  toggleCheckbox: boolean;
  /** The whole new list, not only the added file. */
  addAttachment: CoachingFile[];
  removeFile: CoachingFile;
  addCoachingToLearner: CoachingRecord;
  setLoadingState: boolean;
  clearAll: { coachUserId: number; userId: number };
  editCoaching: Pick<CoachingState, 'strength' | 'opportunity' | 'feedback' | 'preExistingModules'> & {
    attachments: CoachingFile[];
  };
  addModules: undefined;
  getPrimaryCoachingSets: PickedModule[];
  getModuleMapping: CoachingModuleMapping[];
  addCoachingSet: PickedModule[];
}

export const CoachingActions = {
  ADD_STRENGTH: 'addStrength',
  ADD_OPPORTUNITY: 'addOpportunity',
  ADD_FEEDBACK: 'addFeedback',
  TOGGLE_CHECKBOX: 'toggleCheckbox',
  ADD_OR_REMOVE_ATTACHMENT: 'addAttachment',
  ADD_TO_REMOVE_FILE: 'removeFile',
  ADD_COACHING_TO_LEARNER: 'addCoachingToLearner',
  SET_LOADING_STATE: 'setLoadingState',
  CLEAR_ALL: 'clearAll',
  EDIT_COACHING: 'editCoaching',
  ADD_MODULES: 'addModules',
  GET_PRIMARY_COACHING_SETS: 'getPrimaryCoachingSets',
  GET_MODULE_MAPPING: 'getModuleMapping',
  ADD_COACHING_SET: 'addCoachingSet',
} as const satisfies Record<string, keyof Payloads>;

export type CoachingAction = {
  [Type in keyof Payloads]: { type: Type; payload: Payloads[Type] };
}[keyof Payloads];

const changes: { [Type in keyof Payloads]: (payload: Payloads[Type]) => Partial<CoachingState> } = {
  addStrength: (strength) => ({ strength }),
  addOpportunity: (opportunity) => ({ opportunity }),
  addFeedback: (feedback) => ({ feedback }),
  toggleCheckbox: (isChecked) => ({ isChecked }),
  addAttachment: (attachmentFiles) => ({ attachmentFiles }),
  removeFile: (fileToRemove) => ({ fileToRemove }),
  addCoachingToLearner: (coachingData) => ({ coachingData }),
  setLoadingState: (showLoadingMask) => ({ showLoadingMask }),
  clearAll: ({ coachUserId, userId }) => ({
    strength: '',
    opportunity: '',
    feedback: '',
    attachmentFiles: [],
    coachingData: { coachingId: 0, coachUserId, coacheeUserId: userId, isLive: false },
  }),
  editCoaching: ({ attachments, ...texts }) => ({ ...texts, attachmentFiles: attachments }),
  addModules: () => ({}),
  getPrimaryCoachingSets: (primaryCoachingSets) => ({ primaryCoachingSets }),
  getModuleMapping: (moduleMapping) => ({ moduleMapping }),
  addCoachingSet: (trainerAddedCoachingSets) => ({ trainerAddedCoachingSets }),
};

/** The state of the form in which a coach writes a coaching. */
export function CoachingReducer(state: CoachingState, { type, payload }: CoachingAction): CoachingState {
  const change = changes[type] as ((payload: unknown) => Partial<CoachingState>) | undefined;
  return change ? { ...state, ...change(payload) } : state;
}
