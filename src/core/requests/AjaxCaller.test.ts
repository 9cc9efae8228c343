import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../events/AppEvents';
import { OfflineHelper } from '../offline/OfflineHelper';
import { MicroServiceUtil } from '../services/MicroServiceUtil';
import { session } from '../session/session';
import { AjaxCaller, type AjaxOptions, type SubmitOptions } from './AjaxCaller';
import { httpClient } from './httpClient';
import { requestJson } from './request';
import { sendKeepalive } from './sendKeepalive';

const fetched = vi.fn();
const events = vi.fn();
const answer = (body: string | null, status = 200) =>
  fetched.mockResolvedValueOnce(new Response(body, { status }));
const headersOf = (call: number) => fetched.mock.calls[call][1].headers as Record<string, string>;

const submit = (options: Partial<AjaxOptions>, submitOptions?: SubmitOptions) =>
  new Promise((resolve) => {
    new AjaxCaller({
      serviceUrl: 'https://main.example/api/x',
      callback: (text) => resolve({ text }),
      onFailure: (failure) => resolve(failure),
      ...options,
    }).submitRequest(submitOptions);
  });

beforeEach(() => {
  vi.stubGlobal('fetch', fetched.mockReset());
  session.setApiUrl({ apiUrl: 'https://main.example/' });
  session.storeUserToken('secret');
  session.setOnlineStatus(true);
  events.mockReset();
  AppEvents.bind('ajax:failure', events);
  AppEvents.bind('ajax:locationError', events);
});

afterEach(() => {
  AppEvents.unbind('ajax:failure', events);
  AppEvents.unbind('ajax:locationError', events);
  session.forgetUserToken();
  vi.unstubAllGlobals();
});

it('sends the token only to servers named at sign-in, and never anonymously', async () => {
  MicroServiceUtil.setMicroServiceApis({ SEARCHSERVICEURL: 'https://search.example/v1/' });
  signInWith(
    { 33: '{"appEntitlements":{"eSignatureApiUrl":"https://sign.example/x"}}', 34: '"https://ads.example/"' },
    {
      applicationSettings: [
        { settingId: 33, settingValue: '{"appEntitlements":{"eSignatureApiUrl":"https://sign.example/x"}}' },
        { settingId: 34, settingValue: '{"banner":"https://ads.example/"}' },
      ],
    },
  );
  const cases: [string, Partial<AjaxOptions>, string | undefined][] = [
    ['https://main.example/api/x', {}, 'secret'],
    ['https://search.example/find', {}, 'secret'],
    ['https://sign.example/y', {}, 'secret'],
    ['https://ads.example/y', {}, undefined],
    ['https://main.example.evil.test/api/x', {}, undefined],
    ['https://main.example/api/x', { isAnonymous: true }, undefined],
  ];
  for (const [index, [serviceUrl, options, token]] of cases.entries()) {
    answer('ok');
    await submit({ serviceUrl, ...options });
    expect(headersOf(index)['Access-Token'], `${serviceUrl} ${JSON.stringify(options)}`).toBe(token);
  }
  answer('ok');
  await httpClient.request({ url: 'https://elsewhere.example/' });
  expect(headersOf(cases.length)).toEqual({});
  // A link to the organisation's own server may redirect to any other server.
  answer('ok');
  await httpClient.request({ url: 'https://main.example/l/5', isAnonymous: true });
  expect(headersOf(cases.length + 1)).toEqual({});
});

it.each([
  ['a refusal with a text', 401, '{"message":"Gone"}', {}, [[401, '', '{"message":"Gone"}']]],
  ['a suppressed one', 503, '', { suppressEvents: true }, []],
  ['a refused place', 403, '{"errorType":"location","errorCode":6}', {}, [[{ errorCode: 6 }]]],
  [
    'nothing that a server without the token says of the session',
    401,
    '',
    { serviceUrl: 'https://x.test/' },
    [],
  ],
])('notifies the app of %s', async (_, status, body, options, calls) => {
  answer(body, status);
  const errorHandler = vi.fn();
  expect(await submit(options, { errorHandler })).toMatchObject({ status, responseText: body });
  await Promise.resolve();
  expect(errorHandler).toHaveBeenCalledWith(status);
  expect(events.mock.calls).toEqual(calls);
});

it('logs nobody out when an old token is refused after it was renewed', async () => {
  let refuse = (_: Response) => {};
  fetched.mockReturnValueOnce(
    new Promise((resolve) => {
      refuse = resolve;
    }),
  );
  const late = submit({});
  session.storeUserToken('of the next one');
  refuse(new Response('', { status: 401 }));
  expect(await late).toMatchObject({ status: 401 });
  await Promise.resolve();
  expect(events).not.toHaveBeenCalled();
});

