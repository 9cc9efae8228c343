type Follow = (locale: string) => void;

let current = 'en-in';
let follow: Follow | undefined;

/** In which language dates are written. The date library follows from when it is loaded, which most starts never need. */
export const dateLocale = {
  set(locale: string) {
    current = locale;
    follow?.(locale);
  },
  onChange(follower: Follow) {
    follow = follower;
    follower(current);
  },
};
