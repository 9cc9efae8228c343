/** In a browser, no page can delete the cookies of other sites, nor read them. */
export const clearPageCookies = async (): Promise<void> => {};
export const pageCookies = async (_url: string): Promise<string> => '';
