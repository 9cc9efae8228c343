import { setInert } from './setInert';

/** For a view that stays mounted while it is hidden: keyboards and screen readers skip it. */
export const inertWhen = (isHidden: boolean) => ({
  ref: (element: unknown) => {
    setInert(element, isHidden);
  },
  accessibilityElementsHidden: isHidden,
  importantForAccessibility: isHidden ? ('no-hide-descendants' as const) : ('auto' as const),
});
