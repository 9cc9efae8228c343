import { expect, it } from 'vitest';
import { afterPageMessage, noLiveSession } from './liveSessionState';

const translation = (isTranslationEnabled: boolean) => ({
  type: 'quorbia_common_data',
  message: { isTranslationEnabled },
});

it('turns captions on when translation starts, but not when the learner has turned them off since', () => {
  const captionsOff = { ...noLiveSession, isCaptionsOn: false };
  expect(afterPageMessage(captionsOff, translation(true))).toEqual({
    isWebCaptionsOn: true,
    isCaptionsOn: true,
  });
  const turnedOffWhileOn = { ...captionsOff, isWebCaptionsOn: true };
  expect(afterPageMessage(turnedOffWhileOn, translation(true)).isCaptionsOn).toBe(false);
});
