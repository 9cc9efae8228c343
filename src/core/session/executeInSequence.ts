interface SequenceOptions {
  startIndex?: number;
  endIndex?: number;
  scope?: unknown;
}

type Step = (index: number, next: () => void) => void;

/** Runs asynchronous steps one after another: each begins when the one before called `next`. */
export function executeInSequence(
  this: unknown,
  items: readonly unknown[],
  step: Step,
  done: () => void = () => {},
  options: SequenceOptions = {},
) {
  const receiver = options.scope ?? this;
  const end = options.endIndex || items.length - 1;
  if (end < 0) {
    done.call(receiver);
    return;
  }
  let index = options.startIndex || 0;
  const next = () => {
    index++;
    if (index <= end) step.call(receiver, index, next);
    else done.call(receiver);
  };
  step.call(receiver, index, next);
}
