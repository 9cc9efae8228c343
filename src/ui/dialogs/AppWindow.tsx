import { createContext, useContext, useEffect, useEffectEvent, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { leavingWindows } from '../../platform/leavingWindows';
import { HasBottomPadding } from '../bottomPadding';
import { useScreenInFront } from '../useScreenInFront';
import { AwayCover } from './AwayCover';
import { mountedStack, useIsFirst } from './useTopmost';

interface WindowProps extends Omit<ModalProps, 'visible' | 'onShow'> {
  /** The window is about to go. */
  isLeaving?: boolean;
  /** Called with whether the window waits for its screen to come to the front, unseen. */
  onCovered?: (isCovered: boolean) => void;
}

/** How long iOS is asked to show a window, and the pause before it is asked again, in milliseconds. */
const ASKED = 3000;
const NOT_ASKED = 100;

const windowsOverScreens = mountedStack();

/**
 * The windows that are open, or waiting to open, over the screens; within a window, those over that window.
 */
const WindowsBeside = createContext(windowsOverScreens);

/** Whether the window around, or one further out, is about to go. */
const IsAroundLeaving = createContext(false);

/**
 * iOS shows no window while one of its own pages, such as the share sheet, covers the app, and doesn't make
 * up for it afterwards: so it is asked again until it shows the window.
 */
function AskedWindow({ children, ...props }: ModalProps) {
  const [isShown, setShown] = useState(false);
  const [isAsked, setAsked] = useState(true);
  useEffect(() => {
    if (isShown) return;
    const timer = setTimeout(() => setAsked(!isAsked), isAsked ? ASKED : NOT_ASKED);
    return () => clearTimeout(timer);
  }, [isShown, isAsked]);
  return (
    <Modal {...props} visible={isAsked || isShown} onShow={() => setShown(true)}>
      {children}
      {/* The cover of the screens is beneath this window, which needs its own. */}
      <AwayCover />
    </Modal>
  );
}

function WindowInTurn({ isLeaving = false, onCovered, ...props }: WindowProps) {
  const beside = useContext(WindowsBeside);
  const isAroundLeaving = useContext(IsAroundLeaving);
  const [windowsWithin] = useState(mountedStack);
  const isEmpty = windowsWithin.use().length === 0;
  const isScreenInFront = useScreenInFront();
  const [hasBegun, setBegun] = useState(false);
  // A window of a covered screen wouldn't be shown, but would keep the others waiting. An open window stays
  // over the next screen, with those in it.
  const isCovered = !isScreenInFront && beside === windowsOverScreens;
  const canBegin = !isCovered && !isAroundLeaving;
  const isFirst = useIsFirst(beside, canBegin || hasBegun);
  if (isFirst && canBegin && !hasBegun) setBegun(true);
  // Of two windows that go in one step, iOS closes only the inner one: the other stays over the app, unseen,
  // and takes every tap.
  // Seen with react-native 0.88. Needless from 0.89.
  if (isAroundLeaving && isEmpty && hasBegun) setBegun(false);
  useEffect(() => (isLeaving ? leavingWindows.add() : undefined), [isLeaving]);

  const isUnseen = isCovered && !hasBegun;
  const notify = useEffectEvent(() => onCovered?.(isUnseen));
  // biome-ignore lint/correctness/useExhaustiveDependencies: notifies of each change
  useEffect(() => notify(), [isUnseen]);

  if (!hasBegun) return null;
  return (
    <IsAroundLeaving.Provider value={isLeaving || isAroundLeaving}>
      <WindowsBeside.Provider value={windowsWithin}>
        <AskedWindow {...props} />
      </WindowsBeside.Provider>
    </IsAroundLeaving.Provider>
  );
}

/**
 * A `Modal` that iOS shows, too. There, a window that opens beside another one stays unseen, with every alert
 * that is then drawn in it. So it opens only once the other one has gone.
 */
export function AppWindow(props: WindowProps) {
  const { isLeaving, onCovered, ...modal } = props;
  return (
    // The window also covers whatever keeps the page beneath clear of the system's bar.
    <HasBottomPadding value={false}>
      {PlatformHelper.isIosApp() ? <WindowInTurn {...props} /> : <Modal {...modal} />}
    </HasBottomPadding>
  );
}
