import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ColorKey } from '../../core/theme/Theme';
import { OJTStatus, OJTVerificationResult } from '../ojtVocabulary';

type Text = (texts: StringTable) => string;

interface Look {
  text: Text;
  color: ColorKey;
  /** Title of the button for the evaluator's next step. */
  action: Text;
}

/** In the order in which the filter lists them. */
const looks: { [Status in OJTStatus]?: Look } = {
  NOT_STARTED: {
    text: ({ ojt }) => ojt.notStarted,
    color: 'OJT_NOT_STARTED',
    action: ({ common }) => common.start,
  },
  IN_PROGRESS: {
    text: ({ ojt }) => ojt.inProgress,
    color: 'OJT_IN_PROGRESS',
    action: ({ common }) => common.continueText,
  },
  OBSERVATION: {
    text: ({ ojt }) => ojt.observation,
    color: 'OJT_OBSERVATION',
    action: ({ ojt }) => ojt.reEvaluate,
  },
  CONCLUDED: {
    text: ({ ojt }) => ojt.concluded,
    color: 'OJT_CONCLUDED',
    action: ({ activity }) => activity.markAsComplete,
  },
  READY_REATTEMPT: {
    text: ({ ojt }) => ojt.readyReattempt,
    color: 'OJT_READY_FOR_RE_ATTEMPT',
    action: ({ ojt }) => ojt.startAgain,
  },
  AWAIT_REATTEMPT: {
    text: ({ ojt }) => ojt.awaitReattempt,
    color: 'OJT_AWAITING_RE_ATTEMPT',
    action: ({ ojt }) => ojt.startAgain,
  },
};

const codeErrors: { [Result in OJTVerificationResult]?: Text } = {
  [OJTVerificationResult.EXPIRED]: ({ ojt }) => ojt.otpExpired,
  [OJTVerificationResult.INVALID]: ({ ojt }) => ojt.incorrectOtp,
  [OJTVerificationResult.OTHER_TYPE_ALIVE]: ({ ojt }) => ojt.otherOtpLive,
};

export interface StatusOption {
  index: number;
  value: OJTStatus;
  label: string;
}

const translate = (text: Text | undefined) => text?.(CurrentLanguage.Language);

const { SHOW_ALL, AWAIT_REATTEMPT, READY_REATTEMPT, COMPLETED } = OJTStatus;

/** Texts, colours and button titles for the states of a training. */
export const ojtLooks = {
  get showAllStatus(): StatusOption {
    return { index: 0, value: SHOW_ALL, label: CurrentLanguage.Language.fileUpload.showAll };
  },
  get completedStatus(): StatusOption {
    return { index: 7, value: COMPLETED, label: CurrentLanguage.Language.common.completedText };
  },

  ojtStatusDropdownOptions: (): StatusOption[] => [
    ojtLooks.showAllStatus,
    ...Object.entries(looks).map(([value, { text }], position) => ({
      index: position + 1,
      value: value as OJTStatus,
      label: text(CurrentLanguage.Language),
    })),
  ],

  statusText: (status: OJTStatus) => translate(looks[status]?.text),

  statusTagColor(status: OJTStatus): string | undefined {
    const look = looks[status];
    return look && CurrentTheme.Theme[look.color];
  },

  actionButtonText: (status: OJTStatus) =>
    translate(status === COMPLETED ? ({ ojt }) => ojt.viewLastResponse : looks[status]?.action),

  isActionButtonDisabled: (status: OJTStatus) => status === AWAIT_REATTEMPT,

  canShowActionButtonForEvaluatee: (status: OJTStatus) =>
    status === AWAIT_REATTEMPT || status === READY_REATTEMPT || status === COMPLETED,

  shouldDisableActionButton: (status: OJTStatus, toDisableAction = false) =>
    status !== COMPLETED && toDisableAction,

  getOtpValidationErrorMessage: (result?: OJTVerificationResult) => translate(result && codeErrors[result]),
};
