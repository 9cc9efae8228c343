import { webAddress } from '../webAddress';

// Browsers ignore these characters inside an address, so "java\nscript:" would run as a script.
// biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are what this pattern has to find
const INVISIBLE = /[\u0000-\u001f\u007f-\u009f\u00ad\u200b-\u200f\u2028-\u202e\ufeff]/g;
const LINK = /^(?:https?:\/\/|mailto:|tel:)\S/i;
const PICTURE = /^(?:https?:\/\/\S|data:image\/(?:png|jpe?g|gif|webp);base64,)/i;

function readable(value: string): string {
  const address = value.replace(INVISIBLE, '').trim().replace(/ /g, '%20');
  return address.startsWith('//') ? `https:${address}` : address;
}

/** The address a link may lead to; undefined for anything but web pages, mail and telephone numbers. */
export function linkAddress(value = ''): string | undefined {
  const address = readable(value);
  return LINK.test(address) ? address : webAddress(address);
}

export function pictureAddress(value = ''): string | undefined {
  const address = readable(value);
  return PICTURE.test(address) ? address : undefined;
}

export function frameAddress(value = ''): string | undefined {
  const address = readable(value);
  return /^https?:\/\/\S/i.test(address) ? address : undefined;
}
