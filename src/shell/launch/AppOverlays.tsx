import { useRef, useState } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { parseJson } from '../../core/lib/parseJson';
import { session } from '../../core/session/session';
import { registry } from '../registry';
import { useCodeOnDemand } from '../useCodeOnDemand';

/** Pop-ups that notifications open over any screen. */
export function AppOverlays() {
  const [notice, setNotice] = useState<Record<string, any> | null>(null);
  const times = useRef(0);
  const notifyClosed = useRef<(() => void) | undefined>(undefined);

  useAppEvent('notification:pushNotificationModalOverlay', (payload) => {
    if (!payload) return;
    const { eventData, title, onClose } = payload;
    const data = typeof eventData === 'string' ? parseJson(eventData) : eventData;
    times.current++;
    notifyClosed.current = onClose;
    setNotice({ ...data, title });
    // Close the pop-up with the session: over the login form, somebody else could read it.
    session.getSessionEnd().addEventListener('abort', () => setNotice(null));
  });

  const EnrolledReportees = useCodeOnDemand<any>(registry.overlays().enrolledReportees, notice);
  if (!notice || !EnrolledReportees) return null;
  const close = () => {
    setNotice(null);
    notifyClosed.current?.();
  };
  return <EnrolledReportees key={times.current} data={notice} onClose={close} />;
}
