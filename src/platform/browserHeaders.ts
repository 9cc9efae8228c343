/** Without those that a browser sets itself: "User-Agent" would only cost an extra request for leave to send it. */
export const browserHeaders = (headers: Record<string, string> = {}, ...more: string[]) =>
  Object.fromEntries(
    Object.entries(headers).filter(([name]) => !['user-agent', ...more].includes(name.toLowerCase())),
  );
