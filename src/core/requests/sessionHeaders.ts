/**
 * Headers of all requests to the servers named at sign-in, the access token among them. Nobody else may get
 * them.
 */
export const sessionHeaders: Record<string, string> = {};
