let followInApp = (_address: string) => false;

/**
 * The home registers how it follows links to the app's own screens, because ui cannot import them. `follow`
 * returns false for links that it leaves to the system. Returns a function that ends this.
 */
export function provideLinkFollower(follow: (address: string) => boolean): () => void {
  followInApp = follow;
  return () => {
    followInApp = () => false;
  };
}

/** For links that people press in texts. False when the system has to open the address. */
export const openInApp = (address: string): boolean => followInApp(address);
