import { useEffect, useRef } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readText } from '../../core/lib/readValues';
import { mayRecord } from '../../core/permissions/PermissionsHelper';
import { showFailure } from '../../core/showFailure';
import { type SpeechSession, speech } from '../../platform/speech';
import { useIsMounted } from '../../ui/useIsMounted';
import type { WebAppMessage } from '../WebAppHost';

const DEFAULT_LOCALE = 'en-US';

const messageOf = (failure: unknown) => (failure as Partial<Error> | undefined)?.message;

/**
 * Lets a page use the device's speech recogniser. Returns the handlers for the page's commands, by message
 * type.
 */
export function useSpeechMessages(send: (message: WebAppMessage) => void) {
  const isAvailable = useRef<boolean>(undefined);
  const session = useRef<SpeechSession | null>(null);
  const isMounted = useIsMounted();
  useEffect(() => () => session.current?.cancel(), []);

  const fail = (code: string, message: string) =>
    send({ type: 'native-speech-error', error: { code, message } });

  const check = async () => {
    const notify = (available: boolean) => {
      isAvailable.current = available;
      send({ type: 'native-speech-availability', available });
    };
    try {
      notify(await speech.isAvailable());
    } catch (failure) {
      notify(false);
      fail('availability_check_failed', messageOf(failure) || 'Unable to check speech availability');
    }
  };

  const start = async ({ locale, lang, language }: WebAppMessage) => {
    if (isAvailable.current === undefined) await check();
    if (!isAvailable.current) {
      fail('speech_unavailable', 'Speech recognition is not available');
      return;
    }
    if (!(await mayRecord())) {
      showFailure(CurrentLanguage.Language.explore.alert.needPermissionForRecordAudio);
      fail('microphone_permission_denied', 'Microphone permission denied');
      return;
    }
    const wanted = [locale, lang, language].map(readText);
    const started = await speech.start(wanted.find(Boolean) ?? DEFAULT_LOCALE, {
      onStart: () => send({ type: 'native-speech-started' }),
      onPartial: ([transcript = '']) => send({ type: 'native-speech-interim', transcript }),
      onResult: ([transcript = '']) => send({ type: 'native-speech-final', transcript }),
      onEnd: () => send({ type: 'native-speech-ended' }),
      onError: ({ code, message }) => fail(code || 'unknown', message || 'Speech recognition failed'),
    });
    session.current = started;
    if (!isMounted.current) started.cancel();
  };

  const command = (run: (message: WebAppMessage) => unknown) => async (message: WebAppMessage) => {
    try {
      await run(message);
    } catch (failure) {
      fail('speech_command_failed', messageOf(failure) || 'Speech command failed');
    }
  };
  return {
    'native-speech-check': check,
    'native-speech-start': command(start),
    'native-speech-stop': command(() => session.current?.stop()),
    'native-speech-abort': command(() => session.current?.cancel()),
  };
}
