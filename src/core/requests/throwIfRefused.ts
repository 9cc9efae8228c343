import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

/** The failure for a reply that refuses although its HTTP status is a success. */
export const refusalOf = (reply: unknown, statusText = 'Refused'): AjaxFailure => ({
  status: HTTP_STATUS_CODES.OK,
  statusText,
  responseText: JSON.stringify(reply) ?? '',
});

/** Whether a reply refuses although its HTTP status is a success. */
export const isRefusedReply = (reply: any): boolean => reply === false || reply?.status === false;

/** Throws if the reply refuses. */
export function throwIfRefused(reply: unknown) {
  if (isRefusedReply(reply)) throw refusalOf(reply);
}

/** Throws if the reply refuses, but accepts a bare `false`: it may say that nothing had to change. */
export function throwIfStatusFalse(reply: unknown) {
  if (reply !== false) throwIfRefused(reply);
}
