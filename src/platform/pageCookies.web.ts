/** In a browser, no page can delete the cookies of other sites. */
export const clearPageCookies = async (): Promise<void> => {};
