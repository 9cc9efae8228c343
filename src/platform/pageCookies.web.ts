/** A browser keeps other sites' cookies to itself. */
export const clearPageCookies = async (): Promise<void> => {};
