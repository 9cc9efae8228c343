import { afterInteractions } from '../../ui/interactions';
import { observable } from '../../ui/observable';
import type { PopupKind } from './popupKinds';

/**
 * Opens and closes a pop-up. Neither function calls the pop-up's callbacks, which only report what the user
 * did.
 */
export interface PopupHandle {
  open(): void;
  close(): void;
}

export interface PopupEntry {
  kind: PopupKind;
  /** A smaller number is more urgent. */
  priority: number;
  data: any;
}

type Queue = readonly PopupEntry[];

/** Inserts an entry by its priority. A kind that is already queued keeps its place and gets the new data. */
export function enq(queue: Queue, entry: PopupEntry): Queue {
  const before = queue.filter(({ priority }) => priority < entry.priority);
  const after = queue.filter(({ priority }) => priority > entry.priority);
  return [...before, entry, ...after];
}

/** Removes a kind wherever it is in the queue: a more urgent one may have been added before it. */
const deq = (queue: Queue, kind: PopupKind): Queue => queue.filter((entry) => entry.kind !== kind);

/**
 * Kinds that the queue never opens. The consent opens by itself as soon as it has a text; a running live
 * class only keeps other pop-ups away.
 */
const openedElsewhere: readonly PopupKind[] = ['TERMS_AND_CONDITIONS_CONSENT', 'LIVE'];

const PAUSE = 1000;

interface PopupQueueOptions {
  order: readonly PopupKind[];
  /** Runs a task once no other box is open; returns a function that cancels it. */
  afterOthers?: (task: () => void) => () => void;
}

/** Shows the pop-ups that are due while the home screen is free: one at a time, the most urgent first. */
export function createPopupQueue({ order, afterOthers = afterInteractions }: PopupQueueOptions) {
  /**
   * The data that each pop-up shows. It stays after the entry has left the queue, while the pop-up fades out.
   */
  const drawn = observable<Partial<Record<PopupKind, any>>>({});
  const handles = new Map<PopupKind, PopupHandle>();
  let queue: Queue = [];
  let isFree = false;
  let shown: PopupKind | null = null;
  let next: { kind: PopupKind; isDue: boolean; cancel: () => void } | null = null;

  const dataOf = (kind: PopupKind) => queue.find((entry) => entry.kind === kind)?.data;
  const draw = (kind: PopupKind) => drawn.set({ ...drawn.get(), [kind]: dataOf(kind) });

  const openNext = () => {
    const handle = next?.isDue && handles.get(next.kind);
    if (!next || !handle) return;
    shown = next.kind;
    next = null;
    handle.open();
  };

  const schedule = (kind: PopupKind) => {
    const timer = setTimeout(() => {
      draw(kind);
      opening.cancel = afterOthers(() => {
        opening.isDue = true;
        openNext();
      });
    }, PAUSE);
    const opening = { kind, isDue: false, cancel: () => clearTimeout(timer) };
    next = opening;
  };

  const settle = () => {
    const head = queue[0]?.kind;
    const wanted = isFree && head && !openedElsewhere.includes(head) ? head : null;
    if (shown && shown !== wanted) hide();
    if (next && next.kind !== wanted) {
      next.cancel();
      next = null;
    }
    if (wanted && !shown && !next) schedule(wanted);
  };

  const hide = () => {
    const handle = shown && handles.get(shown);
    shown = null;
    handle?.close();
  };

  const add = (kind: PopupKind, data: any = null) => {
    queue = enq(queue, { kind, priority: order.indexOf(kind), data });
    // A pop-up that is fading out keeps its old data; `schedule` draws the new data before it opens again.
    if (!(kind in drawn.get()) || shown === kind || openedElsewhere.includes(kind)) draw(kind);
    settle();
  };
  const remove = (kind: PopupKind) => {
    queue = deq(queue, kind);
    settle();
  };

  return {
    drawn,
    dataOf,
    add,
    remove,

    /** Removes the first item of a kind that shows several in turn. */
    advance(kind: PopupKind) {
      const rest = (dataOf(kind) ?? []).slice(1);
      remove(kind);
      if (rest.length > 0) add(kind, rest);
    },

    /** Called when a pop-up's code has loaded, which may be after its turn has come. */
    attach(kind: PopupKind, handle: PopupHandle | null) {
      if (handle) handles.set(kind, handle);
      else handles.delete(kind);
      openNext();
    },

    /** Whether the home screen is in front with nothing drawn over it. */
    setFree(isFreeNow: boolean) {
      isFree = isFreeNow;
      settle();
    },

    /** Closes the open pop-up for a box that this queue doesn't manage, and shows it again afterwards. */
    stepAside() {
      // Restart the wait of the next pop-up: otherwise, it might open before the other box.
      next?.cancel();
      next = null;
      hide();
      settle();
    },
  };
}

export type PopupQueue = ReturnType<typeof createPopupQueue>;
