/**
 * What most people never see of the signed-out screens. All of it comes in one piece with the first part that is
 * needed, and leaves the usual form light.
 */
export const moreLogin = () => import('./loginParts');
