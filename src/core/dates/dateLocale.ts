type Follow = (locale: string) => void;

let current = 'en-in';
let follow: Follow | undefined;

/** The language of dates. The date library, which most starts never load, asks for it when it loads. */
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
