import { setInert } from './setInert';

/** For a view that stays drawn while it is not in front: keyboards and screen readers pass it by. */
export const outOfReach = (isHidden: boolean) => ({
  ref: (element: unknown) => {
    setInert(element, isHidden);
  },
  accessibilityElementsHidden: isHidden,
  importantForAccessibility: isHidden ? ('no-hide-descendants' as const) : ('auto' as const),
});
