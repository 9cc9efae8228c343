import type { IncomingHttpHeaders } from 'node:http';

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

export type ParamNames<Path extends string> = Path extends `${infer Head}/${infer Rest}`
  ? ParamNames<Head> | ParamNames<Rest>
  : Path extends `:${infer Name}`
    ? Name
    : Path extends '*'
      ? 'rest'
      : never;

export interface Call<Param extends string = string> {
  method: string;
  path: string;
  params: Record<Param, string>;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  /** The address under which the caller reached this server. */
  origin: string;
  /** This server's own network address, to which the request came. */
  address?: string;
  bytes: Buffer;
  /** The fields of the JSON body. Reading them refuses the request if its body isn't JSON. */
  readonly body: Record<string, any>;
}

export interface Route {
  method: Method;
  path: string;
  handle: (call: Call<any>) => unknown;
}

/** An answer that is not plain JSON with status 200. */
export class Reply {
  status: number;
  type: string;
  content: string | Buffer;
  headers: Record<string, string>;

  constructor(status: number, type: string, content: string | Buffer, headers: Record<string, string> = {}) {
    this.status = status;
    this.type = type;
    this.content = content;
    this.headers = headers;
  }
}

export const html = (content: string, headers?: Record<string, string>) =>
  new Reply(200, 'text/html; charset=utf-8', content, headers);
export const file = (type: string, content: string | Buffer) =>
  new Reply(200, type, content, { 'Cache-Control': 'max-age=3600' });

/** Thrown by a handler to refuse its request in the platform's error form. */
export class Refusal extends Error {
  status: number;
  errorCode: string;

  constructor(status: number, errorCode: string, message: string) {
    super(message);
    this.status = status;
    this.errorCode = errorCode;
  }
}

export const notFound = (what: string) => new Refusal(404, 'NOT_FOUND', `${what} was not found.`);
export const notAllowed = () => new Refusal(403, 'NOT_ALLOWED', 'You do not have permission for this.');
export const badRequest = (message: string) => new Refusal(400, 'BAD_REQUEST', message);

/** Segments of `path` may be ":name"; a last "*" takes the rest, as `params.rest`. */
export function route<Path extends string>(
  method: Method,
  path: Path,
  handle: (call: Call<ParamNames<Path>>) => unknown,
): Route {
  return { method, path, handle };
}

const segmentsOf = (path: string) => path.split('/').filter(Boolean);

export function matchPath(pattern: string, path: string): Record<string, string> | null {
  const wanted = segmentsOf(pattern);
  const given = segmentsOf(path);
  const takesRest = wanted.at(-1) === '*';
  if (takesRest ? given.length < wanted.length - 1 : given.length !== wanted.length) return null;
  const params: Record<string, string> = {};
  for (const [index, segment] of wanted.entries()) {
    if (segment === '*') params.rest = decode(given.slice(index).join('/'));
    else if (segment.startsWith(':')) params[segment.slice(1)] = decode(given[index]);
    else if (segment !== given[index]) return null;
  }
  return params;
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    throw badRequest('The address is not encoded correctly.');
  }
}
