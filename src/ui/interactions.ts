import { useEffect, useState } from 'react';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { WINDOW_CLOSES } from '../platform/leavingWindows';

const holders = new Set<symbol>();
const waiting: (() => void)[] = [];

const runWaiting = () => {
  while (holders.size === 0 && waiting.length > 0) waiting.shift()!();
};

/**
 * Called when something starts that should not be disturbed, such as an animation or an open dialog. Call the
 * result when it has ended.
 */
export function holdInteractions(): () => void {
  const holder = Symbol();
  holders.add(holder);
  const release = () => {
    if (holders.delete(holder) && holders.size === 0) setTimeout(runWaiting);
  };
  return () => {
    if (PlatformHelper.isIosApp()) setTimeout(release, WINDOW_CLOSES);
    else release();
  };
}

/** Whether a dialog is open or still closing. */
export const isDialogOpen = () => holders.size > 0;

/** Holds interactions as long as a box is open, except while another screen covers it. */
function makeBoxHold() {
  let isOpen = false;
  let isCovered = false;
  let release: (() => void) | undefined;
  const update = () => {
    if (isOpen && !isCovered) release ??= holdInteractions();
    else {
      release?.();
      release = undefined;
    }
  };
  return {
    begin() {
      isOpen = true;
      update();
    },
    cover(covered: boolean) {
      isCovered = covered;
      update();
    },
    end() {
      isOpen = false;
      isCovered = false;
      update();
    },
  };
}

export function useBoxHold() {
  const [hold] = useState(makeBoxHold);
  useEffect(() => hold.end, [hold]);
  return hold;
}

/**
 * Runs a task once all that called `holdInteractions` has ended, but never synchronously. Call the result to
 * cancel it.
 */
export function afterInteractions(task: () => void): () => void {
  let isCancelled = false;
  waiting.push(() => {
    if (!isCancelled) task();
  });
  setTimeout(runWaiting);
  return () => {
    isCancelled = true;
  };
}
