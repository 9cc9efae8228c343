import { useRef, useState } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailureBriefly } from '../../core/showFailure';
import { createRequestTracker } from '../../ui/createRequestTracker';
import { AppConfirmationModal } from '../../ui/dialogs/AppConfirmationModal';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { enrolMyself } from '../requests';

declare module '../../core/events/events' {
  interface Events {
    /** The learner has joined the journey with this id. */
    'journey:joined': [journeyId: number];
  }
}

interface Offered {
  journeyId: number;
  journeyName: string;
}

/** The journeys that are being joined: both the list and the page of a journey offer to join it. */
const sending = createRequestTracker();

/**
 * Asks whether the learner wants to join a journey, and enrols them. The caller renders `box`. `onEnrolled` is also
 * called for journeys that were joined on another screen.
 */
export function useEnrolment(onEnrolled: (journeyId: number) => void) {
  const box = useRef<ModalBoxHandle>(null);
  const [asked, setAsked] = useState<Offered | null>(null);
  const sendingIds = sending.use();
  const { common, explore, journey } = CurrentLanguage.Language;
  useAppEvent('journey:joined', onEnrolled);

  const close = () => box.current?.close();
  const enrol = async () => {
    close();
    if (!asked) return;
    const { journeyId } = asked;
    try {
      await sending.during(journeyId, async () => {
        await enrolMyself(journeyId);
        AppEvents.fire('journey:joined', journeyId);
        fireRefreshEvents('joinedJourney');
      });
    } catch {
      // The learner may have joined anyway, if only the reply got lost.
      fireRefreshEvents('changedJourneys');
      showFailureBriefly(explore.alert.enrollmentErrorMessage1);
    }
  };
  return {
    ask: (offered: Offered) => {
      setAsked(offered);
      box.current?.open();
    },
    isSending: (journeyId: number) => sendingIds.includes(journeyId),
    box: (
      <AppConfirmationModal
        forwardedRef={box}
        title={journey.enrollQuestionTitle}
        description={fillTerms(journey.enrollQuestion, { name: asked?.journeyName })}
        positiveButtonTitle={`${common.yesText}, ${common.enroll}`}
        positiveOnPress={enrol}
        negativeButtonTitle={common.cancelText}
        negativeOnPress={close}
      />
    ),
  };
}
