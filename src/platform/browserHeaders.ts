/** Removes headers that the browser sets itself. "User-Agent" would only cause an extra preflight request. */
export const browserHeaders = (headers: Record<string, string> = {}, ...more: string[]) =>
  Object.fromEntries(
    Object.entries(headers).filter(([name]) => !['user-agent', ...more].includes(name.toLowerCase())),
  );
