import { fromBase64, toBase64 } from '../../platform/base64';

export const textToBase64 = (text: string): string => toBase64(new TextEncoder().encode(text));

export const base64ToText = (text: string): string => new TextDecoder().decode(fromBase64(text));
