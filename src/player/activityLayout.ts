// Lengths are in layout pixels, times in milliseconds. All players that show cards use these values.

export const FIRST_ITEM_PADDING = 10;
export const LAST_ITEM_PADDING = 10;
export const DIFFERENCE_BETWEEN_CARDS = 10;
/** An additional gap above every card but the first. */
export const CARD_VISIBILITY_AREA = 0;
/** Room for the activity header above the first card, and for the footer below the last. */
export const HEADER_OFFSET = 35;
export const FOOTER_OFFSET = 45;
/** The height of the footer with some space above it. */
export const FOOTER_ROOM = 68;
/** Shorter scrolls are not reported. */
export const DIRECTION_OFFSET = 20;
export const CAROUSEL_HORIZONTAL_PADDING = 10;
export const TOP_OFFSET_FOR_TIMER = 40;
export const TOP_MARGIN_SCROLL_BAR = 60;
export const BOTTOM_MARGIN_SCROLL_BAR = 94;
export const THUMB_SIZE = 44;

export const ACTIVE_CARD_SCALE = 1;
export const NORMAL_SCALE = 0.7;

export const THUMB_INITIAL_TRANSLATE_X = 0;
export const THUMB_TRANSLATE_X = 100;
export const THUMB_SHOW_DURATION = 50;
export const THUMB_ANIMATION_DURATION = 50;
/** How long the scroll thumb and its page label stay visible. */
export const DELAY_ANIMATION_DURATION = 4000;
export const HIDE_THUMB_PAGE_DURATION = 450;
/** How long the activity's header and footer take to slide in or out. */
export const ANIMATION_DURATION = 300;

export const FINGER_MOVE = { MOVE_DOWN: 1, MOVE_UP: 0 } as const;
export const SCROLL_MOMENTUM = { MOMENTUM_YES: 1, MOMENTUM_NO: 0 } as const;

/** `DOWN` means towards later cards. */
export const SCROLL_DIRECTION = { UP: 1, DOWN: 2, UN_DETERMINED: 3 } as const;
export type ScrollDirection = (typeof SCROLL_DIRECTION)[keyof typeof SCROLL_DIRECTION];
