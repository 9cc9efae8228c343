import { decodeUri } from '../../platform/decodeUri';
import { withoutHiddenMarks } from '../lib/withoutHiddenMarks';

export const urlFunctions = {
  getParams(query?: string | null): Record<string, string> {
    const parts = (query ?? '').replace(/^[?#]/, '').split('&').filter(Boolean);
    return Object.fromEntries(
      parts.map((part) => {
        const [name] = part.split('=', 1);
        return [name, decodeUri(part.slice(name.length + 1))];
      }),
    );
  },

  /** The token of an address like ".../auth/<token>/...". */
  getAuthToken(url: string): string {
    if (!url.split('/').includes('auth')) return '';
    const rest = url.slice(url.indexOf('auth/') + 'auth/'.length).split('?', 1)[0];
    return rest.includes('/') ? decodeUri(rest.split('/', 1)[0]) : '';
  },

  /** Turns what people type as their organisation's address into "https://" and the host. */
  parseOrganizationUrl<T extends string | null | undefined>(address: T): T | string {
    if (!address) return address;
    const host = withoutHiddenMarks(address)
      .replace(/#?!\/?/g, '')
      .replace(/\bwww\./gi, '')
      .replace(/^https?:\/\//i, '')
      .replace(/\/.*$/s, '');
    return `https://${host}`;
  },
};
