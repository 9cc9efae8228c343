import { readRecords } from '../../core/lib/readValues';
import { LoginFlowType } from '../LoginFlowType';
import type { AdditionalAuthStep, OtpStepConfig, SignInAnswer } from '../types';

type Steps = AdditionalAuthStep[] | null | undefined;

const otpStepOf = (steps: Steps) =>
  readRecords(steps).find(({ authStepType }) => authStepType === LoginFlowType.OTP);

/** Whether a one-time code is due before the session starts, and how it is asked for. */
export const TwoFactorAuthenticationHelper = {
  getOtpAdditionalConfig: (steps: Steps): OtpStepConfig => otpStepOf(steps)?.additionalConfig ?? {},

  isOtpAuthAvailable: ({
    intermediateToken,
    availableAdditionalAuthSteps,
  }: Partial<Pick<SignInAnswer, 'intermediateToken' | 'availableAdditionalAuthSteps'>>): boolean =>
    Boolean(intermediateToken) && otpStepOf(availableAdditionalAuthSteps) !== undefined,
};
