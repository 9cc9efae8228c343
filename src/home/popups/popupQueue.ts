import { afterInteractions } from '../../ui/interactions';
import { observable } from '../../ui/observable';
import type { PopupKind } from './popupKinds';

/**
 * Opens and closes a pop-up. Neither calls any of its callbacks: those tell what the user did with the pop-up's
 * own controls.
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

/** Puts an entry in its place. A kind that waits already keeps its own, with the new data. */
export function enq(queue: Queue, entry: PopupEntry): Queue {
  const before = queue.filter(({ priority }) => priority < entry.priority);
  const after = queue.filter(({ priority }) => priority > entry.priority);
  return [...before, entry, ...after];
}

/** Takes out one kind, wherever it stands by now: a more urgent one may have come before it meanwhile. */
const deq = (queue: Queue, kind: PopupKind): Queue => queue.filter((entry) => entry.kind !== kind);

/** The consent opens by itself as soon as its text is there; a running live class only keeps the others away. */
const openedElsewhere: readonly PopupKind[] = ['TERMS_AND_CONDITIONS_CONSENT', 'LIVE'];

const PAUSE = 1000;

interface PopupQueueOptions {
  order: readonly PopupKind[];
  /** Runs a task once no other box is open; the result calls it off. */
  afterOthers?: (task: () => void) => () => void;
}

/** Shows what is due one at a time, the most urgent first, while the home screen is free. */
export function createPopupQueue({ order, afterOthers = afterInteractions }: PopupQueueOptions) {
  /** What each pop-up shows. It stays after the entry has gone, for the pop-up to fade out with. */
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
    // One that fades out keeps what it showed until it opens anew.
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

    /** Retires the first of what a kind shows one after the other. */
    advance(kind: PopupKind) {
      const rest = (dataOf(kind) ?? []).slice(1);
      remove(kind);
      if (rest.length > 0) add(kind, rest);
    },

    /** A pop-up's code may load for longer than its turn takes to come. */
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

    /** Makes room for a box that does not come from here; the pop-up returns after it. */
    stepAside() {
      hide();
      settle();
    },
  };
}

export type PopupQueue = ReturnType<typeof createPopupQueue>;
