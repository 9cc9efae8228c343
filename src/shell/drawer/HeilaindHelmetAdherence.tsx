import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppText } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../ui/LoadingMask';
import { openOutside } from '../../ui/openOutside';
import { useIsMounted } from '../../ui/useIsMounted';
import { useLatest } from '../../ui/useLatest';
import { findProviderPage } from './findProviderPage';

const READING_TIME = 2000;
const CLOSING_TIME = 1000;

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

interface HelmetAdherenceProps {
  /** The handle of the box; `open` also starts the search for the provider's page. */
  forwardedRef?: Ref<ModalBoxHandle>;
  onClose: () => void;
}

/** Opens the page of an outside provider that checks who wears a helmet. */
export function HeilaindHelmetAdherence({ forwardedRef, onClose }: HelmetAdherenceProps) {
  const box = useRef<ModalBoxHandle>(null);
  const [isFound, setIsFound] = useState(false);
  const isMounted = useIsMounted();
  const isRunning = useRef(false);

  const redirect = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    setIsFound(false);
    box.current?.open();
    try {
      const page = await findProviderPage();
      setIsFound(true);
      await pause(READING_TIME);
      onClose();
      await pause(CLOSING_TIME);
      if (isMounted.current && !(await openOutside(page))) throw new Error('Nothing opens the page');
    } catch {
      onClose();
      await pause(CLOSING_TIME);
      const { somethingWentWrong } = CurrentLanguage.Language.common.alert;
      if (isMounted.current) showAlert({ message: somethingWentWrong });
    }
    isRunning.current = false;
  };
  const latest = useLatest(redirect);
  useImperativeHandle(
    forwardedRef,
    () => ({ open: () => void latest.current(), close: () => box.current?.close() }),
    [],
  );

  const { helmetAdherence } = CurrentLanguage.Language;
  return (
    <AppModalBox
      ref={box}
      swipeToClose={false}
      backdropPressToClose={false}
      style={[styles.box, { width: windowSize.width * 0.9, height: windowSize.height * 0.2 }]}
    >
      {isFound ? (
        <AppText numberOfLines={3} style={styles.message}>
          {helmetAdherence.redirecting}
        </AppText>
      ) : (
        <LoadingMask text={helmetAdherence.fetchingProvider} style={styles.waiting} />
      )}
    </AppModalBox>
  );
}

const styles = AppStyleSheet.create({
  box: { alignItems: 'center', maxWidth: 480, padding: 16 },
  message: { textAlign: 'center' },
  waiting: { backgroundColor: 'transparent' },
});
