/**
 * Loads the parts of the login screens that most people never see. They come together, with the first one
 * that is needed, which keeps the usual form small.
 */
export const moreLogin = () => import('./loginParts');
