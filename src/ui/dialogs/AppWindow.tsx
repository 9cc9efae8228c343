import { createContext, useContext, useEffect, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { useScreenInFront } from '../useScreenInFront';
import { mountedStack, useIsFirst } from './useTopmost';

type WindowProps = Omit<ModalProps, 'visible' | 'onShow'>;

/** How long a window stays asked for, and then isn't, before iOS is asked anew; in milliseconds. */
const ASKED = 3000;
const NOT_ASKED = 100;

const windowsOverScreens = mountedStack();

/** The windows that are open, or wait, over the screens; within a window, those over that window. */
const WindowsBeside = createContext(windowsOverScreens);

/**
 * iOS shows no window while a page of its own lies over the app, such as the one to share with, and doesn't
 * come back to it by itself.
 */
function AskedWindow(props: WindowProps) {
  const [isShown, setShown] = useState(false);
  const [isAsked, setAsked] = useState(true);
  useEffect(() => {
    if (isShown) return;
    const timer = setTimeout(() => setAsked(!isAsked), isAsked ? ASKED : NOT_ASKED);
    return () => clearTimeout(timer);
  }, [isShown, isAsked]);
  return <Modal {...props} visible={isAsked || isShown} onShow={() => setShown(true)} />;
}

function WindowInTurn(props: WindowProps) {
  const beside = useContext(WindowsBeside);
  const [windowsWithin] = useState(mountedStack);
  const isScreenInFront = useScreenInFront();
  const [hasBegun, setBegun] = useState(false);
  // A window of a covered screen wouldn't be shown, but would keep the others waiting. An open window stays
  // over the next screen, with those in it.
  const canBegin = isScreenInFront || beside !== windowsOverScreens;
  const isFirst = useIsFirst(beside, canBegin || hasBegun);
  if (isFirst && canBegin && !hasBegun) setBegun(true);
  if (!hasBegun) return null;
  return (
    <WindowsBeside.Provider value={windowsWithin}>
      <AskedWindow {...props} />
    </WindowsBeside.Provider>
  );
}

/**
 * A `Modal` that iOS shows, too. There, a window that opens beside another one stays unseen, with every alert
 * that is then drawn in it. So it opens only once the other one has gone.
 */
export const AppWindow = (props: WindowProps) =>
  PlatformHelper.isIosApp() ? <WindowInTurn {...props} /> : <Modal {...props} />;