describe('a reply that arrives after the session has changed', () => {
  const heard = vi.fn();
  const ask = (options: Partial<AjaxOptions> = {}) => submit(options).then(heard);
  const passed = () => new Promise((resolve) => setTimeout(resolve, 5));
  let reply: (answer: Response | Error) => void;

  beforeEach(() => {
    heard.mockClear();
    fetched.mockReturnValue(
      new Promise((resolve, reject) => {
        reply = (answer) => (answer instanceof Error ? reject(answer) : resolve(answer));
      }),
    );
  });

  it.each([
    ['a success', () => new Response('{}')],
    ['a refusal', () => new Response('', { status: 500 })],
    ['no answer', () => new TypeError('Failed to fetch')],
  ])('is dropped when the session has ended: %s', async (_, answer) => {
    void ask();
    httpClient.request({ url: 'https://main.example/' }).then(heard, heard);
    session.forgetUserToken();
    session.storeUserToken('of the next one');
    reply(answer());
    await passed();
    expect(heard).not.toHaveBeenCalled();
    expect(events).not.toHaveBeenCalled();
  });

  it.each<[string, () => unknown, Partial<AjaxOptions>]>([
    ['after a renewed token', () => session.storeUserToken('renewed'), {}],
    ['that checks the session itself', () => session.forgetUserToken(), { outlivesSession: true }],
  ])('reaches its caller %s', async (_, change, options) => {
    void ask(options);
    change();
    reply(new Response('{}'));
    await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(1));
  });

  it('reaches a sign-in that began while the last session was still open', async () => {
    session.prepareSignIn();
    void ask();
    session.forgetUserToken();
    reply(new Response('{}'));
    await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(1));
  });

  it('is dropped when another person signs in without a logout before', async () => {
    signInWith({}, { userName: 'mia', dbPointer: 'north' });
    void ask();
    signInWith({}, { userName: 'mia', dbPointer: 'south' });
    reply(new Response('{}'));
    await passed();
    expect(heard).not.toHaveBeenCalled();
  });
});

it('counts a request without an answer as failed', async () => {
  fetched.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  expect(await submit({})).toMatchObject({ status: 0, responseText: '' });
});

describe('a page of a proxy or a sign-on', () => {
  const page = '<!-- Sign-on -->\n<!DOCTYPE html>\n<html><body>Please sign on</body></html>';
  const answerHtml = (body: string, status = 200) =>
    fetched.mockResolvedValueOnce(
      new Response(body, { status, headers: { 'Content-Type': 'text/html; charset=utf-8' } }),
    );

  it('is no reply, and leaves the stored one as it is', async () => {
    signInWith({}, { userName: 'mia', dbPointer: 'north', allowOffline: () => true });
    const read = { callType: AjaxCaller.MethodTypes.GET, isOfflineEnabled: true, userName: 'mia' };
    answer('[1]');
    await submit(read);
    answerHtml(page);
    expect(await submit(read)).toMatchObject({ status: 0, responseText: '' });
    session.setOnlineStatus(false);
    expect(await submit(read)).toEqual({ text: '[1]' });
  });

  it('confirms no save that the closing page of a browser has sent', async () => {
    answerHtml(page);
    const sent = sendKeepalive({ serviceUrl: 'https://main.example/api/x', parameterString: '{}' });
    await expect(sent).rejects.not.toHaveProperty('status');
  });

  it.each([
    ['a failure with its status', page, 502, { status: 502, responseText: page }],
    ['a reply if it is only a piece of HTML', '<p>Saved</p>', 200, { text: '<p>Saved</p>' }],
  ])('stays %s', async (_, body, status, expected) => {
    answerHtml(body, status);
    expect(await submit({})).toMatchObject(expected);
  });
});

it('answers offline with what the same user has read before', async () => {
  signInWith({}, { userName: 'mia', dbPointer: 'north', allowOffline: () => true });
  const read = { callType: AjaxCaller.MethodTypes.GET, isOfflineEnabled: true, userName: 'mia' };
  answer('[1]');
  await submit(read);
  session.setOnlineStatus(false);
  expect(await submit(read)).toEqual({ text: '[1]' });
  expect(await submit({ ...read, serviceUrl: 'https://main.example/api/other' })).toEqual({ text: '' });
  expect(fetched).toHaveBeenCalledTimes(1);

  session.setOnlineStatus(true);
  answer('[2]');
  await submit({ ...read, headers: [{ name: 'For-Offline-Use', value: 'true' }] });
  // A download resolves only when the reply is stored.
  expect(await OfflineHelper.retrievePersistedDataForUser('mia', 'https://main.example/api/x')).toBe('[2]');
});

it('parses replies, reads an empty one as null and rejects anything but JSON', async () => {
  answer('{"a":1}');
  expect(await requestJson({ serviceUrl: 'https://main.example/' })).toEqual({ a: 1 });
  answer(null, 204);
  expect(await requestJson({ serviceUrl: 'https://main.example/' })).toBeNull();
  answer('<html>');
  await expect(requestJson({ serviceUrl: 'https://main.example/' })).rejects.toMatchObject({
    responseText: '<html>',
  });
});
