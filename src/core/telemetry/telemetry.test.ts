import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppHelper } from '../AppHelper';
import { httpClient } from '../requests/httpClient';
import { ApplicationInsightsHelper } from './ApplicationInsightsHelper';
import { LogHelper } from './LogHelper';
import { TelemetryHeaderHelper } from './TelemetryHeaderHelper';

const server = fakeServer();
beforeEach(() => vi.spyOn(LogHelper, 'allowRemoteLog', 'get').mockReturnValue(true));

it('logs an error with the component, the screen and the run of the app where it happened', async () => {
  TelemetryHeaderHelper.setTelemetryContext({ flowId: 'f', screenName: 'QUIZ' });
  const push = vi.spyOn(LogHelper, 'logPush').mockReturnValue();
  const error = new Error('broken');
  await LogHelper.logError({ logType: 'INFO', error, componentName: 'List', routeName: 'HOME' });
  await LogHelper.logError({ error: { componentStack: '\n  in Row\n  in List' }, componentName: 'X' });
  await LogHelper.logError({ error, componentName: 'X' });
  expect(push.mock.calls.map(([record]: any) => record.exception)).toMatchObject([
    { exceptionType: 'Error Occured in List at HOME', stacktrace: error.stack },
    { exceptionType: 'Error Occured in Row' },
    { exceptionMessage: 'Error: broken', exceptionType: 'Error Occured ', stacktrace: error.stack },
  ]);
  expect(push.mock.lastCall![0].additionalInfo).toEqual({
    eventName: '{}',
    screenName: 'QUIZ',
    flowId: 'f',
  });
});

it('keeps the rest of the context when the screen changes', () => {
  TelemetryHeaderHelper.setTelemetryContext({ flowId: 'f', uiApp: 'KorvalApp' });
  TelemetryHeaderHelper.setTelemetryContext({ screenName: 'HOME' });
  expect(httpClient.defaults.headers).toMatchObject({
    'x-korval-flow-id': 'f',
    'x-korval-ui-app': 'KorvalApp',
    'x-korval-screen-name': 'HOME',
    'x-korval-telemetry-session-id': '',
  });
});

it('sends screen names in any script', () => {
  TelemetryHeaderHelper.setTelemetryContext({ screenName: 'تعلّم 2' });
  expect(() => new Headers(httpClient.defaults.headers)).not.toThrow();
});

it('creates one client, and adds the current user and screen to each item', async () => {
  expect(ApplicationInsightsHelper.loadAppInsights({})).toBeNull();
  const connectionString = 'instrumentationkey=k-1;IngestionEndpoint=https://westus-2.in.test/';
  const client = ApplicationInsightsHelper.loadAppInsights({ connectionString });
  expect(ApplicationInsightsHelper.loadAppInsights({ connectionString: 'InstrumentationKey=k-2' })).toBe(
    client,
  );

  AppHelper.setAppUser({ userId: 7, dbPointer: 'acme' } as any);
  ApplicationInsightsHelper.trackEvent('');
  ApplicationInsightsHelper.trackEvent('opened', { tab: 'home', dbPointer: 'other' });
  ApplicationInsightsHelper.flush();
  const items = server.sent[0].body;
  expect(items).toHaveLength(1);
  expect(items[0].data.baseData.properties).toMatchObject({
    tab: 'home',
    dbPointer: 'acme',
    userId: '7',
    region: 'westus-2',
  });
});
